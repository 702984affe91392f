// Template functions that cut and convert strings.
#include <algorithm>

#include "base/ascii.h"
#include "base/text.h"
#include "driver/render/templates/functions/byte_forms.h"
#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {
namespace {

std::string_view Middle(TemplateCall& call, std::string_view bytes, int32_t start, int32_t count) {
  const int64_t length = count > 0 ? count : std::ssize(bytes) - count - start;
  const bool inside = start >= 0 && length >= 0 && start + length <= std::ssize(bytes);
  return inside && call.IsWriting() ? bytes.substr(start, length) : "";
}

std::string_view StripZeros(std::string_view bytes) {
  return bytes.substr(0, bytes.find_last_not_of('\0') + 1);
}

// Trims the text, but leaves a single blank, because printers refuse an empty field.
std::string_view Trim(std::string_view bytes) {
  return bytes.substr(0, std::max<size_t>(bytes.find_last_not_of(' ') + 1, 1));
}

std::string_view WithoutLastComma(std::string_view bytes) {
  return bytes.substr(0, bytes.size() - bytes.ends_with(','));
}

std::string Replace(std::string_view from, std::string_view to, std::string text) {
  if (!from.empty() && !to.empty()) std::ranges::replace(text, from.front(), to.front());
  return text;
}

template <char (*kChange)(char)>
std::string ChangeCase(std::string text) {
  std::ranges::transform(text, text.begin(), kChange);
  return text;
}

// Splits the data into groups of six bits. Each group is written with its first bit lowest.
std::string SixBitGroups(std::string_view bytes) {
  std::string groups((8 * bytes.size() + 5) / 6, 0x40);
  for (size_t bit = 0; bit < 8 * bytes.size(); ++bit)
    if (bytes[bit / 8] & 0x80 >> bit % 8) groups[bit / 6] |= static_cast<char>(1 << bit % 6);
  return groups;
}

std::string DecimalCodes(std::string_view bytes) {
  std::string text;
  for (const uint8_t byte : bytes) text.append("~").append(FormatDecimalPadded(byte, 3));
  return text;
}

std::string Utf8ToAnsi(std::string_view bytes) {
  return base::EncodeBytes(base::ToUtf16(bytes));
}

std::string Utf8ToUtf16(std::string_view bytes) {
  return BytesOfUtf16(base::ToUtf16(bytes));
}

template <typename Text>
Text WithEntities(const Text& text) {
  Text escaped;
  for (const auto c : text) {
    if (c == 0) break;
    const std::string_view entity = c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '>' ? "&gt;" : "";
    if (entity.empty())
      escaped += c;
    else
      escaped.append(entity.begin(), entity.end());
  }
  return escaped;
}

std::string XmlText(std::string bytes) {
  return WithEntities(bytes);
}

std::string WideXmlText(std::string_view bytes) {
  return BytesOfUtf16(WithEntities(Utf16FromBytes(bytes)));
}

constexpr FunctionBinding kBindings[] = {
    Bind<Middle>("MID"),
    Bind<StripZeros>("StripZero"),
    Bind<Trim>("Trim"),
    Bind<WithoutLastComma>("OrvOptions"),
    Bind<Replace>("Replace"),
    Bind<ChangeCase<base::ToUpper>>("ToUpper"),
    Bind<ChangeCase<base::ToLower>>("ToLower"),
    Bind<NibbleText>("HEXSTR2"),
    Bind<SixBitGroups>("BIT6"),
    Bind<DecimalCodes>("MONARCH_HEXSTR"),
    Bind<Utf8ToAnsi>("UTF8toASCII"),
    Bind<Utf8ToUtf16>("UTF8toUnicode"),
    Bind<XmlText>("XMLDATA"),
    Bind<WideXmlText>("XMLDATA16"),
};

}  // namespace

std::span<const FunctionBinding> StringFunctions() {
  return kBindings;
}

}  // namespace thermdrv
