#include "driver/render/text/field_markers.h"

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {
namespace {

std::string MarkerText(int32_t packed) {
  std::string text;
  for (int shift = 24; shift >= 0 && (packed >> shift & 0xFF) != 0; shift -= 8)
    text += static_cast<char>(packed >> shift);
  return text;
}

int HexDigit(char c) {
  const size_t value = std::string_view("0123456789ABCDEF").find(c);
  return value == std::string_view::npos ? 0 : static_cast<int>(value);
}

}  // namespace

FieldMarkers::FieldMarkers(DriverPdev& pdev)
    : Start(MarkerText(pdev.Param("Switch8"_param))),
      End(MarkerText(pdev.Param("Switch9"_param))) {}

std::optional<std::string_view> FieldMarkers::Content(std::string_view text) const {
  if (!text.starts_with(Start)) return std::nullopt;
  text.remove_prefix(Start.size());
  if (!text.ends_with(End)) return std::nullopt;
  return text.substr(0, text.size() - End.size());
}

std::string FieldDataBytes(std::string_view content) {
  if (content.size() == 3 && content[0] == '_')
    return {static_cast<char>(HexDigit(content[1]) << 4 | HexDigit(content[2]))};
  return std::string(content).append(content.ends_with('\n') ? 0 : 1, '\n');
}

}  // namespace thermdrv
