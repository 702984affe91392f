#include "barcode/frame/character_set.h"

#include <algorithm>
#include <array>

#include "barcode/frame/data_text.h"
#include "base/text.h"

namespace barq {
namespace {

using Characters = std::array<char16_t, 256>;

// The substitutes for U+00A0 to U+017E in a character set that lacks them; "_" means none.
constexpr std::string_view uni_ersatz =
    " !cL_Y|__ca<_-r-_+23'u_.,1o>___?"
    "AAAAAAACEEEEIIIIDNOOOOOxOUUUUYPs"
    "aaaaaaaceeeeiiiidnooooo:ouuuuypy"
    "AaAaAaCcCcCcCcDdDdEeEeEeEeEeGgGg"
    "GgGgHhHhIiIiIiIiIiIiJjKkkLlLlLlL"
    "lLlNnNnNnnNnOoOoOoOoRrRrRrSsSsSs"
    "SsTtTtTtUuUuUuUuUuUuWwYyYZzZzZz";
constexpr char16_t kFirstErsatz = 0xA0;
static_assert(kFirstErsatz + uni_ersatz.size() == 0x17F);

Characters Load(int codePage) {
  Characters characters = base::CodePageTable(codePage);
  characters[0] = kNul;
  characters[0x7F] = kDelete;
  return characters;
}

const Characters& CharactersOf(CharacterSet set) {
  static const Characters SET8859_1 = Load(28591);
  static const Characters setpdf417 = Load(base::kOemCodePage);
  return set == CharacterSet::Latin1 ? SET8859_1 : setpdf417;
}

std::optional<uint8_t> Find(char16_t unit, const Characters& characters) {
  if (unit < 256 && characters[unit] == unit) return static_cast<uint8_t>(unit);
  const auto found = std::find(characters.begin(), characters.end(), unit);
  if (found == characters.end()) return std::nullopt;
  return static_cast<uint8_t>(found - characters.begin());
}

}  // namespace

std::optional<uint8_t> ByteOf(char16_t unit, CharacterSet set) {
  if (unit == 0x7F) return 0x7F;
  if (const auto byte = Find(unit, CharactersOf(set))) return byte;
  const size_t ersatz = static_cast<size_t>(unit) - kFirstErsatz;
  if (unit < kFirstErsatz || ersatz >= uni_ersatz.size() || uni_ersatz[ersatz] == '_')
    return std::nullopt;
  return static_cast<uint8_t>(uni_ersatz[ersatz]);
}

LocalText uni2local(std::u16string_view text, CharacterSet set) {
  LocalText local;
  local.Bytes.reserve(text.size());
  for (const char16_t unit : text) {
    const std::optional<uint8_t> byte = ByteOf(unit, set);
    local.Bytes += static_cast<char>(byte.value_or(' '));
    local.Complete = local.Complete && byte;
  }
  return local;
}

}  // namespace barq
