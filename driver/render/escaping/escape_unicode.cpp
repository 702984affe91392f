#include "base/one_of.h"
#include "base/text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/modeldb/text/utf8_stream.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"

namespace thermdrv {
namespace {

std::string Utf16Form(std::u16string_view text, Escaping type, bool bigEndian) {
  std::u16string units;
  for (const char16_t unit : text) {
    if (type == Escaping::BackslashHex && (unit < ' ' || base::IsOneOf(unit, '^', '~')))
      units += base::ToUtf16('\\' + FormatHexByte(static_cast<uint8_t>(unit)));
    else
      units.append(type == Escaping::DoubledHash && unit == '#' ? 2 : 1, unit);
  }
  if (bigEndian)
    for (char16_t& unit : units) unit = static_cast<char16_t>(unit << 8 | unit >> 8);
  return BytesOfUtf16(units);
}

// Converts the text to UTF-8. The result is empty when the text is not valid UTF-16.
std::string StrictUtf8(std::u16string_view text) {
  std::string bytes(3 * text.size(), '\0');
  const char16_t* in = text.data();
  char* out = bytes.data();
  if (ConvertUtf16ToUtf8(in, in + text.size(), out, out + bytes.size()) != Utf8Result::Done)
    return {};
  bytes.resize(out - bytes.data());
  return bytes;
}

std::string Utf8Form(std::u16string_view text, const EscapeOptions& options) {
  const bool doublesHash = options.Type == Escaping::DoubledHash;
  const bool ansi = doublesHash && !options.QuotedExpression;
  std::string bytes = ansi ? base::EncodeBytes(text) : StrictUtf8(text);
  if (ansi && options.FontMap) ApplyCharMap(bytes, *options.FontMap);

  // A line break would end the command, so control characters are replaced. A label program's
  // placeholders begin with ESC and must stay.
  const bool hidesControls = options.Type == Escaping::UnicodeFields && !options.TrustsReferences;
  std::string out;
  for (const char byte : bytes) {
    if (options.QuotedExpression && byte == '"')
      out += "\"+Chr(34)+\"";
    else if (hidesControls && byte != '\0' && static_cast<uint8_t>(byte) < ' ')
      out += UnicodeField(byte);
    else
      out.append(doublesHash && byte == '#' ? 2 : 1, byte);
  }
  return out;
}

std::string CodePointForm(std::u16string_view text, const EscapeOptions& options) {
  const bool prefixed = base::IsOneOf(options.Type, Escaping::DoubledHash, Escaping::ControlBytes);
  std::string out;
  for (const char16_t unit : text) {
    if (unit > 0xFF)
      out.append(prefixed ? "\\u" : "").append(FormatHexDigits(unit, 4));
    else if (options.Type == Escaping::ControlBytes)
      EscapeControlByte(static_cast<uint8_t>(unit), options, out);
    else
      out.append(options.Type == Escaping::DoubledHash && unit == '#' ? 2 : 1,
                 static_cast<char>(unit));
  }
  return out;
}

}  // namespace

std::string EscapeUnicode(std::u16string_view text, const EscapeOptions& options) {
  using enum UnicodeForm;
  const UnicodeForm form =
      options.Type == Escaping::UnicodeFields ? Utf8 : UnicodeForm{options.Font->UnicodeEncoding};
  const bool reference = options.TrustsReferences && text.starts_with(u"\033\033#");
  if (reference && base::IsOneOf(form, Utf16Le, Utf16Be, CodePoints))
    return {text.begin(), text.end()};
  switch (form) {
    case Utf16Le:
    case Utf16Be:
      return Utf16Form(text, options.Type, form == Utf16Be);
    case Utf8:
      return Utf8Form(text, options);
    case CodePoints:
      return CodePointForm(text, options);
    case Ansi:
      return base::EncodeBytes(text);
  }
  return {};
}

}  // namespace thermdrv
