#include "driver/render/barcodes/generator.h"

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/escaping/escape_data.h"
#include "driver/render/variables/placeholders.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {

int32_t BarcodeElement::RotationOnPrinter(int32_t rotation) const {
  return (GetPageRotation(Pdev) + rotation) & 3;
}

Point BarcodeElement::Anchor(int32_t rotation, Point offset) const {
  return GetAnchorPoint(Area, offset, rotation, Pdev.Param("TopDown"_param));
}

bool BarcodeElement::Begin(int32_t rotation, Point anchor,
                           std::optional<std::string_view> data) const {
  ResetObjectParams(Pdev);
  if (!ElementNeedsOutput(Pdev, Area, data, Pdev.BarcodeObjectCount)) return false;
  ++Pdev.BarcodeObjectCount;
  Pdev.SetParams({{"ID"_param, Type},
                  {"x"_param, anchor.X},
                  {"y"_param, anchor.Y},
                  {"Rot"_param, rotation},
                  {"CountStart"_param, 0},
                  {"CountStep"_param, Pdev.CountStep},
                  {"CountNum"_param, Pdev.CountNum},
                  {"Color"_param, Pdev.ColorPlane},
                  {"Side"_param, Pdev.Side}});
  return true;
}

void BarcodeElement::SetSize(int widthParam, int heightParam) const {
  Pdev.SetParams({{widthParam, Area.Width()}, {heightParam, Area.Height()}});
}

void BarcodeElement::AddFlags(int32_t flags) const {
  Pdev.SetParam("Flag"_param, Pdev.Param("Flag"_param) | flags);
}

std::string BarcodeElement::Escaped(std::string_view data, int asType) const {
  std::string escaped(data);
  EscapePrinterData(Pdev, escaped, nullptr, asType);
  return escaped;
}

bool BarcodeElement::IsReference(std::string_view data) const {
  return IsPrivateMode(Pdev) && IsVariableRefData(data);
}

void BarcodeElement::ReplacePlaceholders(std::string& data) const {
  if (ReplaceVariablePlaceholders(Pdev, data, kLongestTemplateValue, true))
    AddFlags(kTimeInBarcode | kDateInBarcode);
}

bool BarcodeElement::Emit(BarcodeSlots slots, std::string_view data) const {
  if (data.size() >= kLongestTemplateValue) return false;
  Pdev.SetPageData(data);
  const int32_t flags = ElementFlagsNow(Pdev, kBarcodeElement);
  if (slots != BarcodeSlots::Matrix && IsRecallJob(Pdev)) {
    EmitRecallElement(Pdev, kRecalledBarcode);
  } else if (slots == BarcodeSlots::Linear) {
    EmitElementEscape(Pdev, "Barcode"_slot, flags);
    EmitElementEscape(Pdev, "Barcode2"_slot, flags);
  } else {
    EmitElementEscape(Pdev, "PDF417"_slot, flags);
  }
  return true;
}

Variable* ElementVariable(DriverPdev& pdev) {
  return pdev.ElementFont > 0 ? pdev.Variables.Find(pdev.ElementFont) : nullptr;
}

const std::string& ExpandConcatenation(DriverPdev& pdev, Variable& variable) {
  auto& values = variable.Values;
  return values[kCurrentValue] = ExpandVariableRefs(
             pdev, values[kPrefixValue] + values[kConcatValue] + values[kSuffixValue]);
}

}  // namespace thermdrv
