#include <map>
#include <stdexcept>

#include "base/text.h"
#include "platform/graphics/driver_interface.h"

namespace platform {

FD_GLYPHSET EngComputeGlyphSet(int codePage, int firstByte, int count) {
  std::map<char16_t, HGLYPH> handles;
  try {
    const auto& characters = base::CodePageTable(codePage);
    const int end = std::min(firstByte + count, int(characters.size()));
    for (int byte = std::max(firstByte, 0); byte < end; ++byte)
      handles.insert_or_assign(characters[byte], byte);
  } catch (const std::invalid_argument&) {
    return {};
  }

  FD_GLYPHSET set{.cGlyphsSupported = uint32_t(handles.size()), .awcrun = {}};
  for (const auto& [character, handle] : handles) {
    if (set.awcrun.empty() || set.awcrun.back().wcLow + set.awcrun.back().cGlyphs != character)
      set.awcrun.push_back({character, 0, {}});
    ++set.awcrun.back().cGlyphs;
    set.awcrun.back().phg.push_back(handle);
  }
  return set;
}

}  // namespace platform
