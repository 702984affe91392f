#include "packages/aux/script_merge/vbscript/script_error.h"

#include <map>

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;

// Returns the description of an error. It is not translated, because scripts can read it.
QString DescriptionOf(int number) {
  static const std::map<int, const char*> kTexts{
      {kInvalidArgument, "Invalid procedure call or argument"},
      {kOverflow, "Overflow"},
      {kOutOfMemory, "Out of memory"},
      {kSubscriptOutOfRange, "Subscript out of range"},
      {kDivisionByZero, "Division by zero"},
      {kTypeMismatch, "Type mismatch"},
      {kOutOfStringSpace, "Out of string space"},
      {kOutOfStackSpace, "Out of stack space"},
      {kPermissionDenied, "Permission denied"},
      {kInvalidUseOfNull, "Invalid use of Null"},
      {kObjectRequired, "Object required"},
      {kCannotCreateObject, "Cannot create object"},
      {kNoSuchMember, "Object doesn't support this property or method"},
      {kAutomationError, "Automation error"},
      {kWrongArgumentCount, "Wrong number of arguments"},
      {kNotACollection, "Object not a collection"},
      {kVariableUndefined, "Variable is undefined"},
      {kIllegalAssignment, "Illegal assignment"},
      {kSyntaxError, "Syntax error"},
      {kExpectedOpeningParenthesis, "Expected '('"},
      {kExpectedClosingParenthesis, "Expected ')'"},
      {kExpectedIdentifier, "Expected identifier"},
      {kExpectedEquals, "Expected '='"},
      {kExpectedIf, "Expected 'If'"},
      {kExpectedTo, "Expected 'To'"},
      {kExpectedEnd, "Expected 'End'"},
      {kExpectedFunction, "Expected 'Function'"},
      {kExpectedSub, "Expected 'Sub'"},
      {kExpectedThen, "Expected 'Then'"},
      {kExpectedWend, "Expected 'Wend'"},
      {kExpectedLoop, "Expected 'Loop'"},
      {kExpectedNext, "Expected 'Next'"},
      {kExpectedCase, "Expected 'Case'"},
      {kExpectedSelect, "Expected 'Select'"},
      {kExpectedExpression, "Expected expression"},
      {kExpectedStatement, "Expected statement"},
      {kExpectedEndOfStatement, "Expected end of statement"},
      {kExpectedWith, "Expected 'With'"},
      {kInvalidNumber, "Invalid number"},
      {kInvalidCharacter, "Invalid character"},
      {kUnterminatedString, "Unterminated string constant"},
      {kInvalidExit, "Invalid 'Exit' statement"},
      {kNameRedefined, "Name redefined"},
      {kParenthesesInSubCall, "Cannot use parentheses when calling a Sub"},
      {kExpectedIn, "Expected 'In'"}};
  const auto found = kTexts.find(number);
  return QString::fromLatin1(found == kTexts.end() ? "Unknown runtime error" : found->second);
}

}  // namespace

EScriptError::EScriptError(int number, const QString& description, TPlace place)
    : Ezel(description.isEmpty() ? DescriptionOf(number) : description),
      Number(number),
      Place(place) {}

EScriptTimeout::EScriptTimeout() : Ezel(u"The script has not ended in time"_s) {}

void Fail(TErrorNumber number, const QString& name) {
  throw EScriptError(number,
                     name.isEmpty() ? name : u"%1: '%2'"_s.arg(DescriptionOf(number), name));
}

void FailInSyntax(TErrorNumber number, TPlace place) {
  EScriptError error(number, {}, place);
  error.IsSyntaxError = true;
  throw error;
}

}  // namespace orv::vbs
