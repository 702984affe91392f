// The bytes of a picture can happen to spell what ends its download, or the start of a message to
// the language monitor. These functions tell the same dots with other bytes there, and only there.
#pragma once

#include <string>

namespace thermdrv {

// Each takes a whole picture of its format.
void AvoidReservedSequencesInPcx(std::string& pcx);
void AvoidReservedSequencesInImg(std::string& img);

}  // namespace thermdrv
