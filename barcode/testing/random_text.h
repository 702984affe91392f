// Texts that make encoders change their modes: runs of one kind of character after another.
#pragma once

#include <random>
#include <string>

namespace barq::testing {

class RandomText {
 public:
  // Returns 1 to `maxLength` random ISO 8859-1 bytes.
  std::string Next(int maxLength) {
    constexpr const char* kKinds[] = {
        "0123456789",         "ABCDEFGHIJKLMNOPQRSTUVWXYZ ", "abcdefghijklmnopqrstuvwxyz ",
        "\n*> ABC019",        "!\"#$%&'()+,-./:;<=?@[\\]^",  "\xC1\xE1\xB0\xA0\xFF\x80\x9F\xE9 Aa0",
        "\x01\x1B\x7F{|}~`_a"};
    const int length = 1 + Pick(maxLength);
    std::string text;
    std::string kind = kKinds[0];
    while (static_cast<int>(text.size()) < length) {
      if (text.empty() || Pick(6) == 0) kind = kKinds[Pick(std::size(kKinds))];
      text += kind[Pick(static_cast<int>(kind.size()))];
    }
    return text;
  }

  int Pick(int count) { return std::uniform_int_distribution<int>(0, count - 1)(FRandom); }

 private:
  std::mt19937 FRandom{7};
};

}  // namespace barq::testing
