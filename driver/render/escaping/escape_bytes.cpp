#include <algorithm>
#include <array>

#include "base/ascii.h"
#include "base/one_of.h"
#include "base/text.h"
#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

constexpr uint8_t kEuro = 0x80;

// The byte that is being escaped, with access to its neighbours.
struct Scan {
  const EscapeOptions& Options;
  std::string_view Data;
  size_t At = 0;
  std::string Out;

  // Returns a neighbour of the byte, or -1 outside the data.
  int ByteAt(ptrdiff_t distance) const {
    const size_t index = At + distance;
    return index < Data.size() ? static_cast<uint8_t>(Data[index]) : -1;
  }
  void Copy() { Out += Data[At]; }
  void CopyBehind(char prefix, bool needsPrefix) {
    if (needsPrefix) Out += prefix;
    Copy();
  }
  void Write(std::string_view text) { Out += text; }
};

bool IsDataMatrix(const EscapeOptions& options) {
  return IsOneOf(options.BarcodeType, "DATAMATRIX"_barcode, "GS1 DATAMATRIX"_barcode);
}

bool IsCode128(const EscapeOptions& options) {
  return IsOneOf(options.BarcodeType, "CODE128A"_barcode, "CODE128B"_barcode, "CODE128C"_barcode,
                 "CODE128"_barcode, "UCC128"_barcode, "EAN128"_barcode);
}

bool IsControl(uint8_t byte) {
  return byte >= 1 && byte < ' ';
}

// Writes a character of the full ASCII set. `shifts` are the shift characters for small letters and
// for the two groups of punctuation.
void WriteFullAscii(Scan& scan, uint8_t byte, std::string_view shifts) {
  constexpr struct {
    std::string_view Characters, Letters;
  } kShifted[] = {{"abcdefghijklmnopqrstuvwxyz", "ABCDEFGHIJKLMNOPQRSTUVWXYZ"},
                  {"{|}~@[\\]^_;<=>?`", "PQRSVKLMNOFGHIJW"},
                  {":!\"#$%&'()*,", "ZABCDEFGHIJL"}};
  for (size_t group = 0; group < std::size(kShifted); ++group) {
    const size_t at = kShifted[group].Characters.find(static_cast<char>(byte));
    if (at == std::string_view::npos) continue;
    scan.Out += {shifts[group], kShifted[group].Letters[at]};
    return;
  }
  scan.Copy();
}

void BackslashHex(Scan& scan, uint8_t byte) {
  if (scan.Options.BarcodeType == "CODE93"_barcode) return WriteFullAscii(scan, byte, ")'(");
  if (scan.Options.BarcodeType == "EXTCODE39"_barcode) return WriteFullAscii(scan, byte, "+%/");
  if (IsDataMatrix(scan.Options)) {
    if (byte >= kFnc1Marker && byte < kFnc1Marker + 3)
      return scan.Write("\\7E" + FormatDecimalPadded(byte - kFnc1Marker + 1));
    const bool startsMacro = scan.At == 0 && IsOneOf(scan.ByteAt(1), '5', '6');
    if (byte == '~' && !startsMacro) scan.Write("\\7E");
  }
  if (byte >= ' ' && byte < 0x80 && !IsOneOf(byte, '^', '~')) return scan.Copy();
  scan.Write('\\' + FormatHexByte(byte));
}

void DoubledHash(Scan& scan, uint8_t byte) {
  if (byte == kFnc1Marker && IsDataMatrix(scan.Options)) return scan.Write("<FNC1>");
  scan.CopyBehind('#', byte == '#');
}

// The UTF-8 text for the bytes of a code page from 0x80 on. It is empty for undefined bytes.
using Utf8Table = std::array<std::string, 128>;

Utf8Table MakeUtf8Table(int codePage) {
  const std::u16string_view characters(&base::CodePageTable(codePage)[0x80], 0x80);
  const std::string bytes = base::EncodeMultiByte(characters, codePage).value();
  Utf8Table table;
  for (size_t i = 0; i < table.size(); ++i)
    if (static_cast<uint8_t>(bytes.at(i)) == 0x80 + i)
      table[i] = base::ToUtf8(characters.substr(i, 1));
  return table;
}

template <int kCodePage>
const Utf8Table& Utf8TableOf() {
  static const Utf8Table table = MakeUtf8Table(kCodePage);
  return table;
}

const Utf8Table* FindUtf8Table(const DeviceFont* font) {
  constexpr struct {
    int16_t CharSet;
    const Utf8Table& (*Table)();
  } kTables[] = {{0, Utf8TableOf<1252>},   {161, Utf8TableOf<1253>}, {162, Utf8TableOf<1254>},
                 {177, Utf8TableOf<1255>}, {178, Utf8TableOf<1256>}, {186, Utf8TableOf<1257>},
                 {204, Utf8TableOf<1251>}, {238, Utf8TableOf<1250>}};
  for (const auto& entry : kTables)
    if (font && font->Codepage == entry.CharSet) return &entry.Table();
  return nullptr;
}

// Escapes a byte for a field. '[' is left as it is, because the printer's own fields begin with it.
void UnicodeFields(Scan& scan, uint8_t byte) {
  if (IsControl(byte)) return scan.Write(UnicodeField(byte));
  if (byte < kEuro) return scan.Copy();
  const Utf8Table* table = FindUtf8Table(scan.Options.Font);
  // The Cyrillic code page has a letter at the position of the euro sign.
  if (byte == kEuro && (!table || table->front() == "€")) return scan.Write("[U:$20AC]");
  table ? scan.Write((*table)[byte - 0x80]) : scan.Copy();
}

void ControlBytes(Scan& scan, uint8_t byte) {
  scan.Options.ClockField ? scan.Copy() : EscapeControlByte(byte, scan.Options, scan.Out);
}

void DoubledCaret(Scan& scan, uint8_t byte) {
  scan.CopyBehind('^', byte == '^');
}

void BackslashQuote(Scan& scan, uint8_t byte) {
  if (scan.Options.Font) return scan.CopyBehind('\\', IsOneOf(byte, '"', '\\'));
  if (byte == '\\')
    return scan.CopyBehind(
        '\\', !scan.Options.KeepsFncEscapes || !IsOneOf(scan.ByteAt(1), '1', '2', '3'));
  // Function characters are written as "F1", including the quotes.
  const bool opensFunction = scan.ByteAt(1) == 'F' && scan.ByteAt(3) == '"';
  const bool closesFunction = scan.ByteAt(-2) == 'F' && scan.ByteAt(-3) == '"';
  scan.CopyBehind('\\', byte == '"' && !opensFunction && !closesFunction);
}

void TildeDecimal(Scan& scan, uint8_t byte) {
  constexpr uint8_t kAcute = 0xB4;
  if (IsOneOf(byte, '^', kAcute, '"')) return scan.Write('~' + FormatDecimalPadded(byte));
  scan.CopyBehind('~', byte == '~' && !IsCode128(scan.Options));
}

void BracketedQuote(Scan& scan, uint8_t byte) {
  byte == '"' ? scan.Write("\\[\"]") : scan.Copy();
}

void GreaterZero(Scan& scan, uint8_t byte) {
  scan.Copy();
  if (byte == '>' &&
      IsOneOf(scan.Options.BarcodeType, "PDF417"_barcode, "DATAMATRIX"_barcode, "MAXICODE"_barcode))
    scan.Write("0");
}

void BackslashApostrophe(Scan& scan, uint8_t byte) {
  scan.CopyBehind('\\', IsOneOf(byte, '\'', '\\'));
}

void PrefixByte(Scan& scan, uint8_t byte) {
  constexpr char kDle = 0x10;
  constexpr char kSub = 0x1A;
  const bool function = byte == kSub && scan.ByteAt(1) == kSub && base::IsDigit(scan.ByteAt(2));
  if (function) {
    scan.Write(scan.Data.substr(scan.At, 3));
    scan.At += 2;
    return;
  }
  const bool separator = scan.Options.BarcodeType == "MAXICODE"_barcode && IsOneOf(byte, 4, 29, 30);
  scan.CopyBehind(IsOneOf(byte, 2, 3, 17, 18) ? kDle : kSub,
                  (byte < ' ' || byte == ';') && !separator);
}

void DoubledBackslash(Scan& scan, uint8_t byte) {
  if (byte == kFnc1Marker && IsDataMatrix(scan.Options)) return scan.Write("\\<DMX_FNC1>");
  scan.CopyBehind('\\', byte == '\\' && !scan.Options.BackslashIsSyntax);
}

void BackslashBrackets(Scan& scan, uint8_t byte) {
  scan.CopyBehind('\\', IsOneOf(byte, ')', '<', '\\', '%', '^', '[', ']'));
}

void DoubledTilde(Scan& scan, uint8_t byte) {
  if (byte == kFnc1Marker && scan.Options.BarcodeType == "GS1 DATAMATRIX"_barcode)
    return scan.Write("\0331");
  scan.CopyBehind(static_cast<char>(byte), IsOneOf(byte, '~', kEsc) && IsDataMatrix(scan.Options));
}

void ChrCalls(Scan& scan, uint8_t byte) {
  IsControl(byte) ? scan.Write("\";CHR$(" + FormatDecimalPadded(byte) + ");\"") : scan.Copy();
}

void CaretDecimal(Scan& scan, uint8_t byte) {
  if (byte == kFnc1Marker && IsDataMatrix(scan.Options))
    return scan.Write(scan.At == 0 ? "^0261" : "^029");
  const bool function = byte == 0x80 && scan.Options.BarcodeType == "EAN128"_barcode;
  if (function || (IsControl(byte) && byte != kEsc))
    return scan.Write('^' + FormatDecimalPadded(byte, 3));
  DoubledCaret(scan, byte);
}

using Rule = void (*)(Scan&, uint8_t);

// The rules in the order of the values of Escaping.
constexpr Rule kRules[] = {nullptr,       BackslashHex,     DoubledHash,       nullptr,
                           UnicodeFields, ControlBytes,     DoubledCaret,      BackslashQuote,
                           TildeDecimal,  BracketedQuote,   GreaterZero,       BackslashApostrophe,
                           PrefixByte,    DoubledBackslash, BackslashBrackets, DoubledTilde,
                           ChrCalls,      CaretDecimal};

std::string_view HexPrefix(int barcodeType) {
  if (IsOneOf(barcodeType, "DATAMATRIX"_barcode, "MAXICODE"_barcode)) return "\\x";
  if (IsOneOf(barcodeType, "PDF417"_barcode, "QR"_barcode)) return "\\";
  return barcodeType == "RSS"_barcode ? "#" : "";
}

}  // namespace

void EscapeControlByte(uint8_t byte, const EscapeOptions& options, std::string& out) {
  constexpr uint8_t kBrokenBar = 0xA6;
  const bool special = byte < ' ' || (!options.Font && IsOneOf(byte, '\\', '"', kBrokenBar));
  const bool takesAnyByte =
      IsCode128(options) || IsOneOf(options.BarcodeType, "SSCC"_barcode, "EAN14"_barcode,
                                    "DUN14"_barcode, "C128PHARMACY"_barcode);
  if (special && !takesAnyByte)
    out.append(HexPrefix(options.BarcodeType)).append(byte == kEsc ? "?\?[" : FormatHexByte(byte));
  else if (byte == kFnc1Marker)
    out += IsDataMatrix(options) ? "~1" : "";
  else
    out.append(!special && IsOneOf(byte, '\\', '"', '%') ? 2 : 1, static_cast<char>(byte));
}

std::string EscapeBytes(std::string_view data, const EscapeOptions& options) {
  const auto type = static_cast<size_t>(options.Type);
  const Rule rule = type < std::size(kRules) ? kRules[type] : nullptr;
  if (!rule) return std::string(data);
  Scan scan{options, data};
  scan.Out.reserve(data.size());
  for (; scan.At < data.size(); ++scan.At) rule(scan, static_cast<uint8_t>(data[scan.At]));
  return std::move(scan.Out);
}

void ApplyCharMap(std::string& text, const CharMap& map, size_t blanksFrom) {
  for (size_t i = 0; i < text.size(); ++i) {
    const uint8_t code = map.Codes[static_cast<uint8_t>(text[i])];
    text[i] = static_cast<char>(code == kEsc && i >= blanksFrom ? ' ' : code);
  }
}

}  // namespace thermdrv
