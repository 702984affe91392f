// The variables of a label program: counters, dates, times and input fields that the printer itself
// fills in.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace thermdrv {

enum VariableKind : int16_t {
  kInputVariable = 310,
  kCounterVariable = 316,
  kClockVariable = 317,
  kPromptVariable = 318,
  kConcatVariable = 321,  // joins several other variables
};

#pragma pack(push, 1)

// A variable's definition as the label program sends it. Its texts need not end with a NUL.
struct VariableDefinition {
  uint16_t RecordLength;
  int16_t Size;  // characters
  int16_t Kind;  // VariableKind
  int16_t Justification;
  uint8_t PadChar;
  int16_t Number;
  char PrinterName[32];
  char Value[32];
  char Prompt[32];
  char Prefix[32];
  char Suffix[32];
  // If either byte is not 0, elements print the variable's value instead of their own text.
  uint8_t PrintOptions[2];
  int16_t CountStep;
  int16_t CountNum;
  char AltPrinterName[32];
  uint8_t Unused[96];
  int16_t Flags;
  int16_t DateTimeOffset1;
  int16_t DateTimeOffset2;
  int16_t DateTimeOffset3;
  int16_t Format;  // for a clock variable: 6 date, 7 time
  int16_t Minimum;
  int16_t Maximum;
  int16_t EplJustification;
  uint8_t Unused2[42];
};
static_assert(sizeof(VariableDefinition) == 363 && offsetof(VariableDefinition, Flags) == 305 &&
              offsetof(VariableDefinition, AltPrinterName) == 177);

#pragma pack(pop)

// Indexes of a variable's texts.
enum VariableValue : size_t {
  kCurrentValue = 1,  // for a clock variable, its date or time picture
  kPrefixValue,
  kSuffixValue,
  kConcatValue,
  kMinimumValue,
  kMaximumValue,
  kVariableValueCount,
};

struct Variable {
  explicit Variable(const VariableDefinition& definition);

  // The variable's name in the printer: the alternative name if there is one.
  std::string_view Name() const;

  VariableDefinition Definition;
  std::array<std::string, kVariableValueCount> Values;
  int32_t DateTimeSequence = -1;  // -1 until AssignDateTimeSequence sets it
};

// A label program first counts its variables and then defines them.
class VariableList {
 public:
  void Declare() { ++FDeclared; }
  // Adds a variable. Returns false if all declared variables are already defined.
  bool Define(const VariableDefinition& definition);
  void Clear() { *this = {}; }

  // The first variable with this number, or null.
  Variable* Find(int32_t number);
  const Variable* Find(int32_t number) const;

  int Count() const { return static_cast<int>(FItems.size()); }
  int IndexOf(const Variable& variable) const { return static_cast<int>(&variable - &FItems[0]); }
  const Variable& operator[](int index) const { return FItems[index]; }
  auto begin() const { return FItems.begin(); }
  auto end() const { return FItems.end(); }

 private:
  std::vector<Variable> FItems;
  size_t FDeclared = 0;
};

}  // namespace thermdrv
