#include <algorithm>

#include "base/ascii.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/barcodes/linear_symbol.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/symbologies/code128_dialects.h"
#include "driver/render/symbologies/type_groups.h"
#include "driver/render/variables/clock_expression.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

constexpr int32_t kClocksInData = 223;

void TakeExpression(LinearSymbol& symbol, Variable& variable) {
  DriverPdev& pdev = symbol.Pdev;
  std::string& data = symbol.Data;
  switch (pdev.Family()) {
    case 203:
    case 226:
      data = ExpandConcatenation(pdev, variable);
      break;
    case 209:
      data = variable.Name();
      break;
    case kClocksInData:
      pdev.CurrentBarcodeType = symbol.Type;
      if (pdev.LabelProgramJob) {
        data = ExpandConcatenation(pdev, variable);
        break;
      }
      if (IsPlainCode128(symbol.Type))
        data = EncodeCode128Data(data, kSwitchesDialect, symbol.Type);
      data = variable.Values[kCurrentValue] = ExpandVariableRefs(pdev, data);
      break;
    default:
      return;
  }
  symbol.IsExpression = true;
}

// Returns the number of characters that a type requires, check digit included, or 0 when any number
// is allowed.
size_t RequiredLength(int type) {
  if (IsEan13(type)) return 13;
  if (IsEan8(type)) return 8;
  return type == "UPC_A"_barcode ? 12 : type == "UPC_E"_barcode ? 7 : 0;
}

bool TakesOnlyDigits(int type) {
  return RequiredLength(WithoutAddOn(type)) != 0 || IsPostnet(type) ||
         IsOneOf(type, "I2OF5"_barcode, "CBLOCK_F"_barcode, "PHARMACODE"_barcode, "ITF14"_barcode,
                 "ITF16"_barcode, "BOOKLAND_5"_barcode, "BOOKLAND_2"_barcode, "UPCCASE"_barcode,
                 "SSCC18"_barcode);
}

std::string WithoutLast(std::string data) {
  if (!data.empty()) data.pop_back();
  return data;
}

// Writes the data in a Code 128 dialect. The check digit of the pharmacy code is left out, because
// the printer adds it.
std::string InDialect(const LinearSymbol& symbol, int32_t dialect) {
  const std::string text = EncodeCode128Data(symbol.Data, dialect, symbol.Type);
  return symbol.Type == "C128PHARMACY"_barcode ? WithoutLast(text) : text;
}

// Asks the label program to write the variable's value in the dialect.
std::string ReferenceInDialect(const LinearSymbol& symbol, int32_t dialect) {
  return AppendLengthPrefixedParam(symbol.Data, "C12", dialect);
}

std::string FramedData(const LinearSymbol& symbol) {
  const int type = symbol.Type;
  if (type == "UPC_A"_barcode) return '0' + symbol.Data;
  if (IsPostnet(type) || (type == "UPC_E"_barcode && !symbol.IsVariableBound()))
    return WithoutLast(symbol.Data);
  if (IsOneOf(type, "CODE39"_barcode, "EXTCODE39"_barcode)) return '*' + symbol.Data + '*';
  if (!IsPlainCode128(type)) return symbol.Data;
  return symbol.UsesVariable() ? ReferenceInDialect(symbol, kSwitchesDialect)
                               : EncodeCode128Data(symbol.Data, kSwitchesDialect, type);
}

bool HoldsPlaceholder(std::string_view text) {
  constexpr std::string_view kPrefix = "\\1B##";
  for (size_t at = 0; (at = text.find(kPrefix, at)) != std::string_view::npos; ++at)
    if (StartsWithDigits(text.substr(at + kPrefix.size()), kVariableNumberDigits)) return true;
  return false;
}

}  // namespace

void TakeVariableData(LinearSymbol& symbol) {
  DriverPdev& pdev = symbol.Pdev;
  Variable* variable = ElementVariable(pdev);
  if (!variable) return;
  const bool consistsOfOthers = variable->Definition.Kind == kConcatVariable;
  const bool hasAffix =
      !variable->Values[kPrefixValue].empty() || !variable->Values[kSuffixValue].empty();
  if (!consistsOfOthers && (!hasAffix || symbol.IsReference(symbol.Data))) return;
  if (pdev.Family() != kClocksInData || pdev.LabelProgramJob)
    symbol.Data = variable->Values[kCurrentValue];
  if (consistsOfOthers) TakeExpression(symbol, *variable);
}

bool HasValidData(const LinearSymbol& symbol) {
  constexpr int32_t kChecksLengthItself = 700;
  if (symbol.IsVariableBound()) return true;
  const size_t length = RequiredLength(symbol.Type);
  if (length != 0 && symbol.Data.size() != length &&
      symbol.Pdev.PrinterType() != kChecksLengthItself)
    return false;
  return !TakesOnlyDigits(symbol.Type) || std::ranges::all_of(symbol.Data, base::IsDigit);
}

std::string ConvertLinearData(const LinearSymbol& symbol) {
  DriverPdev& pdev = symbol.Pdev;
  if (TakesFramedData(pdev)) return FramedData(symbol);
  if (!symbol.NeedsDialect()) return symbol.Data;

  const int32_t dialect = pdev.Param("BarEnabled"_param);
  if (symbol.UsesVariable() && symbol.IsReference(symbol.Data))
    return ReferenceInDialect(symbol, dialect);
  // The printer cannot increment a number that is interrupted by switches between the code sets.
  if (dialect == kUnicodeFieldsDialect && pdev.CountNum != 0)
    return InDialect(symbol, kPlainDialect);
  if (dialect == kValuePairsDialect && !symbol.UsesVariable())
    if (std::string text = InDialect(symbol, kPlaceholderDialect); HoldsPlaceholder(text))
      return text;
  return InDialect(symbol, dialect);
}

}  // namespace thermdrv
