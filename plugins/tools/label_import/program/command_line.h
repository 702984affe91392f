// Reads the fields of a command one after the other, and the numbers in them:
//
//   T:name;10,20,0,3,5,b;text
#pragma once

#include <QStringList>

namespace orv {

// What ended the last field.
enum class TzelLineParserStatus {
  lpsBeginOfLine,
  lpsComma,
  lpsColumn,
  lpsSemiColumn,
  lpsSquareBracketOpened,
  lpsSquareBracketClosed,
  lpsEndOfLine
};

// All readers give an empty text once the end is reached.
class TTokenizer {
 public:
  TTokenizer(const QString& text, qsizetype start) : FText(text), FPosition(start) {}

  const QString& Text() const { return FText; }
  qsizetype Position() const { return FPosition; }
  TzelLineParserStatus Status() const { return FStatus; }

  // Up to , ; [ or ].
  QString NextField() { return ReadUpTo(u",;[]"); }
  // Up to : , or ].
  QString UpToColon() { return ReadUpTo(u":,]"); }
  // Up to , or ]. Of a function, whose texts may hold the other separators.
  QString NextArgument() { return ReadUpTo(u",]"); }
  QString RestOfLine() { return ReadUpTo({}); }
  // Without blanks around them. None when the last field has ended with ";" already.
  QStringList FieldsUpToSemicolon();

 private:
  QString ReadUpTo(QStringView separators);

  QString FText;
  qsizetype FPosition;
  TzelLineParserStatus FStatus = TzelLineParserStatus::lpsBeginOfLine;
};

// It begins behind the command's letter.
class TCommandLine : public TTokenizer {
 public:
  TCommandLine(const QString& text, bool isInInches) : TTokenizer(text, 1), FInInches(isInInches) {}

  // In millimetres.
  double Length(QStringView field) const;
  double NextLength() { return Length(NextField()); }

 private:
  bool FInInches;
};

// 0 for what is no number. No label needs one beyond some thousands, so larger ones are cut.
double NumberOf(QStringView field);
int IntegerOf(QStringView field, int otherwise);

}  // namespace orv
