// Turns the status block of the Kiaro vendor's library into the monitor's codes.
#pragma once

#include "monitors/language/status/status_record.h"

namespace vlm {

struct SdkStatusBlock {
  uint32_t Size = sizeof(SdkStatusBlock);
  // The low byte is the state; the highest bit says that there are warnings.
  uint32_t MainStatus = 0;
  uint16_t Warnings[10]{};
  uint16_t Errors[10]{};
  uint16_t Extras[10]{};
  uint8_t Unused[12]{};
  uint8_t* Levels = nullptr;  // points to eight bytes of the caller
};
static_assert(sizeof(SdkStatusBlock) == 88 && offsetof(SdkStatusBlock, Levels) == 80);

// Fills the record's list of conditions and returns the main status.
int32_t DecodeKiaroStatus(const SdkStatusBlock& block, bool isSecondGeneration,
                          PrinterStatusRecord& record);

}  // namespace vlm
