#include "barcode/matrix/aztec/message.h"

#include "barcode/matrix/aztec/characters.h"

namespace barq::aztec {
namespace {

constexpr size_t kMaxByteRun = 2078;  // the longest run that an 11-bit length can state
constexpr size_t kMaxShortRun = 31;

class MessageWriter {
 public:
  explicit MessageWriter(std::vector<Character> characters) : FCharacters(std::move(characters)) {}

  BitString Write() {
    while (FNext < FCharacters.size()) {
      const Character& character = FCharacters[FNext];
      if (character.In == Mode::Byte) {
        handleBinarySwitch();
        continue;
      }
      Mode in = FMode;
      if (character.In != FMode) in = SwitchTo(character.In);
      PutCode(in, character.Code);
      if (character.ByteCount == 0) FBits.Put(0, 3);  // FLG(0) stands for FNC1
      ++FNext;
    }
    return std::move(FBits);
  }

 private:
  void PutCode(Mode mode, unsigned code) { FBits.Put(code, mode == Mode::Digit ? 4 : 5); }

  bool Follows(Mode mode) const {
    return FNext + 1 < FCharacters.size() && FCharacters[FNext + 1].In == mode;
  }

  size_t RunOfUpper() const {
    size_t end = FNext;
    while (end < FCharacters.size() && FCharacters[end].In == Mode::Upper) ++end;
    return end - FNext;
  }

  void Latch(Mode mode, unsigned code) {
    PutCode(FMode, code);
    FMode = mode;
  }
  void LatchUpper() {
    // There is no latch from Lower to Upper, so it takes a detour through Digit.
    if (FMode == Mode::Lower) Latch(Mode::Digit, 30);
    if (FMode == Mode::Upper) return;
    Latch(Mode::Upper, FMode == Mode::Digit ? 14 : FMode == Mode::Mixed ? 29 : 31);
  }
  // Writes a latch from Upper or Lower to any mode, or from Mixed to Lower.
  void LatchFromLetters(Mode mode) {
    Latch(mode, mode == Mode::Lower ? 28 : mode == Mode::Mixed ? 29 : 30);
  }

  // Writes the latches or the shift to another mode. Returns the mode for the next character.
  Mode SwitchTo(Mode mode) {
    if (mode == Mode::Punct) {
      if (FMode == Mode::Mixed && Follows(Mode::Punct)) {
        Latch(Mode::Punct, 30);
        return mode;
      }
      PutCode(FMode, 0);
      return mode;
    }
    if (mode == Mode::Upper) {
      const bool shift = FMode == Mode::Lower   ? RunOfUpper() < 3
                         : FMode == Mode::Digit ? !Follows(Mode::Upper) && !Follows(Mode::Byte)
                                                : false;
      if (shift)
        PutCode(FMode, FMode == Mode::Lower ? 28 : 15);
      else
        LatchUpper();
      return mode;
    }
    const bool direct = FMode == Mode::Upper || FMode == Mode::Lower ||
                        (FMode == Mode::Mixed && mode == Mode::Lower);
    if (!direct) LatchUpper();
    LatchFromLetters(mode);
    return mode;
  }

  // Returns the end of a run of bytes. Up to three other characters are part of the run if another
  // byte follows them.
  size_t EndOfByteRun(size_t& length) const {
    size_t end = FNext;
    size_t others = 0;
    length = 0;
    for (size_t i = FNext; i < FCharacters.size(); ++i) {
      const Character& character = FCharacters[i];
      others = character.In == Mode::Byte ? 0 : others + character.ByteCount;
      if (character.ByteCount == 0 || others > 3) break;
      if (character.In != Mode::Byte) continue;
      size_t withThis = length;
      for (size_t j = end; j <= i; ++j) withThis += FCharacters[j].ByteCount;
      if (withThis > kMaxByteRun) break;
      length = withThis;
      end = i + 1;
    }
    return end;
  }

  void handleBinarySwitch() {
    if (FMode == Mode::Punct || FMode == Mode::Digit) LatchUpper();
    PutCode(FMode, 31);
    size_t length = 0;
    const size_t end = EndOfByteRun(length);
    if (length <= kMaxShortRun) {
      FBits.Put(static_cast<uint32_t>(length), 5);
    } else {
      FBits.Put(0, 5);
      FBits.Put(static_cast<uint32_t>(length - kMaxShortRun), 11);
    }
    for (; FNext < end; ++FNext)
      for (int i = 0; i < FCharacters[FNext].ByteCount; ++i)
        FBits.Put(FCharacters[FNext].Bytes[i], 8);
  }

  std::vector<Character> FCharacters;
  size_t FNext = 0;
  Mode FMode = Mode::Upper;
  BitString FBits;
};

}  // namespace

BitString doMessageencoding(std::u16string_view text) {
  return MessageWriter(CharactersOf(text)).Write();
}

}  // namespace barq::aztec
