// A table of all values with the encodation schemes of Data Matrix that can encode them without a
// shift.
#pragma once

#include <array>
#include <cstdint>

#include "barcode/matrix/datamatrix/input_values.h"

namespace barq::datamatrix {

enum ValueClass : uint8_t {
  kInC40 = 1,
  kInText = 2,
  kInX12 = 4,
  kIsDigit = 8,
  kInEdifact = 16,
  kIsExtended = 32,
  kIsFunction = 64,
};

inline constexpr auto kValueClasses = [] {
  std::array<uint8_t, kEndOfData + 1> classes{};
  for (int value = 32; value <= 94; ++value) classes[value] = kInEdifact;
  for (int value = '0'; value <= '9'; ++value)
    classes[value] |= kInC40 | kInText | kInX12 | kIsDigit;
  for (int value = 'A'; value <= 'Z'; ++value) classes[value] |= kInC40 | kInX12;
  for (int value = 'a'; value <= 'z'; ++value) classes[value] |= kInText;
  classes[' '] |= kInC40 | kInText | kInX12;
  for (const int value : {'\r', '*', '>'}) classes[value] |= kInX12;
  for (int value = 128; value <= 255; ++value) classes[value] = kIsExtended;
  for (int value = kFnc1; value < kEndOfData; ++value) classes[value] = kIsFunction;
  classes[kFnc1] |= kInC40 | kInText;  // a shifted value in C40 and Text
  return classes;
}();

constexpr bool Is(uint16_t value, uint8_t classes) {
  return (kValueClasses[value] & classes) != 0;
}

}  // namespace barq::datamatrix
