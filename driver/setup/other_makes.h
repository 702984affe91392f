// Printers that speak another maker's language. They have no rendering driver, so programs send
// them raw jobs only. The language monitor follows these jobs.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// A make, or one of its printer languages.
struct OtherMake {
  const char16_t* Name;  // the driver has it too
  uint16_t Protocol;     // the code by which the language monitor knows how to talk
  // What requests for the status call the protocol. Null when the printer cannot be asked.
  const char16_t* StatusProtocol;
  int32_t ReadyStatus = 0;  // what a printer answers that waits for jobs
};

// Sorted by make.
std::span<const OtherMake> OtherMakes();
// Null when the driver is of another kind.
const OtherMake* FindOtherMake(std::u16string_view driver);

// Adds the driver as well. False leaves a result code in the last error.
bool AddPrinterOfOtherMake(const OtherMake& make, const std::u16string& name,
                           const std::u16string& port);

}  // namespace thermdrv
