// The small forms that commands are made of: numbers, names, references and downloads.
#pragma once

#include <QStringList>

namespace orv {

class TQLBinStream;

// The value rounded to `decimals`, halves away from zero, without trailing zeros. NaN and infinity
// give "0".
QString printFloat2(float value, int decimals = 2);
// A number as the user typed it, with a decimal point in place of a comma.
QString WithDecimalPoint(QString text);

// "[name]", which shows a field or calls a function without arguments.
QString Bracketed(const QString& name);
// "[name:a,b]", which calls a function with arguments.
QString FunctionCall(const QString& name, const QStringList& arguments);
// The beginning of a command that defines a field: "T:name;", or "T" alone without a name.
QString FieldCommand(char letter, const QString& name);
// Makes a literal text safe to stand in front of a field's "[name]": a bracket that the text leaves
// open would take the field in.
QString BeforeField(QString literal);
// Keeps a value that the label's designer did not write from calling the functions that query a
// database or write into the printer. Records may call the others on purpose.
QString Disarmed(QString value);

// Functions of the printer's clock, by the number of their TzelDatetimeToken. The letter case
// matters.
inline constexpr const char* kClockFunctions[] = {
    "",        "DATE",    "DAY",      "DAY02",   "DOFY",  "ISODATE", "ISOORDINAL", "WDAY",
    "wday",    "wday2",   "wday3",    "ISOWDAY", "WEEK",  "WEEK02",  "mon",        "month",
    "MONTH",   "MONTH02", "YY",       "YYYY",    "H12",   "H24",     "H012",       "H024",
    "ISOTIME", "MIN",     "SEC",      "TIME",    "XM",    "JYEAR",   "JDAY",       "JDAY02",
    "jmonth",  "JMONTH",  "JMONTH02", "JDOFY",   "JWDAY", "SYEAR"};
// Whether "[name]" calls a function of the printer, and shows no field of that name.
bool IsFunction(const QString& name);

// The name of at most eight digits under which the printer stores a font or a picture.
QString GenerateHashValue(const QString& name);
// The stored name of the part of the picture `name` that goes to the colour head.
QString GetColorPictureName(const QString& name);

// Names auxiliary fields after their owner: "name$A" to "name$Z", then "name$a" and on.
class TSuffix {
 public:
  QString Name(const QString& owner) const { return owner + u'$' + QChar(FLetter); }
  // Gives Name(owner) and advances to the next suffix.
  QString Take(const QString& owner);
  void Advance() { FLetter = FLetter == u'Z' ? u'a' : FLetter + 1; }

 private:
  char16_t FLetter = u'A';
};

// Writes the command line, then the file between ESC "." and ESC ".".
void WriteDownload(TQLBinStream& stream, const QString& command, const QByteArray& file);
void WriteRawText(TQLBinStream& stream, const QString& text);

}  // namespace orv
