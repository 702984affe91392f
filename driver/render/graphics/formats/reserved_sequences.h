// A picture's bytes can by chance contain the sequence that ends its download or one that starts a
// message to the language monitor. These functions recode such places, without changing any dot.
#pragma once

#include <string>

namespace thermdrv {

// Both functions take a complete picture in their format.
void AvoidReservedSequencesInPcx(std::string& pcx);
void AvoidReservedSequencesInImg(std::string& img);

}  // namespace thermdrv
