// Chooses among a device's faces and sets text in them.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "platform/graphics/context/device.h"

namespace platform {

// A text's glyphs with their font and positions, as the driver receives them.
struct GlyphRun {
  FONTOBJ Font;
  std::vector<GLYPHPOS> Glyphs;
  int32_t Width = 0;  // along the baseline
};

class DeviceFonts {
 public:
  // The device must outlive this object.
  explicit DeviceFonts(const Device& device);

  const std::vector<DeviceFontInfo>& Fonts() const { return FFonts; }
  bool Has(std::u16string_view name) const;

  // Returns nullopt if the device does not have the font, or if the font does not have all
  // characters.
  std::optional<GlyphRun> Set(const TextFont& font, std::u16string_view characters,
                              POINTL origin) const;

 private:
  struct Face {
    uint32_t Number;
    int32_t Em;
  };
  // A font has a face for each of its sizes and character sets.
  struct Family {
    size_t Font = 0;  // index into FFonts
    std::vector<Face> Faces;
  };

  std::optional<FONTOBJ> Choose(const TextFont& font, std::u16string_view characters) const;

  const Device& FDevice;
  std::vector<DeviceFontInfo> FFonts;
  std::map<std::u16string, Family> FFamilies;  // by folded name
};

}  // namespace platform
