// The effect of the status characters of Sato printers on a job.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include "monitors/language/port/protocol_codes.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeSatCt = 1, kCodeSatEnh = 2, kCodeSatMb = 7,
                                    kCodeSatGt = 12, kCodeSatMbi = 16, kCodeSatMi2 = 23,
                                    kCodeSatCg4 = 24;

inline bool IsSatMbi(TwoWayProtocolCode code) {
  return code == kCodeSatMbi || code == kCodeSatMi2;
}

enum class SatoState { Ready, Busy, Error };
// Most errors also set the last error. `second` is the second status character of the protocol
// SATGT.
SatoState ClassifySatoStatus(TwoWayProtocolCode code, char first, char second, bool isSynchronous);

// Returns whether the status program requires each label to wait until the previous one was
// printed.
bool IsPrintingSynchronous(std::u16string_view printerName);

// The body of the first frame that has `longBody` bytes, or `shortBody` bytes and its ETX.
std::optional<std::string_view> FindSatoFrame(std::string_view reply, size_t longBody,
                                              size_t shortBody = std::string_view::npos);

}  // namespace vlm
