// Template functions for a label program's export and for the variables that the printer fills in.
#include "base/fixed_text.h"
#include "base/little_endian.h"
#include "base/one_of.h"
#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/templates/functions/job_queries.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

using base::IsOneOf;
using base::TextOf;

int32_t Exporting(DriverPdev& pdev) {
  return pdev.LabelProgramJob ? pdev.LabelProgramMode : 0;
}

bool ExportingToForm(DriverPdev& pdev) {
  return IsLabelProgramMode1Or4(pdev);
}

template <ExportMode kMode>
bool ExportingAs(DriverPdev& pdev) {
  return pdev.LabelProgramJob && pdev.LabelProgramMode == kMode;
}

bool HasForm(const DriverPdev& pdev) {
  return IsRecallJob(pdev) || IsLabelProgramMode1Or4(pdev);
}

std::string_view FormName(DriverPdev& pdev) {
  if (!HasForm(pdev)) return {};
  const std::string_view name =
      IsRecallJob(pdev)
          ? TextOf(pdev.RecallInfo.FormName).substr(0, sizeof pdev.RecallInfo.FormName - 1)
      : pdev.LabelProgramMode == kExportToNamedForm ? TextOf(pdev.JobInfo.NamedFormName)
                                                    : TextOf(pdev.JobInfo.FormName);
  return name.empty() ? "TEST" : name;
}

int32_t ExportVariant(DriverPdev& pdev) {
  return IsRecallJob(pdev) ? pdev.RecallInfo.Variant : pdev.JobInfo.Variant;
}

std::string_view VariantName(DriverPdev& pdev, int32_t variant) {
  if (!HasForm(pdev)) return "NotExporting";
  const auto& names = pdev.Model->Exports.Names;
  if (variant < 0 || variant >= std::ssize(names)) throw TemplateFailure{TemplateError::Kind};
  return TextOf(names[variant]);
}

int32_t CurrentVariableIndex(TemplateCall& call) {
  return PrinterVariableIndex(call, GetCurrentVariableId(call));
}

int32_t ListIndex(DriverPdev& pdev, int32_t number) {
  return number > 0 ? FindVariableIndex(pdev, number, false) : -1;
}

int32_t VariableCount(DriverPdev& pdev) {
  return pdev.Variables.Count();
}

// Returns the variable at an index, or null where the template must not use variables.
const Variable* Accessible(TemplateCall& call, int32_t index) {
  const bool variableSlot = IsOneOf(call.Slot, "Variable"_slot, "RecallVariable"_slot) ||
                            (call.Slot >= "RFIDBlock"_slot && call.Slot <= "RFIDBlockExp"_slot) ||
                            GetCurrentVariableId(call) > 0;
  return variableSlot && VariablesInUse(call) ? VariableAt(call.Pdev, index) : nullptr;
}

// Turns a function of a variable into one that takes an index. It returns -1 or an empty text when
// there is no such variable.
template <auto kRead>
auto Accessor(TemplateCall& call, int32_t index) {
  using Result = decltype(kRead(call, std::declval<const Variable&>()));
  if (const Variable* variable = Accessible(call, index)) return kRead(call, *variable);
  if constexpr (std::is_convertible_v<int32_t, Result>)
    return Result(-1);
  else
    return Result();
}

template <int16_t VariableDefinition::*kField>
int32_t Field(TemplateCall&, const Variable& variable) {
  // The record is packed, so its members may be misaligned and must not be read through a pointer.
  return base::LoadLe<int16_t>(&(variable.Definition.*kField));
}

std::string_view Name(TemplateCall&, const Variable& variable) {
  return variable.Name();
}

// Returns the variable's length in a barcode, including the check digit or the start and stop
// characters.
int32_t LengthInBarcode(TemplateCall& call, const Variable& variable) {
  const int32_t type = call.Pdev.Param("ID"_param);
  const bool checkDigit =
      call.Pdev.Param("Flag"_param) && type >= "EAN13"_barcode && type <= "UPC_E"_barcode;
  return variable.Definition.Size + checkDigit +
         (IsOneOf(type, "CODE39"_barcode, "CODABAR"_barcode) ? 2 : 0);
}

// One printer type asks the operator only for variables whose names begin with this.
constexpr int32_t kPromptsByName = 510;
constexpr std::string_view kKeyboardPrefix = "K_";

bool IsNeverPrompted(const DriverPdev& pdev, const Variable& variable) {
  return pdev.PrinterType() == kPromptsByName &&
         !TextOf(variable.Definition.PrinterName).starts_with(kKeyboardPrefix);
}

std::string_view Prompt(TemplateCall& call, const Variable& variable) {
  if (IsNeverPrompted(call.Pdev, variable)) return {};
  const std::string_view prompt = TextOf(variable.Definition.Prompt);
  const bool prefixed =
      call.Pdev.PrinterType() == kPromptsByName && prompt.starts_with(kKeyboardPrefix);
  return prompt.substr(prefixed ? kKeyboardPrefix.size() : 0);
}

int32_t Kind(TemplateCall& call, const Variable& variable) {
  const VariableDefinition& definition = variable.Definition;
  const bool silent = definition.Kind == kPromptVariable && TextOf(definition.Prompt).empty() &&
                      IsNeverPrompted(call.Pdev, variable);
  return silent ? int32_t{kInputVariable} : definition.Kind;
}

std::string ReferenceTo(int32_t number) {
  return std::string(kVariableRefMarker).append("003").append(FormatDecimalPadded(number, 3));
}

// Returns the variable's default value. In an exported recall it is a reference, which the label
// program fills in and escapes.
std::string DefaultValue(TemplateCall& call, const Variable& variable) {
  DriverPdev& pdev = call;
  if (call.Slot != "RecallVariable"_slot || !pdev.LabelProgramJob ||
      pdev.LabelProgramMode == kExportToNamedForm)
    return variable.Values[kCurrentValue];
  std::string reference = ReferenceTo(variable.Definition.Number);
  const int32_t escaping = pdev.Param("EscapingType"_param);
  if (Escaping{escaping} == Escaping::UnicodeFields)
    reference = AppendLengthPrefixedParam(reference, "UT8");
  else if (escaping != 0)
    reference = AppendLengthPrefixedParam(reference, "ESC", escaping);
  return WrapPageData(pdev, reference);
}

// One family numbers its variables by kind, so that an index does not lead back to the list.
template <VariableValue kValue>
std::string_view Affix(TemplateCall& call, const Variable& indexed) {
  constexpr int32_t kNumbersByKind = 203;
  const Variable* variable = &indexed;
  if (call.Pdev.Family() == kNumbersByKind)
    variable =
        VariableAt(call.Pdev, FindVariableIndex(call.Pdev, GetCurrentVariableId(call), false));
  return variable ? std::string_view(variable->Values[kValue]) : "";
}

std::string Concatenation(TemplateCall& call, const Variable& variable) {
  const std::string_view text = Affix<kConcatValue>(call, variable);
  return text.empty() ? "" : ExpandVariableRefs(call.Pdev, text);
}

std::string PadCharacter(TemplateCall&, const Variable& variable) {
  const auto pad = static_cast<char>(variable.Definition.PadChar);
  return std::string(pad ? 1 : 0, pad);
}

template <VariableValue kText, auto kNumber>
TemplateValue Bound(TemplateCall& call, const Variable& variable) {
  if (!variable.Values[kText].empty()) return variable.Values[kText];
  return Field<kNumber>(call, variable);
}

int32_t IndexInKind(TemplateCall& call, const Variable& variable) {
  return FindVariableIndex(call.Pdev, variable.Definition.Number, true);
}

std::string_view Justification(TemplateCall&, const Variable& variable) {
  constexpr std::string_view kLetters = "LRC";
  if (!variable.Definition.PadChar) return "N";
  const size_t index = variable.Definition.Justification;
  return index < kLetters.size() ? kLetters.substr(index, 1) : "";
}

std::string ZplFieldNumber(DriverPdev& pdev, int32_t number) {
  constexpr int32_t kFirstField = 11;
  if (pdev.LabelProgramMode == kExportToNamedForm) return number < 1 ? "" : ReferenceTo(number);
  return (UsesSubstituteControls(pdev) ? "\036FN" : "^FN") +
         FormatDecimalPadded(FindVariableIndex(pdev, number, false) + kFirstField);
}

std::string CurrentZplFieldNumber(TemplateCall& call, std::string given) {
  if (!given.empty() && call.Pdev.LabelProgramMode != kExportToNamedForm) return given;
  return ZplFieldNumber(call, GetCurrentVariableId(call));
}

constexpr FunctionBinding kBindings[] = {
    Bind<Exporting>("Exporting"),
    Bind<ExportingToForm>("ExportingToForm"),
    Bind<ExportingAs<kExportToSap>>("ExportingToSAP"),
    Bind<ExportingAs<kExportGeneral>>("ExportingGeneral"),
    Bind<FormName>("FormName"),
    Bind<ExportVariant>("ExportVariant"),
    Bind<VariantName>("VariantName"),
    Bind<CurrentVariableIndex>("VarID"),
    Bind<PrinterVariableIndex>("VarIdParam"),
    Bind<ListIndex>("VarIndex"),
    Bind<VariableCount>("VarCount"),
    Bind<Accessor<Name>>("VarName"),
    Bind<Accessor<Name>>("VarData"),
    Bind<Accessor<Field<&VariableDefinition::Size>>>("VarLen"),
    Bind<Accessor<LengthInBarcode>>("VarLenSato"),
    Bind<Accessor<Prompt>>("VarPrompt"),
    Bind<Accessor<DefaultValue>>("VarDefault"),
    Bind<Accessor<Affix<kPrefixValue>>>("VarPrefix"),
    Bind<Accessor<Affix<kSuffixValue>>>("VarSuffix"),
    Bind<Accessor<PadCharacter>>("VarPadChar"),
    Bind<Accessor<Concatenation>>("VarConcat"),
    Bind<Accessor<Kind>>("VarType"),
    Bind<Accessor<Field<&VariableDefinition::Flags>>>("VarFlags"),
    Bind<Accessor<Field<&VariableDefinition::Format>>>("VarFormat"),
    Bind<Accessor<Bound<kMinimumValue, &VariableDefinition::Minimum>>>("VarMin"),
    Bind<Accessor<Bound<kMaximumValue, &VariableDefinition::Maximum>>>("VarMax"),
    Bind<Accessor<IndexInKind>>("VarEPLNdx"),
    Bind<Accessor<Field<&VariableDefinition::EplJustification>>>("VarEPLJust"),
    Bind<Accessor<Justification>>("VarJust"),
    Bind<CurrentZplFieldNumber>("ZebraFN"),
    Bind<ZplFieldNumber>("ZebraRfFN"),
};

}  // namespace

std::span<const FunctionBinding> VariableFunctions() {
  return kBindings;
}

}  // namespace thermdrv
