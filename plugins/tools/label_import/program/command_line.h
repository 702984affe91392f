// Reads the fields of a command one after the other, and the numbers in them:
//
//   T:name;10,20,0,3,5,b;text
#pragma once

#include <QStringList>

namespace orv {

// The separator that ended the last field.
enum class TzelLineParserStatus {
  lpsBeginOfLine,
  lpsComma,
  lpsColumn,
  lpsSemiColumn,
  lpsSquareBracketOpened,
  lpsSquareBracketClosed,
  lpsEndOfLine
};

// Splits a line into fields. All functions that read return an empty text once the end is reached.
class TTokenizer {
 public:
  TTokenizer(const QString& text, qsizetype start) : FText(text), FPosition(start) {}

  const QString& Text() const { return FText; }
  qsizetype Position() const { return FPosition; }
  TzelLineParserStatus Status() const { return FStatus; }

  // Reads the text up to the next ",", ";", "[" or "]".
  QString NextField() { return ReadUpTo(u",;[]"); }
  // Reads the text up to the next ":", "," or "]".
  QString UpToColon() { return ReadUpTo(u":,]"); }
  // Reads an argument of a function, which ends at a comma or "]". It may contain the other
  // separators.
  QString NextArgument() { return ReadUpTo(u",]"); }
  QString RestOfLine() { return ReadUpTo({}); }
  // Reads the fields up to the next ";", without blanks around them. Empty when the last field has
  // ended with ";" already.
  QStringList FieldsUpToSemicolon();

 private:
  QString ReadUpTo(QStringView separators);

  QString FText;
  qsizetype FPosition;
  TzelLineParserStatus FStatus = TzelLineParserStatus::lpsBeginOfLine;
};

// A command's line, read from behind the command's letter.
class TCommandLine : public TTokenizer {
 public:
  TCommandLine(const QString& text, bool isInInches) : TTokenizer(text, 1), FInInches(isInInches) {}

  // The field's length in millimetres.
  double Length(QStringView field) const;
  double NextLength() { return Length(NextField()); }

 private:
  bool FInInches;
};

// Returns the field as a number, or 0 if it is not a number. Numbers are limited to a range that is
// sufficient for all labels.
double NumberOf(QStringView field);
int IntegerOf(QStringView field, int otherwise);

}  // namespace orv
