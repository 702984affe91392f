// Template functions that encode an element's data for the printer. For a reference to a variable,
// they add the name of the encoding to the reference. The label program then encodes the value.
#include <algorithm>

#include "base/one_of.h"
#include "base/text.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/escape_data.h"
#include "driver/render/templates/functions/byte_forms.h"
#include "driver/render/templates/functions/job_queries.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

using namespace std::string_view_literals;

bool IsReference(const DriverPdev& pdev, std::string_view data) {
  constexpr size_t kHeaderSize = 6;
  return pdev.LabelProgramJob && data.size() > kHeaderSize && data.starts_with(kVariableRefMarker);
}

bool ShowsVariable(const TemplateCall& call) {
  return call.Pdev.LabelProgramJob && GetCurrentVariableId(call) > 0;
}

std::string HexData(DriverPdev& pdev, std::string_view data) {
  return IsReference(pdev, data) ? AppendLengthPrefixedParam(data, "HEX") : HexText(data);
}

std::string HexBetweenReferences(DriverPdev& pdev, std::string data) {
  constexpr size_t kKept = 9;
  if (!IsReference(pdev, data)) return HexText(data);
  if (data.size() < 2 * kKept) return data;
  const size_t length = data.size() - 2 * kKept;
  return data.replace(kKept, length, HexText(data.substr(kKept, length)));
}

void Substitute(std::string& bytes, std::string_view from, std::string_view to) {
  for (char& byte : bytes)
    if (const size_t at = from.find(byte); at != std::string_view::npos) byte = to[at];
}

std::string NameControls(std::string bytes) {
  constexpr std::pair<char, std::string_view> kNames[] = {
      {0x00, "<NUL>"}, {0x01, "<SOH>"}, {0x02, "<STX>"}, {0x03, "<ETX>"},
      {0x04, "<EOT>"}, {0x08, "<BS>"},  {0x0F, "<SI>"},  {0x17, "<ETB>"},
      {0x18, "<CAN>"}, {0x1B, "<ESC>"}, {0x1E, "<RS>"},  {0x1F, "<US>"}};
  for (const auto& [control, name] : kNames) bytes = ReplaceByte(bytes, control, name);
  return bytes;
}

// Some printer types can be set to take printable characters in place of control bytes, and an
// exported text file always has those.
std::string TranslateControls(DriverPdev& pdev, std::string bytes) {
  const int32_t type = pdev.PrinterType();
  const bool textFile = IsLabelProgramMode2(pdev);
  if (UsesPrintableControls(pdev)) Substitute(bytes, "\x02\x03\x1B\x00\x05\x18"sv, "{}^~@!");
  if (type == 450 && (textFile || pdev.Param("RibbonSaver"_param))) return NameControls(bytes);
  if (type < 100 || type > 109) return bytes;
  if (textFile || pdev.Param("Switch2"_param) == 1)
    Substitute(bytes, "\x01\x02", "^~");
  else if (pdev.Param("ConstPar1"_param))
    Substitute(bytes, "\x02", "~");
  return bytes;
}

std::string HexSections(DriverPdev& pdev, std::string_view data) {
  if (!IsLabelProgramMode2(pdev)) return std::string(data);
  std::string text;
  bool inSection = false;
  const auto write = [&](std::string_view bytes, bool hex) {
    if (std::exchange(inSection, hex) != hex) text += hex ? "~HEXON" : "~HEXOFF";
    text += hex ? HexText(bytes) : bytes;
    data.remove_prefix(bytes.size());
  };
  while (!data.empty()) {
    if (data.size() > 1 && kVariableRefMarker.starts_with(data)) return {};
    if (data.starts_with(kVariableRefMarker))
      write(kVariableRefMarker, false);
    else
      write(data.substr(0, 1), static_cast<int8_t>(data.front()) < ' ');
  }
  write({}, false);
  return text.size() <= kLongestTemplateValue ? text : "";
}

std::string Widen(TemplateCall& call, std::string_view latin1) {
  const int32_t type = call.Pdev.PrinterType();
  const bool bigEndian = base::IsOneOf(type, 801, 1151);
  if (type != 1151 && ShowsVariable(call))
    return AppendLengthPrefixedParam(call.Pdev.PageData, bigEndian ? "UNI1" : "UNI2");
  std::string wide(2 * latin1.size(), '\0');
  for (size_t i = 0; i < latin1.size(); ++i) wide[2 * i + bigEndian] = latin1[i];
  return wide;
}

bool NeedsUnicode(DriverPdev& pdev, std::string_view utf8) {
  constexpr int32_t kPrefersAnsi = 1160;
  if (std::ranges::none_of(utf8, [](char byte) { return byte & 0x80; })) return false;
  if (pdev.PrinterType() != kPrefersAnsi) return true;
  const std::u16string text = base::ToUtf16(utf8);
  return pdev.Param("ConstPar1"_param) && base::DecodeBytes(base::EncodeBytes(text)) != text;
}

bool DataIsWide(DriverPdev& pdev) {
  return pdev.Param("Flag"_param) & 1 << 21;
}

std::string LengthReference(DriverPdev& pdev, std::string_view form, int32_t width) {
  const std::string reference = AppendLengthPrefixedParam(pdev.PageData, form, width);
  return DataIsWide(pdev) ? AppendLengthPrefixedParam(reference, "UNI1") : reference;
}

std::string DecimalDataLength(TemplateCall& call, int32_t width) {
  if (ShowsVariable(call)) return LengthReference(call, "FLN", width);
  const auto length = static_cast<int32_t>(call.Pdev.PageData.size());
  return FormatDecimalPadded(DataIsWide(call) ? 2 * length : length, width);
}

std::string BinaryDataLength(TemplateCall& call, int32_t count) {
  if (ShowsVariable(call)) return LengthReference(call, "FLB1", count);
  return BigEndianBytes(static_cast<int32_t>(call.Pdev.PageData.size()), count);
}

std::string WithFnc1(DriverPdev& pdev, std::string_view data) {
  return EncodeFnc1(pdev, data);
}

std::string Escaped(DriverPdev& pdev, std::string data) {
  EscapePrinterData(pdev, data, nullptr);
  return data;
}

constexpr FunctionBinding kBindings[] = {
    Bind<HexData>("HEXSTR"),
    Bind<HexBetweenReferences>("HEX_KANJI"),
    Bind<TranslateControls>("TR"),
    Bind<HexSections>("HexEsc"),
    Bind<Widen>("Unicode"),
    Bind<NeedsUnicode>("IsUnicode"),
    Bind<DecimalDataLength>("RealDataLen"),
    Bind<BinaryDataLength>("BinLen"),
    Bind<WithFnc1>("FNCEncode"),
    Bind<Escaped>("Escaping"),
};

}  // namespace

std::span<const FunctionBinding> DataFunctions() {
  return kBindings;
}

}  // namespace thermdrv
