#include "barcode/matrix/aztec/characters.h"

#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "base/ascii.h"

namespace barq::aztec {
namespace {

constexpr int32_t kNoSuchCharacter = -11;

struct Place {
  Mode In;
  int Code;
};

// Returns the place of a character in the tables. Space, CR, LF, comma and full stop are not looked
// up here, because they depend on their neighbours.
Place PlaceOf(char16_t unit) {
  if (base::IsUpper(unit)) return {Mode::Upper, unit - 'A' + 2};
  if (base::IsLower(unit)) return {Mode::Lower, unit - 'a' + 2};
  if (unit >= 1 && unit <= 13) return {Mode::Mixed, unit + 1};
  if (unit >= 27 && unit <= 31) return {Mode::Mixed, unit - 27 + 15};
  constexpr std::u16string_view kMixed = u"@\\^_`|~\x7F";
  if (const size_t index = kMixed.find(unit); index != kMixed.npos)
    return {Mode::Mixed, static_cast<int>(index) + 20};
  if (unit == kFnc1) return {Mode::Punct, 0};
  if (unit >= '!' && unit <= '/') return {Mode::Punct, unit - '!' + 6};
  if (unit >= ':' && unit <= '?') return {Mode::Punct, unit - ':' + 21};
  constexpr std::u16string_view kBrackets = u"[]{}";
  if (const size_t index = kBrackets.find(unit); index != kBrackets.npos)
    return {Mode::Punct, static_cast<int>(index) + 27};
  if (base::IsDigit(unit)) return {Mode::Digit, unit - '0' + 2};
  if ((unit >= 0x80 && unit <= 0xFF) || IsRawByte(unit) || unit == kNul) return {Mode::Byte, 0};
  throw EncodeError{kNoSuchCharacter};
}

class CharacterList {
 public:
  explicit CharacterList(size_t size) { FCharacters.reserve(size); }

  void Add(char16_t unit) {
    const char16_t before = FCharacters.empty() ? 0 : LastByte();
    switch (unit) {
      case ' ':
        if (before == '.' || before == ',' || before == ':')
          return Join(unit, before == '.' ? 3 : before == ',' ? 4 : 5);
        return Put(unit, {ModeForSpace(), 1});
      case '\r':
        return Put(unit,
                   LastMode() == Mode::Mixed ? Place{Mode::Mixed, 14} : Place{Mode::Punct, 1});
      case '\n':
        if (before == '\r') return Join(unit, 2);
        return Put(unit, {Mode::Mixed, 11});
      case ',':
      case '.':
        if (LastMode() == Mode::Digit) return Put(unit, {Mode::Digit, unit == ',' ? 12 : 13});
        return Put(unit, {Mode::Punct, unit - '!' + 6});
      default:
        const Place place = PlaceOf(unit);
        if (place.In == Mode::Digit && before == ' ') FCharacters.back().In = Mode::Digit;
        return Put(unit, place);
    }
  }

  std::vector<Character> Take() { return std::move(FCharacters); }

 private:
  void Put(char16_t unit, Place place) {
    FCharacters.push_back({place.In,
                           static_cast<uint8_t>(place.Code),
                           {static_cast<uint8_t>(unit), 0},
                           static_cast<uint8_t>(unit == kFnc1 ? 0 : 1)});
  }

  // Combines this character with the previous one, because Punct has a single value for the pair.
  void Join(char16_t unit, int code) {
    Character& last = FCharacters.back();
    last = {
        Mode::Punct, static_cast<uint8_t>(code), {last.Bytes[0], static_cast<uint8_t>(unit)}, 2};
  }

  // Returns the last character that can form a pair. It is 0 after a pair, a raw byte or FNC1.
  char16_t LastByte() const {
    const Character& last = FCharacters.back();
    return last.ByteCount == 1 && last.In != Mode::Byte ? last.Bytes[0] : 0;
  }

  Mode LastMode() const { return FCharacters.empty() ? Mode::Upper : FCharacters.back().In; }

  // Returns the mode for a space. All modes except Punct have one, so it is the mode of the last
  // character that is no raw byte.
  Mode ModeForSpace() const {
    for (size_t i = FCharacters.size(); i-- > 0;)
      if (FCharacters[i].In != Mode::Byte)
        return FCharacters[i].In == Mode::Punct ? Mode::Upper : FCharacters[i].In;
    return Mode::Upper;
  }

  std::vector<Character> FCharacters;
};

}  // namespace

std::vector<Character> CharactersOf(std::u16string_view text) {
  CharacterList characters(text.size());
  for (const char16_t unit : text) characters.Add(unit);
  return characters.Take();
}

}  // namespace barq::aztec
