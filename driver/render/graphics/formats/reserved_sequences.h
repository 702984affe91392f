// The bytes of a picture can accidentally contain a sequence that ends its download or begins a
// message to the language monitor. These functions encode such bytes differently, without changing
// the picture.
#pragma once

#include <string>

namespace thermdrv {

// These functions expect a complete picture in their format.
void AvoidReservedSequencesInPcx(std::string& pcx);
void AvoidReservedSequencesInImg(std::string& img);

}  // namespace thermdrv
