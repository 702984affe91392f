// With a setting on, some printers let an application write raw data: text between two markers.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

struct FieldMarkers {
  explicit FieldMarkers(DriverPdev& pdev);

  // What stands between the markers, when the text begins with one and ends with the other.
  std::optional<std::string_view> Content(std::string_view text) const;

  std::string Start;  // at most four bytes
  std::string End;
};

// The bytes that a content stands for: "_1B" is one byte, anything else a line.
std::string FieldDataBytes(std::string_view content);

}  // namespace thermdrv
