// Random data for the encoders: invalid characters, wrong lengths, incomplete syntax.
#pragma once

#include <random>
#include <string>

namespace barq::testing {

class HostileText {
 public:
  // The next random text. Every run of the program gets the same sequence.
  std::u16string Next() {
    const size_t length = Pick(50) == 0 ? 40000 : Pick(4) == 0 ? Pick(600) : Pick(40);
    const int kind = Pick(6);
    std::u16string text;
    while (text.size() < length) text += Piece(kind);
    return text;
  }

  int Pick(int count) { return std::uniform_int_distribution<int>(0, count - 1)(FRandom); }

  // A width, a mode or a flag: mostly sensible, sometimes anything.
  int32_t Option(int sensible) {
    return Pick(8) == 0 ? static_cast<int32_t>(FRandom()) : Pick(sensible);
  }

 private:
  std::u16string Piece(int kind) {
    constexpr const char16_t* kElements[] = {
        u"(01)", u"(10)", u"(17)", u"(21)", u"(3103)", u"(90)",   u"(8004)",       u"(", u")", u"#",
        u"^",    u"(1)",  u"(00)", u"(392", u"(11)",   u"260131", u"9012345678901"};
    const auto unit = [](int code) { return std::u16string(1, static_cast<char16_t>(code)); };
    switch (Pick(20) == 0 ? 5 : kind) {
      case 0:
        return unit(u'0' + Pick(10));
      case 1:
        return unit(0x20 + Pick(0x60));
      case 2:
        return unit(1 + Pick(0x7F));
      case 3:
        return Pick(3) == 0 ? kElements[Pick(std::size(kElements))] : unit(u'0' + Pick(10));
      case 4:
        return Pick(3) == 0 ? unit(0xF100 + Pick(16)) : unit(u'0' + Pick(75));
      default:
        return unit(1 + Pick(0xFFFF));
    }
  }

  std::mt19937 FRandom{20260131};
};

}  // namespace barq::testing
