// Finds and decodes raw data in a text. For some printers, a setting allows applications to send
// such data between two markers.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

struct FieldMarkers {
  explicit FieldMarkers(DriverPdev& pdev);

  // The text between the markers; nullopt unless `text` begins with Start and ends with End.
  std::optional<std::string_view> Content(std::string_view text) const;

  std::string Start;  // at most four bytes
  std::string End;
};

// Decodes the text between the markers: "_1B" becomes the byte 0x1B; any other text gets a line end
// if it has none.
std::string FieldDataBytes(std::string_view content);

}  // namespace thermdrv
