// The errors of a script, with the numbers that the language has for them.
#pragma once

#include <QString>

#include "common/errors.h"
#include "zelbasicxmlmerge_export.h"

namespace orv::vbs {

enum TErrorNumber {
  kInvalidArgument = 5,
  kOverflow = 6,
  kOutOfMemory = 7,
  kSubscriptOutOfRange = 9,
  kDivisionByZero = 11,
  kTypeMismatch = 13,
  kOutOfStringSpace = 14,
  kOutOfStackSpace = 28,
  kPermissionDenied = 70,
  kInvalidUseOfNull = 94,
  kObjectRequired = 424,
  kCannotCreateObject = 429,
  kNoSuchMember = 438,
  kAutomationError = 440,
  kWrongArgumentCount = 450,
  kNotACollection = 451,
  kVariableUndefined = 500,
  kIllegalAssignment = 501,

  kSyntaxError = 1002,
  kExpectedOpeningParenthesis = 1005,
  kExpectedClosingParenthesis = 1006,
  kExpectedIdentifier = 1010,
  kExpectedEquals = 1011,
  kExpectedIf = 1012,
  kExpectedTo = 1013,
  kExpectedEnd = 1014,
  kExpectedFunction = 1015,
  kExpectedSub = 1016,
  kExpectedThen = 1017,
  kExpectedWend = 1018,
  kExpectedLoop = 1019,
  kExpectedNext = 1020,
  kExpectedCase = 1021,
  kExpectedSelect = 1022,
  kExpectedExpression = 1023,
  kExpectedStatement = 1024,
  kExpectedEndOfStatement = 1025,
  kExpectedWith = 1029,
  kInvalidNumber = 1031,
  kInvalidCharacter = 1032,
  kUnterminatedString = 1033,
  kInvalidExit = 1039,
  kNameRedefined = 1041,
  kParenthesesInSubCall = 1044,
  kExpectedIn = 1046,
};

struct TPlace {
  int Line = 0;    // counted from 1; 0 if it is not known yet
  int Column = 0;  // number of characters before the error
};

class ZELBASICXMLMERGE_EXPORT EScriptError : public Ezel {
 public:
  // If `description` is empty, the language's standard text for the number is used.
  explicit EScriptError(int number, const QString& description = {}, TPlace place = {});

  int Number;
  TPlace Place;
  // These three members are only set if a script raises its own error.
  QString Source;
  QString HelpFile;
  int HelpContext = 0;
  bool IsSyntaxError = false;
};

// The script has used up its time. "On Error" does not catch this.
struct ZELBASICXMLMERGE_EXPORT EScriptTimeout : Ezel {
  EScriptTimeout();
};

// Throws the error with this number. `name` is added to its description.
[[noreturn]] void Fail(TErrorNumber number, const QString& name = {});
[[noreturn]] void FailInSyntax(TErrorNumber number, TPlace place);

}  // namespace orv::vbs
