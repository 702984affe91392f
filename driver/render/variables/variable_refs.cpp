#include "driver/render/variables/variable_refs.h"

#include <algorithm>
#include <vector>

#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/driver_pdev.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/variables/clock_expression.h"

namespace thermdrv {
namespace {

constexpr std::string_view kLineEnd = "\r\n";
constexpr char kFnc1 = static_cast<char>(kFnc1Marker);

// A piece of text: either literal, or a reference to an existing variable.
struct Piece {
  std::string_view Literal;
  const Variable* Target = nullptr;
  int32_t Number = 0;  // the variable's number in the printer

  int16_t Kind() const { return Target->Definition.Kind; }
  bool IsInput() const { return Kind() == kInputVariable || Kind() == kPromptVariable; }
};
using Pieces = std::vector<Piece>;

Pieces SplitAtReferences(const DriverPdev& pdev, std::string_view text) {
  constexpr size_t kLength = kVariableRefPrefix.size() + kVariableNumberDigits;
  Pieces pieces;
  while (!text.empty()) {
    const size_t at = text.find(kVariableRefPrefix);
    if (at != 0) pieces.push_back({text.substr(0, at)});
    if (at == std::string_view::npos || text.size() - at < kLength) break;
    // These families have no more than 99 variables.
    const int32_t number = ParseDecimal(text.substr(at + kLength - 2, 2));
    if (const int32_t index = FindVariableIndex(pdev, number, false); index >= 0)
      pieces.push_back({{}, &pdev.Variables[index], FindVariableIndex(pdev, number, true)});
    text.remove_prefix(at + kLength);
  }
  return pieces;
}

void AppendItem(std::string& list, char separator, std::string_view item) {
  if (item.empty()) return;
  if (!list.empty()) list += separator;
  list += item;
}

std::string Quoted(std::string_view text) {
  return std::string(1, '"').append(text) + '"';
}

// Replaces FNC1 markers by the printer's spelling, and doubles '#' if requested. Stops after the
// byte that reaches the limit.
std::string Spelled(std::string_view data, std::string_view fnc1, bool doublesHash,
                    size_t limit = SIZE_MAX) {
  std::string out;
  for (size_t i = 0; i < data.size() && out.size() < limit; ++i) {
    if (data[i] == kFnc1)
      out += fnc1;
    else
      out.append(doublesHash && data[i] == '#' ? 2 : 1, data[i]);
  }
  return out;
}

std::string Reference203(const Piece& piece) {
  constexpr int16_t kDate = 6, kTime = 7;
  if (piece.IsInput()) return 'V' + FormatDecimalPadded(piece.Number, 2).substr(0, 2);
  if (piece.Kind() == kCounterVariable) return {'C', std::to_string(piece.Number)[0]};
  if (piece.Kind() != kClockVariable) return {};
  const int16_t format = piece.Target->Definition.Format;
  return format == kDate ? "TD" : format == kTime ? "TT" : "T";
}

std::string BuildVarRefs203(const Pieces& pieces) {
  std::string out;
  for (const Piece& piece : pieces)
    out += piece.Target ? Reference203(piece) : Quoted(piece.Literal);
  return out;
}

std::string BuildVarRefs209(const Pieces& pieces) {
  std::string out;
  for (const Piece& piece : pieces)
    AppendItem(out, '+',
               piece.Target ? std::string(piece.Target->Name())
                            : Quoted(Spelled(piece.Literal, "<FNC1>", true)));
  return out;
}

std::string Definition226(const Piece& piece, int32_t column, int32_t length) {
  constexpr int16_t kCountsWithZeros = 0x80;
  const std::string field = FormatDecimalPadded(piece.Number, 3) + ',' + std::to_string(column) +
                            ',' + std::to_string(length);
  if (piece.IsInput()) return "KBD " + field + ",N,,1";
  if (piece.Kind() == kClockVariable) return "TIF " + field + ",N, ,1,0";
  return "NUF " + field + (piece.Target->Definition.Flags & kCountsWithZeros ? ",L" : ",N") +
         ",0,1";
}

// Writes a line with placeholders for the variables, followed by the variables' definitions.
std::string BuildVarRefs226(const Pieces& pieces) {
  constexpr int32_t kLongestField = 2000;
  std::string line, definitions;
  int32_t column = 1;
  for (const Piece& piece : pieces) {
    if (!piece.Target) {
      line += piece.Literal;
      column += CountColumns(piece.Literal);
    } else if (piece.IsInput() || piece.Kind() == kCounterVariable ||
               piece.Kind() == kClockVariable) {
      const int32_t length = std::clamp<int32_t>(piece.Target->Definition.Size, 0, kLongestField);
      if (!definitions.empty()) definitions += kLineEnd;
      definitions += Definition226(piece, column, length);
      line.append(length, piece.IsInput() ? ' ' : '9');
      column += length;
    }
  }
  return line.append(kLineEnd) + definitions;
}

std::string Item502(const Piece& piece) {
  if (!piece.Target) return 'F' + Spelled(piece.Literal, "\\<FNC1>", false) + '\v';
  const std::string number = FormatDecimalPadded(piece.Number, 3) + '\v';
  if (piece.IsInput()) return "VIIN" + number;
  if (piece.Kind() == kCounterVariable) return "VCCNT" + number;
  return piece.Kind() == kClockVariable ? "VDDT" + number : std::string();
}

std::string BuildVarRefs502(const Pieces& pieces) {
  std::string out;
  for (const Piece& piece : pieces) AppendItem(out, '&', Item502(piece));
  return out;
}

// True for families whose variables can join others.
bool NestsVariables(int32_t family) {
  return family == 502 || family == 223;
}

std::string BuildVarRefs223(const DriverPdev& pdev, std::string_view text) {
  return BuildClockExpression(
      text, {.Escaped = !pdev.LabelProgramJob, .InBarcode = pdev.CurrentBarcodeType != 0},
      [&](int32_t number) {
        const int32_t index = FindVariableIndex(pdev, number, false);
        return index >= 0 ? &pdev.Variables[index] : nullptr;
      });
}

}  // namespace

int32_t FindVariableIndex(const DriverPdev& pdev, int32_t number, bool numbered) {
  const VariableList& variables = pdev.Variables;
  const auto match = std::ranges::find_if(variables, [&](const Variable& variable) {
    return variable.Definition.Number == number &&
           (variable.Definition.Kind != kConcatVariable || NestsVariables(pdev.Family()));
  });
  if (match == variables.end()) return -1;

  const int16_t kind = match->Definition.Kind;
  const bool countsByKind =
      numbered && (pdev.Family() == 203 || pdev.Family() == 221) &&
      (kind == kInputVariable || kind == kCounterVariable || kind == kPromptVariable);
  if (!countsByKind) return variables.IndexOf(*match);
  const auto first = variables.begin() + variables.IndexOf(*variables.Find(number));
  return static_cast<int32_t>(std::count_if(
      variables.begin(), first, [&](const Variable& v) { return v.Definition.Kind == kind; }));
}

std::string ExpandVariableRefs(const DriverPdev& pdev, std::string_view text) {
  text = UpToNul(text);
  switch (pdev.Family()) {
    case 203:
      return BuildVarRefs203(SplitAtReferences(pdev, text));
    case 209:
      return BuildVarRefs209(SplitAtReferences(pdev, text));
    case 223:
      return BuildVarRefs223(pdev, text);
    case 226:
      return BuildVarRefs226(SplitAtReferences(pdev, text));
    case 502:
      return BuildVarRefs502(SplitAtReferences(pdev, text));
    default:
      return {};
  }
}

std::string EncodeFnc1(const DriverPdev& pdev, std::string_view data) {
  constexpr size_t kLongestValue = 5400;
  switch (pdev.Family()) {
    case 203:
      return Spelled(data, "\"F1\"", false, kLongestValue);
    case 209:
      return Spelled(data, "<FNC1>", true, kLongestValue);
    default:
      return std::string(data.substr(0, kLongestValue));
  }
}

int32_t CountColumns(std::string_view text) {
  int32_t columns = 0;
  for (; !text.empty(); ++columns) {
    const bool isCode = text[0] == '^' && StartsWithDigits(text.substr(1), 3);
    text.remove_prefix(isCode ? 4 : 1);
  }
  return columns;
}

}  // namespace thermdrv
