// Printers of real models, for tests of what their jobs pass on the way.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace monitors::testing {

// `model` is the name of a built-in one. The printer has the settings that the model is installed
// with, and with a `protocol` speaks that one instead.
void AddLabelPrinter(const std::u16string& name, const std::u16string& port,
                     const std::u16string& driver, const std::string& model = "ORVT104L300",
                     std::optional<uint16_t> protocol = std::nullopt);

// What the driver writes at the beginning of a job. Fields that are not given are zero.
struct JobHeaderFields {
  uint16_t Version = 3;
  size_t Size = 672;
  std::string JobText = "";
  std::string ReportFolder = "";
  std::string Protocol = "ORV";
  std::u16string LogFolder = u"";  // needs the size 1724
};
std::string JobHeaderMarker(const JobHeaderFields& fields = {});
std::string LabelMarker(int32_t jobNumber, int32_t labels);
inline const std::string kJobEndMarker("\x1b##\x05\0\0", 6);

}  // namespace monitors::testing
