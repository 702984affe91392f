#include "driver/render/symbologies/check_digits.h"

#include <algorithm>

#include "base/ascii.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

// Returns the number that must be added to the sum to reach a multiple of the modulus.
int Complement(int sum, int modulus) {
  return (modulus - sum % modulus) % modulus;
}

// Calculates a modulo-10 check digit with the weights 3 and 1, from the right.
char Modulo10(std::string_view digits) {
  int sum = 0;
  for (size_t i = 0; i < digits.size(); ++i)
    sum += (digits[i] - '0') * ((digits.size() - i) % 2 == 1 ? 3 : 1);
  return static_cast<char>('0' + Complement(sum, 10));
}

void AddEanOrUpc(int type, std::string& data) {
  const int main = WithoutAddOn(type);
  const size_t length = IsEan13(main) ? 12 : IsEan8(main) ? 7 : main == "UPC_A"_barcode ? 11 : 6;
  const std::string digits = data.substr(0, length);
  if (data.size() != length + AddOnDigits(type) || !std::ranges::all_of(digits, base::IsDigit))
    return;
  data.insert(length, 1, Modulo10(main == "UPC_E"_barcode ? ExpandUpcE(digits) : digits));
}

// Adds the check digit, and a leading zero if the number of digits would be odd, because the symbol
// encodes digits in pairs.
void AddInterleaved2of5(std::string& data) {
  if (!std::ranges::all_of(data, base::IsDigit)) return;
  if (data.size() % 2 == 0) data.insert(0, 1, '0');
  data += Modulo10(data);
}

void AddCode39(std::string& data) {
  constexpr std::string_view kCharacters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
  if (data.find_first_not_of(kCharacters) != std::string::npos) return;
  size_t sum = 0;
  for (const char c : data) sum += kCharacters.find(c);
  data += kCharacters[sum % kCharacters.size()];
}

void AddCodabar(std::string& data) {
  constexpr std::string_view kCharacters = "0123456789-$:/.+ABCD";
  int sum = 0;
  for (const char c : data) {
    const size_t value = kCharacters.find(c);
    sum += value != std::string_view::npos ? static_cast<int>(value) : c - '0';
  }
  data += kCharacters[Complement(sum, 16)];
}

void AddPostal(std::string& data) {
  int sum = 0;
  for (const char c : data) sum += c - '0';
  data += static_cast<char>('0' + Complement(sum, 10));
}

}  // namespace

void AddCheckDigit(int type, std::string& data) {
  if (IsEanOrUpc(WithoutAddOn(type)) || IsEan13(type) || IsEan8(type)) AddEanOrUpc(type, data);
  if (type == "I2OF5"_barcode) AddInterleaved2of5(data);
  if (type == "CODE39"_barcode) AddCode39(data);
  if (type == "CODABAR"_barcode) AddCodabar(data);
  if (IsPostnet(type)) AddPostal(data);
}

std::string ExpandUpcE(std::string_view six) {
  std::string digits(six.substr(0, 5));
  const char last = six[5];
  if (last >= '0' && last <= '2') return digits.insert(2, {last, '0', '0', '0', '0'});
  if (last == '3' || last == '4') return digits.insert(last - '0', "00000");
  return digits.append("0000") + last;
}

}  // namespace thermdrv
