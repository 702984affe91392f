#include "driver/render/templates/object_frame.h"

#include "base/fixed_text.h"
#include "base/one_of.h"
#include "driver/modeldb/text/command_edit.h"

namespace thermdrv {
namespace {

using base::IsOneOf;
using base::TextOf;

bool WantsFrames(const DriverPdev& pdev) {
  return pdev.LabelProgramJob && IsOneOf(pdev.LabelProgramMode, kExportGeneral, kExportToNamedForm);
}

// Returns the word for the object that a slot draws, or an empty text.
std::string_view ObjectWord(int slot) {
  constexpr std::pair<int, std::string_view> kWords[] = {
      {"DlGrStart"_slot, "Graphic"},  {"DlGrRecall"_slot, "Graphic"}, {"GrStart"_slot, "Graphic"},
      {"Inverse"_slot, "Inverse"},    {"HorzLine"_slot, "Line"},      {"VertLine"_slot, "Line"},
      {"Rect"_slot, "Rectangle"},     {"PDF417"_slot, "Barcode"},     {"Barcode"_slot, "Barcode"},
      {"Barcode2"_slot, "Barcode"},   {"Text"_slot, "Text"},          {"MCText"_slot, "Text"},
      {"RecallElement"_slot, "Text"}, {"RecallVariable"_slot, "Text"}};
  for (const auto& [objectSlot, word] : kWords)
    if (objectSlot == slot) return word;
  return {};
}

}  // namespace

void AppendObjectPrefix(DriverPdev& pdev, int slot, std::string& out) {
  if (!WantsFrames(pdev)) return;
  const bool firstPass = pdev.Param("PassesRequired"_param) < 2 || pdev.CurrentPass == 0;
  if (IsOneOf(slot, "StartPage"_slot, "RecallStart"_slot) && firstPass)
    out += TextOf(pdev.JobInfo.FormName);
  out += AppendToLengthPrefixedCommand(TextOf(pdev.JobInfo.ObjectPrefix), ObjectWord(slot));
}

void AppendObjectSuffix(DriverPdev& pdev, int slot, std::string& out) {
  if (!WantsFrames(pdev)) return;
  const int32_t passes = pdev.Param("PassesRequired"_param);
  const bool lastPass = passes < 2 || passes == pdev.CurrentPass + 1;
  if (IsOneOf(slot, "EndPage"_slot, "RecallEnd"_slot) && lastPass)
    out += TextOf(pdev.JobInfo.PageSuffix);
  if (!ObjectWord(slot).empty()) out += TextOf(pdev.JobInfo.ObjectSuffix);
}

}  // namespace thermdrv
