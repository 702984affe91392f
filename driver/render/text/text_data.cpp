#include "driver/render/text/text_data.h"

#include <algorithm>

#include "base/text.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_data.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/escaping/pictures.h"
#include "driver/render/text/field_markers.h"
#include "driver/render/variables/clock_expression.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

bool HasArabic(std::string_view utf16) {
  return std::ranges::any_of(Utf16FromBytes(utf16), [](char16_t c) { return c >> 8 == 0x06; });
}

void TrimTrailingSpaces(std::string& data, bool isUnicode) {
  const std::string_view space(" \0", isUnicode ? 2 : 1);
  while (data.ends_with(space)) data.erase(data.size() - space.size());
}

// Encodes a text in a code page. Returns nullopt when the code page is unknown.
std::optional<std::string> EncodeInCodePage(std::u16string_view text, int codePage) {
  // The number of the printers' own character set: ASCII, with the half-width katakana above it.
  constexpr int kHalfWidthKana = 2022;
  if (codePage != kHalfWidthKana) return base::EncodeMultiByte(text, codePage);
  std::string bytes;
  for (const char16_t unit : text) bytes += static_cast<char>(unit >> 8 == 0xFF ? unit + 64 : unit);
  return bytes;
}

// Tells the program that fills in the variable how to escape and encode its value.
void AppendEncodingParams(DriverPdev& pdev, std::string& reference, const DeviceFont& font,
                          bool isUnicode) {
  constexpr std::string_view kForms[] = {"UNI1", "UT8", "UNI2", "UNIS1"};
  const int32_t escaping = pdev.Param("EscapingType"_param);
  if (static_cast<Escaping>(escaping) == Escaping::UnicodeFields) {
    reference = AppendLengthPrefixedParam(reference, "UT8");
    return;
  }
  if (escaping != 0) reference = AppendLengthPrefixedParam(reference, "ESC", escaping);
  if (isUnicode && font.UnicodeEncoding >= 1 && font.UnicodeEncoding <= std::ssize(kForms))
    reference = AppendLengthPrefixedParam(reference, kForms[font.UnicodeEncoding - 1]);
}

class TextPreparation {
 public:
  TextPreparation(DriverPdev& pdev, const TextObject& text, const DeviceFont& font)
      : FPdev(pdev),
        FFont(font),
        FKeepsEscape(text.Map),
        FIsUnicode(font.Unicode > 0 && !(text.Flags & kEightBitText)),
        // Escaping is off for 8-bit text in a Unicode font, because it would interpret the bytes as
        // UTF-16.
        FEscapes(FIsUnicode || font.Unicode <= 0),
        FTextFlags(text.Flags),
        FData{.Bytes = std::string(text.Text)} {}

  TextData Run() && {
    constexpr size_t kLargestCapacity = 32000;
    TakeVariable();
    FData.Capacity = std::min(9 * FData.Bytes.size() + 9, kLargestCapacity);
    PrepareField();
    FData.Flag |= FinalTextFlags() << 8;
    return std::move(FData);
  }

 private:
  void TakeVariable() {
    Variable* const variable =
        FPdev.ElementFont >= 0 ? FPdev.Variables.Find(FPdev.ElementFont) : nullptr;
    if (!variable) return;
    const VariableDefinition& definition = variable->Definition;
    const bool isMadeOfOthers = definition.Kind == kConcatVariable;
    const bool printsValue = (definition.PrintOptions[0] || definition.PrintOptions[1]) &&
                             !IsVariableRefData(FData.Bytes);
    if (!isMadeOfOthers && !printsValue) return;

    FIsVariable = true;
    FEscapes = FEscapes && !FIsUnicode && !isMadeOfOthers;
    const bool keepsOwnText = FPdev.Family() == 223 && !FPdev.LabelProgramJob;
    if (!keepsOwnText) FData.Bytes = variable->Values[kCurrentValue];
    if (isMadeOfOthers) TakeDefinition(*variable);
  }

  void TakeDefinition(Variable& variable) {
    auto& values = variable.Values;
    const auto expand = [&](std::string_view text) {
      FData.Bytes = values[kCurrentValue] = ExpandVariableRefs(FPdev, text);
    };
    const std::string joined = values[kPrefixValue] + values[kConcatValue] + values[kSuffixValue];
    switch (FPdev.Family()) {
      case 203:
      case 226:
        expand(joined);
        break;
      case 209:
        FData.Bytes = variable.Name();
        break;
      case 223:
        FPdev.CurrentBarcodeType = 0;
        expand(FPdev.LabelProgramJob ? joined : WithoutSetSwitches(FData.Bytes));
        break;
      case 502:
        break;
      default:
        return;
    }
    FData.Flag |= kVariableDefinitionFlag;
  }

  void PrepareField() {
    switch (FPdev.ElementKind) {
      case kTimeField:
        return TakeClockFormat(FPdev.Model->TimePictures, kTimePictureFlag);
      case kDateField:
        return TakeClockFormat(FPdev.Model->DatePictures, kDatePictureFlag);
      case kTagIdField:
        return ReadFromTag(kTagIdFlag, 4);
      case kTagDataField:
        return ReadFromTag(kTagDataFlag, 2);
      case kTagFormattedField:
        return ReadFromTag(kTagDataFlag, FPdev.RfidElementFormat);
      default:
        return PreparePlainText();
    }
  }

  void TakeClockFormat(std::span<const std::string> pictures, TextObjectFlag flag) {
    FData.Bytes = LookupPicture(pictures, FData.Bytes, FIsUnicode && !FIsVariable);
    FData.Flag |= flag;
  }

  void ReadFromTag(TextObjectFlag flag, int16_t fieldFlags) {
    FData.Flag |= flag;
    FPdev.FieldFlags |= fieldFlags;
  }

  void PreparePlainText() {
    std::string& data = FData.Bytes;
    if (FIsUnicode) FTextFlags |= kUnicodeText;
    if (FPdev.LabelProgramJob && IsVariableRefData(data)) {
      AppendEncodingParams(FPdev, data, FFont, FIsUnicode);
      return;
    }
    // Unicode text must be trimmed before it is encoded. In the encoded text, a byte 0x20 may be
    // half of a character.
    const bool trims = !IsPrivateMode(FPdev);
    if (trims && FIsUnicode) TrimTrailingSpaces(data, true);
    ConvertForFont();
    if (HasFieldDataMarkers(FPdev)) {
      if (data.find(FieldMarkers(FPdev).Start) != std::string::npos) FEscapes = false;
    } else if (FIsUnicode && HasArabic(data)) {
      FTextFlags |= kRightToLeftText;
    }
    if (FEscapes) EscapePrinterData(FPdev, data, &FFont);
    if (trims && !FIsUnicode) TrimTrailingSpaces(data, false);
  }

  void ConvertForFont() {
    const bool fontsHaveCodePages = FPdev.PrinterType() >= 1 && FPdev.PrinterType() <= 15;
    if (!FIsUnicode && !(fontsHaveCodePages && IsLabelProgramMode2(FPdev))) {
      TranslateFontChars(FPdev, FData.Bytes, &FFont, FKeepsEscape);
      return;
    }
    if (!fontsHaveCodePages) return;
    if (auto converted =
            EncodeInCodePage(Utf16FromBytes(FData.Bytes), static_cast<uint16_t>(FFont.Codepage))) {
      FData.Bytes = std::move(*converted);
      FEscapes = false;
    }
  }

  uint16_t FinalTextFlags() const {
    uint16_t flags = FTextFlags;
    if (FFont.Codepage == 4 || FFont.Codepage == 6) flags |= kRightToLeftText;
    return flags & kLeftToRightText ? flags & ~kRightToLeftText : flags;
  }

  DriverPdev& FPdev;
  const DeviceFont& FFont;
  const bool FKeepsEscape;
  const bool FIsUnicode;
  bool FEscapes;
  bool FIsVariable = false;
  uint16_t FTextFlags;
  TextData FData;
};

}  // namespace

TextData PrepareTextData(DriverPdev& pdev, const TextObject& text, const DeviceFont& font) {
  return TextPreparation(pdev, text, font).Run();
}

}  // namespace thermdrv
