// Printers of other makes, which use their maker's language. They have no rendering driver, so
// programs can send them only raw jobs, which the language monitor tracks.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// A make, or one of its printer languages.
struct OtherMake {
  const char16_t* Name;  // also the name of the driver
  uint16_t Protocol;     // the language monitor's code for the protocol
  // The protocol's name in status requests; null when the printer cannot report its status.
  const char16_t* StatusProtocol;
  int32_t ReadyStatus = 0;  // the status of a printer that is ready for jobs
};

// Sorted by make.
std::span<const OtherMake> OtherMakes();
// The make with this driver name, or null.
const OtherMake* FindOtherMake(std::u16string_view driver);

// Adds a printer, and its driver if necessary. Returns false with the last error set on failure.
bool AddPrinterOfOtherMake(const OtherMake& make, const std::u16string& name,
                           const std::u16string& port);

}  // namespace thermdrv
