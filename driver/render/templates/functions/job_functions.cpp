// Template functions for the job's name, its copies and cuts, and its options.
#include <algorithm>

#include "base/ascii.h"
#include "base/fixed_text.h"
#include "base/one_of.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/templates/functions/job_queries.h"

namespace thermdrv {
namespace {

std::string JobName(DriverPdev& pdev) {
  constexpr int32_t kTakesPlainNames = 1010;
  const std::string& name = pdev.DocNameAnsi;
  if (pdev.PrinterType() != kTakesPlainNames) return name;
  std::string plain;
  for (const char c : name.substr(0, name.find('.')))
    if (base::IsLetter(c) || base::IsDigit(c)) plain += base::ToUpper(c);
  return plain;
}

// Returns the document's name without its folder, its extension and the name of the word processor.
// A slash in a title such as "Lot 3/4" does not separate folders.
std::string JobNameOnly(DriverPdev& pdev) {
  constexpr std::string_view kWordProcessor = "Microsoft Word - ";
  std::string name = pdev.DocNameAnsi;
  name.erase(0, name.find_last_of(name.starts_with('/') ? "\\/" : "\\") + 1);
  if (name.starts_with(kWordProcessor)) name.erase(0, kWordProcessor.size());
  return name.substr(0, name.rfind('.'));
}

std::string UniqueName(DriverPdev& pdev) {
  return FormatHexDigits(Crc16Update(pdev.DocNameAnsi.data(), pdev.DocNameAnsi.size(), 0), 4);
}

// Refers to a placeholder of the label program for a number that it fills in later. The placeholder
// may be empty.
using Hook = char (JobInfoRecord::*)[16];

std::string_view HookText(const DriverPdev& pdev, Hook hook) {
  return pdev.LabelProgramJob ? base::TextOf(pdev.JobInfo.*hook) : "";
}

template <Hook kHook>
std::string HookOrNumber(DriverPdev& pdev, int32_t width, int32_t value) {
  const std::string_view hook = HookText(pdev, kHook);
  return hook.empty() ? FormatDecimalPadded(value, width)
                      : AppendLengthPrefixedParam(hook, "LEN", width);
}

std::string Quantity(DriverPdev& pdev, int32_t width) {
  int32_t quantity = pdev.Param("Quantity"_param);
  const int32_t perCut = pdev.Param("Cutter"_param);
  if (perCut > 0 && !IsPrivateMode(pdev) && pdev.Param("CutMultiply"_param) > 0)
    quantity =
        static_cast<int32_t>(std::max<int64_t>((int64_t{quantity} + perCut - 1) / perCut, 1));
  return HookOrNumber<&JobInfoRecord::QuantityHook>(pdev, width, quantity);
}

// Returns after how many labels of the current page the printer cuts, or 0 when it does not cut on
// this page.
int32_t LabelsPerCut(DriverPdev& pdev) {
  constexpr int32_t kCutsByPrintMode = 203;
  const int32_t interval =
      pdev.Param(pdev.Family() == kCutsByPrintMode ? "PrintMode"_param : "Cutter"_param);
  if (pdev.Param("CutMultiply"_param) && IsPrivateMode(pdev)) return interval;
  const int32_t quantity = pdev.Param("Quantity"_param);
  if (interval <= 0 || quantity < 1) return 0;
  return quantity > 1 ? interval : (pdev.PageNum + 1) % interval == 0;
}

std::string CutNow(DriverPdev& pdev, std::string head, int32_t width, std::string_view tail,
                   std::string withoutCut) {
  if (const std::string_view hook = HookText(pdev, &JobInfoRecord::CutterHook); !hook.empty())
    return AppendLengthPrefixedParam(hook, "LEN", width);
  const int32_t labels = LabelsPerCut(pdev);
  return labels ? head.append(FormatDecimalPadded(labels, width)).append(tail) : withoutCut;
}

// Returns the user's command with this number. Commands of kind 4 are sent only where a template
// requests them.
std::string CustomCommand(TemplateCall& call, int32_t number) {
  constexpr uint16_t kForTemplates = 4;
  constexpr int32_t kOptionList = 4;
  const CustomCommands& commands = call.Pdev.DevMode.Private.Commands[0];
  if (number < 1 || number > std::ssize(commands.Kinds)) return {};
  const int index = number - 1;
  if (commands.Kinds[index] != kForTemplates) return {};

  std::string text(base::TextOf(commands.Texts[index]));
  if (number == kOptionList && call.Pdev.Param("Switch1"_param) == 1)
    text += ',';
  else if (number == kOptionList && text.starts_with(','))
    std::ranges::rotate(text, text.begin() + 1);
  return call.ExpandCustomCommand(index, text, sizeof commands.Texts[index]);
}

bool CutterUsed(DriverPdev& pdev) {
  return pdev.Param("CutterUsed"_param) != 0;
}

bool PrivateMode(DriverPdev& pdev) {
  return IsPrivateMode(pdev);
}

bool MayBeSerial(DriverPdev& pdev) {
  return base::IsOneOf(pdev.Port, PortKind::Com, PortKind::Other);
}

bool TalksBack(DriverPdev& pdev) {
  return IsBidi(pdev);
}

std::string MonitorMarker(DriverPdev& pdev, int32_t digit) {
  if (!pdev.Param("BiDir"_param) || pdev.LabelProgramJob) return {};
  return {kEsc, '#', '#', static_cast<char>('0' + digit)};
}

bool RightToLeft(DriverPdev& pdev) {
  return pdev.Param("Flag"_param) & 1 << 19;
}

int32_t GraphicCount(DriverPdev& pdev) {
  return pdev.GraphicCount;
}

std::string_view ControlCharacter(DriverPdev& pdev, std::string_view text) {
  const std::string_view first = text.substr(0, 1);
  if (IsLabelProgramMode2(pdev) || !UsesSubstituteControls(pdev)) return first;
  return first == "," ? "\x1F" : first == "^" ? "\x1E" : first == "~" ? "\x10" : first;
}

std::string_view AztecId(DriverPdev& pdev) {
  return pdev.AztecId;
}

constexpr FunctionBinding kBindings[] = {
    Bind<JobName>("JobName"),
    Bind<JobNameOnly>("JobNameOnly"),
    Bind<UniqueName>("UniqueName"),
    Bind<Quantity>("Quant"),
    Bind<HookOrNumber<&JobInfoRecord::CutterHook>>("CutterHook"),
    Bind<HookOrNumber<&JobInfoRecord::CopyCountHook>>("CopyCountHook"),
    Bind<CutNow>("CutNow"),
    Bind<CustomCommand>("STRING"),
    Bind<CutterUsed>("CutUsed"),
    Bind<PrivateMode>("IsVesk"),
    Bind<MayBeSerial>("ONCOM"),
    Bind<TalksBack>("IsBiDir"),
    Bind<MonitorMarker>("BiDirEsc"),
    Bind<RightToLeft>("RTL"),
    Bind<GraphicCount>("PicNum"),
    Bind<ControlCharacter>("CC"),
    Bind<AztecId>("AZTECID"),
};

}  // namespace

std::span<const FunctionBinding> JobFunctions() {
  return kBindings;
}

bool IgnoresFurtherArguments(const DriverPdev& pdev, int row) {
  const std::string_view name = kTemplateFunctions[row].Name;
  if (name == "CopyCountHook") return !HookText(pdev, &JobInfoRecord::CopyCountHook).empty();
  return base::IsOneOf(name, "CutterHook", "CutNow") &&
         !HookText(pdev, &JobInfoRecord::CutterHook).empty();
}

}  // namespace thermdrv
