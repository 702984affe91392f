// Sets up printers of real models, and writes the markers that their driver puts into jobs.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace monitors::testing {

// Adds a printer of the built-in `model` with the settings that the model gets at its installation.
// `protocol` replaces the model's own protocol.
void AddLabelPrinter(const std::u16string& name, const std::u16string& port,
                     const std::u16string& driver, const std::string& model = "ORVT104L300",
                     std::optional<uint16_t> protocol = std::nullopt);

// The fields of the header that the driver writes at the beginning of a job.
struct JobHeaderFields {
  uint16_t Version = 3;
  size_t Size = 672;
  std::string JobText = "";
  std::string ReportFolder = "";
  std::string Protocol = "ORV";
  std::u16string LogFolder = u"";  // only in headers of 1724 bytes
};
std::string JobHeaderMarker(const JobHeaderFields& fields = {});
std::string LabelMarker(int32_t jobNumber, int32_t labels);
inline const std::string kJobEndMarker("\x1b##\x05\0\0", 6);

}  // namespace monitors::testing
