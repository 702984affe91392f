// The names and descriptions of the built-in operations for the user.
#include "common/text/translate.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/operations/operation_registry.h"

namespace orv {
namespace {

using enum TzelOperationType;
using enum TzelParameterKind;

constexpr const char* kMath = N_("Math");
constexpr const char* kString = N_("String");
constexpr const char* kOther = N_("Miscellaneous");
constexpr const char* kModulos = N_("Modulos");
constexpr const char* kConditions = N_("Conditions");
constexpr const char* kFiles = N_("Standalone files");

constexpr const char* kSource = N_("Source");
constexpr const char* kLen = N_("Len");
constexpr const char* kTestValue = N_("Testvalue");
constexpr const char* kRepetition = N_("Repetition");
constexpr const char* kFileName = N_("Filename");

struct TListing {
  TzelOperationType Type;
  const char* Name;
  const char* Category;
  const char* DescriptionKey;
  std::array<const char*, 5> Parameters{};
};

constexpr TListing kListings[] = {
    {optAddition, N_("Addition"), kMath, N_("@AdditionDescription")},
    {optSubtraction, N_("Subtraction"), kMath, N_("@SubtractionDescription")},
    {optDivision, N_("Division"), kMath, N_("@DivisionDescription")},
    {optMultiplication, N_("Multiplication"), kMath, N_("@MultiplicationDescription")},
    {optModulo, N_("Modulo"), kMath, N_("@ModuloDescription")},
    {optRound, N_("Round"), kMath, N_("@RoundDescription"), {"", N_("Rounding position")}},
    {optConcat, N_("Concat"), kString, N_("@ConcatDescription")},
    {optLeft, N_("Left"), kString, N_("@LeftDescription"), {kSource, kLen}},
    {optRight, N_("Right"), kString, N_("@RightDescription"), {kSource, kLen}},
    {optMid, N_("Mid"), kString, N_("@MidDescription"), {kSource, N_("StartPos"), kLen}},
    {optLower, N_("Lowercase"), kString, N_("@LowercaseDescription")},
    {optUpper, N_("Uppercase"), kString, N_("@UppercaseDescription")},
    {optTrim, N_("Trim"), kOther, N_("@TrimDescription")},
    {optTrimLeft, N_("TrimLeft"), kOther, N_("@TrimLeftDescription")},
    {optTrimRight, N_("TrimRight"), kOther, N_("@TrimRightDescription")},
    {optMask,
     N_("Formatting"),
     kOther,
     N_("@FormattingDescription"),
     {"", N_("Replace char"), N_("DigitsBeforeComma"), N_("DigitsAfterComma")}},
    {optModulo10, N_("Modulo10"), kModulos, N_("@Modulo10Description")},
    {optModulo36, N_("Modulo36"), kModulos, N_("@Modulo36Description")},
    {optModulo43, N_("Modulo43"), kModulos, N_("@Modulo43Description")},
    {optIfElse,
     N_("IfElse"),
     kConditions,
     N_("@IfElseDescription"),
     {N_("if"), N_("condition"), N_("to"), N_("then"), N_("else")}},
    {optSplit, N_("Split"), kOther, N_("@SplitDescription"), {kSource, N_("index")}},
    {optLen, kLen, kString, N_("@LenDescription"), {kSource}},
    {optHex, N_("Hex"), kOther, N_("@HexDescription"), {kSource}},
    {optReadTMP,
     N_("ReadTMP"),
     kFiles,
     N_("@ReadTmpDescription"),
     {kTestValue, kRepetition, kFileName}},
    {optWriteTMP, N_("WriteTMP"), kFiles, N_("@WriteTmpDescription"), {kSource}},
    {optReadUSER, N_("ReadUSER"), kFiles, N_("@ReadUserDescription"), {kTestValue, kRepetition}},
    {optWriteUSER, N_("WriteUSER"), kFiles, N_("@WriteUserDescription"), {kSource}},
    {optWriteLOG, N_("WriteLOG"), kFiles, N_("@WriteLogDescription"), {kSource, kFileName}},
};

QList<TParamKindRec> ParameterKinds(TzelOperationType type) {
  switch (type) {
    case optIfElse:
      return {{opkStandard}, {opkLookup, {"=", "<", "<=", ">", ">="}}};
    case optReadTMP:
      return {{opkEdit}, {opkSpinEdit, {"1"}}, {opkEdit}};
    case optReadUSER:
      return {{opkEdit}, {opkSpinEdit, {"1"}}};
    case optWriteLOG:
      return {{opkStandard}, {opkEdit}};
    default:
      return {};
  }
}

}  // namespace

void RegisterBuiltInOperations() {
  for (const TListing& listing : kListings) {
    TzelRegisterOperation::Register({
        .Name = listing.Name,
        .Category = listing.Category,
        .Description = listing.DescriptionKey,
        .OperationClass = &BuiltInOperation(listing.Type),
        .ParamNames = {listing.Parameters.begin(), std::ranges::find(listing.Parameters, nullptr)},
        .UseOnlyOnce = listing.Category == kFiles,
        .ParamTypes = ParameterKinds(listing.Type),
    });
  }
}

}  // namespace orv
