#include "driver/render/text/text_object.h"

#include <algorithm>
#include <bit>

#include "base/text.h"
#include "driver/modeldb/parameters/families.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/modeldb/text/fields.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/element_params.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/job/job.h"
#include "driver/render/text/field_markers.h"
#include "driver/render/text/text_anchor.h"
#include "driver/render/text/text_data.h"
#include "driver/render/variables/placeholders.h"

namespace thermdrv {
namespace {

// The position and direction of a text in the printer's coordinates.
struct Placement {
  Rect Area;
  Point Anchor;
  int32_t Rotation = 0;
};

void QueueBarcodeFontText(DriverPdev& pdev, const TextObject& text, int32_t key) {
  constexpr size_t kLongestRun = 1024;
  pdev.BarcodeTextRuns.push_back({.Font = text.Font,
                                  .X = text.Position.X,
                                  .Y = text.Position.Y,
                                  .Width = text.Width,
                                  .Height = text.Height,
                                  .XExp = text.XExp,
                                  .YExp = text.YExp,
                                  .Rotation = text.Rotation,
                                  .Map = text.Map,
                                  .Key = key,
                                  .Text = std::string(text.Text.substr(0, kLongestRun))});
}

Placement Place(DriverPdev& pdev, const TextObject& text, const DeviceFont& font) {
  const Rect cell = Rect::At(text.Position, text.Width, text.Height);
  if (!text.Map) return {cell, text.Position, text.Rotation};
  const bool alignsInItsBox = pdev.Family() == 201;
  const TextAnchorOptions options = {
      .ReferenceLine = pdev.Param("FontTopPos"_param),
      .PageRotation = GetPageRotation(pdev),
      .TopDown = pdev.Param("TopDown"_param) != 0,
      .Alignments = static_cast<uint16_t>(alignsInItsBox ? 0 : pdev.Param("FntEnabled"_param))};
  const Rect mapped =
      MapRectToDevice(pdev, cell, text.KeepsBaseline ? Overhang::Keep : Overhang::Cut);
  Point anchor = ComputeTextAnchor(text, font, mapped, options);
  if (text.KeepsBaseline) anchor = {std::max(anchor.X, 0), std::max(anchor.Y, 0)};
  return {mapped, anchor, (options.PageRotation + text.Rotation) % 4};
}

bool SendsEmptyTexts(DriverPdev& pdev) {
  return (pdev.Param("SendEmptyElements"_param) && IsPrivateMode(pdev)) ||
         UpdatesStoredLabel(pdev) || IsLabelProgramMode1Or4(pdev);
}

// Returns the command template of a memory-card font. It is empty when the font uses the model's
// template.
std::string_view OwnTemplate(const PrinterModel& model, const DeviceFont& font) {
  const std::string& pool = model.RecallTemplates;
  return static_cast<size_t>(font.RecallTemplate) < pool.size() ? &pool[font.RecallTemplate] : "";
}

int32_t FontFlags(const PrinterModel& model, const DeviceFont& font) {
  const bool writesUnicode = font.CardSlot >= 0 && HasUnicodeFunction(OwnTemplate(model, font));
  return (font.VectorFont ? kVectorFontFlag : 0) | (font.Italic ? kItalicFlag : 0) |
         (font.Bold ? kBoldFlag : 0) | (writesUnicode ? kUnicodeTemplateFlag : 0);
}

void SetFontParams(DriverPdev& pdev, const TextObject& text, const DeviceFont& font) {
  const int32_t pitch =
      text.Pitch < font.MinPitch ? font.MinPitch : std::min<int32_t>(text.Pitch, font.MaxPitch);
  pdev.SetParams({{"MCID"_param, font.CardSlot},
                  {"ID"_param, text.Font},
                  {"xExp"_param, text.XExp},
                  {"yExp"_param, text.YExp},
                  {"pitch"_param, pitch},
                  {"width"_param, font.Width - pitch},
                  {"height"_param, font.Height},
                  {"Codepage"_param, pdev.Param("CPSupport"_param) ? font.Codepage : -1},
                  {"Color"_param, text.Color},
                  {"Scale"_param, text.Scale},
                  {"LineCount"_param, text.LineCount}});
}

void SetPlaceParams(DriverPdev& pdev, const TextObject& text, const DeviceFont& font,
                    const Placement& place) {
  Point anchor = place.Anchor;
  Point size = {font.Width * static_cast<int32_t>(text.Text.size()) * text.XExp,
                font.Height * text.YExp};
  const bool fitsIntoReference = pdev.Family() == 510 && !IsPrivateMode(pdev);
  if (IsPrivateMode(pdev) || fitsIntoReference) {
    const Rect& box = fitsIntoReference ? text.Reference : place.Area;
    size = place.Rotation % 2 == 0 ? Point{box.Width(), box.Height()}
                                   : Point{box.Height(), box.Width()};
    if (fitsIntoReference) anchor = box.TopLeft();
  }
  pdev.SetParams({{"x"_param, anchor.X},
                  {"y"_param, anchor.Y},
                  {"Rot"_param, place.Rotation},
                  {"xThick"_param, size.X},
                  {"yThick"_param, size.Y}});
}

void SetFieldParams(DriverPdev& pdev) {
  pdev.SetParams({{"Side"_param, pdev.Side},
                  {"CountStart"_param, 0},
                  {"CountStep"_param, pdev.CountStep},
                  {"CountNum"_param, pdev.CountNum},
                  {"BarcodeID"_param, pdev.CurrentBarcodeType}});
  SetClockParams(pdev);
}

// Sets the parameters that tell the template whether this area of the tag must be read, and its
// number.
void NumberTagRead(DriverPdev& pdev) {
  const int32_t type = pdev.RfidElementFieldType;
  const size_t index = type == 0 ? 0 : std::bit_width(static_cast<uint32_t>(type)) - 1;
  RfidReads& reads = pdev.TagReads;
  if (index >= reads.Areas.size()) return;
  RfidReads::Area& area = reads.Areas[index];
  const bool isNew = (reads.Mask & type) != type || area.StartByte != pdev.RfidElementStartByte ||
                     area.Length != pdev.RfidElementLen;
  area = {pdev.RfidElementStartByte, pdev.RfidElementLen, area.Counter + isNew};
  reads.Mask |= type;
  pdev.SetParams({{"RFIDReadData"_param, isNew}, {"RFIDReadID"_param, area.Counter}});
}

void SetTagParams(DriverPdev& pdev) {
  SetTagFieldParams(pdev);
  NumberTagRead(pdev);
  if (SetTagJobParams(pdev)) SelectRfidTag(pdev, pdev.RfidJobRecord.TagType);
}

void InsertClockFields(DriverPdev& pdev, TextData& data) {
  // In GS1 data, label programs write zeros for the date and time of production.
  constexpr std::string_view kProductionTime = "(8008)000000000000";
  constexpr int32_t kClocksInTexts = 0x100;
  if (pdev.Family() == 202)
    ReplaceFirstInBuffer(data.Bytes, data.Capacity, kProductionTime, "(8008)");
  if (pdev.Family() == kIndustrial)
    ReplaceFirstInBuffer(data.Bytes, data.Capacity, kProductionTime,
                         "(8008)[YY][MONTH02][DAY02][H024][MIN][SEC]");
  if (pdev.Param("ClkEnabled"_param) & kClocksInTexts &&
      ReplaceVariablePlaceholders(pdev, data.Bytes, data.Capacity, false))
    data.Flag |= kTimePictureFlag | kDatePictureFlag;
}

bool QueueFieldData(DriverPdev& pdev, std::string_view text) {
  if (!HasFieldDataMarkers(pdev)) return false;
  const auto content = FieldMarkers(pdev).Content(text);
  if (content) pdev.ElementQueue.push_back({kTextElement, 0, FieldDataBytes(*content)});
  return content.has_value();
}

void EmitCommands(DriverPdev& pdev, const DeviceFont& font, int32_t flags) {
  const bool readsTag = pdev.Param("Flag"_param) & (kTagIdFlag | kTagDataFlag);
  if (IsRecallJob(pdev)) {
    EmitRecallElement(pdev, kRecalledText);
  } else if (font.CardSlot >= 0) {
    EmitElementEscape(pdev, "MCText"_slot, flags, OwnTemplate(*pdev.Model, font));
  } else if (readsTag && !pdev.Model->Escapes["TextRFID"_slot].empty()) {
    EmitElementEscape(pdev, "TextRFID"_slot, flags);
  } else {
    EmitElementEscape(pdev, "Text"_slot, flags);
    EmitElementEscape(pdev, "Text2"_slot, flags);
  }
}

void EmitPrinterText(DriverPdev& pdev, const TextObject& text, const DeviceFont& font) {
  const Placement place = Place(pdev, text, font);
  if ((place.Anchor.X < 0 || place.Anchor.Y < 0) && !AllowsNegativePositions(pdev)) return;
  TextData data = PrepareTextData(pdev, text, font);
  if (data.Bytes.empty() && !SendsEmptyTexts(pdev)) return;

  ResetObjectParams(pdev);
  if (!ElementNeedsOutput(pdev, place.Area, data.Bytes, pdev.TextObjectCount)) return;
  ++pdev.TextObjectCount;

  const int32_t flags = ElementFlagsNow(pdev, kTextElement);
  const TextKey key = {text.Font, text.XExp,  text.YExp, place.Rotation,
                       flags,     text.Color, pdev.Side};
  pdev.SetParam("Repeated"_param, std::exchange(pdev.LastTextKey, key) == key);
  SetFontParams(pdev, text, font);
  SetPlaceParams(pdev, text, font, place);
  SetFieldParams(pdev);
  SetTagParams(pdev);
  InsertClockFields(pdev, data);
  pdev.SetParam("Flag"_param, data.Flag | FontFlags(*pdev.Model, font));

  if (QueueFieldData(pdev, text.Text)) return;
  pdev.SetPageData(data.Bytes);
  EmitCommands(pdev, font, flags);
}

}  // namespace

void EmitTextObject(DriverPdev& pdev, TextObject text) {
  BeginJobOutput(pdev);
  const DeviceFont* const font = GetModelFont(pdev, text.Font);
  if (!font) return;
  text.Rotation = (text.Rotation + ExtraQuarterTurn(pdev)) & 3;
  const auto& commandFonts = pdev.Model->CommandFonts;
  if (font->BarcodeFont >= 0)
    QueueBarcodeFontText(pdev, text, 0);
  else if (font->CommandFont < 0)
    EmitPrinterText(pdev, text, *font);
  else if (font->CommandFont < std::ssize(commandFonts))
    QueueBarcodeFontText(pdev, text, commandFonts[font->CommandFont].Location);
}

void EmitAnsiText(DriverPdev& pdev, TextObject text) {
  std::string wide;
  if (const DeviceFont* const font = GetModelFont(pdev, text.Font); font && font->Unicode > 0)
    text.Text = wide = BytesOfUtf16(base::DecodeBytes(text.Text));
  EmitTextObject(pdev, text);
}

}  // namespace thermdrv
