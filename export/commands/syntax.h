// The small forms that commands are made of: numbers, names, references and downloads.
#pragma once

#include <QStringList>

namespace orv {

class TQLBinStream;

// Returns the value, rounded to `decimals`, without trailing zeros. Halves are rounded away from
// zero. NaN and infinity become "0".
QString printFloat2(float value, int decimals = 2);
// Replaces the decimal comma in a number that the user has typed by a point.
QString WithDecimalPoint(QString text);

// "[name]", which shows a field or calls a function without arguments.
QString Bracketed(const QString& name);
// "[name:a,b]", which calls a function with arguments.
QString FunctionCall(const QString& name, const QStringList& arguments);
// The beginning of a command that defines a field: "T:name;", or "T" alone without a name.
QString FieldCommand(char letter, const QString& name);
// Escapes a literal text for use before a field's "[name]". Otherwise, an unclosed bracket in the
// text would include the field.
QString BeforeField(QString literal);
// Disables functions that query a database or change the printer's memory. This is for values that
// do not come from the label's designer. Other functions remain, because records may contain them
// on purpose.
QString Disarmed(QString value);

// Functions of the printer's clock, by the number of their TzelDatetimeToken. The letter case
// matters.
inline constexpr const char* kClockFunctions[] = {
    "",        "DATE",    "DAY",      "DAY02",   "DOFY",  "ISODATE", "ISOORDINAL", "WDAY",
    "wday",    "wday2",   "wday3",    "ISOWDAY", "WEEK",  "WEEK02",  "mon",        "month",
    "MONTH",   "MONTH02", "YY",       "YYYY",    "H12",   "H24",     "H012",       "H024",
    "ISOTIME", "MIN",     "SEC",      "TIME",    "XM",    "JYEAR",   "JDAY",       "JDAY02",
    "jmonth",  "JMONTH",  "JMONTH02", "JDOFY",   "JWDAY", "SYEAR"};
// Returns whether "[name]" calls a function of the printer instead of referring to a field.
bool IsFunction(const QString& name);

// The name of at most eight digits under which the printer stores a font or a picture.
QString GenerateHashValue(const QString& name);
// Returns the name under which the colour part of the picture `name` is stored.
QString GetColorPictureName(const QString& name);

// Names auxiliary fields after their owner: "name$A" to "name$Z", then "name$a" and on.
class TSuffix {
 public:
  QString Name(const QString& owner) const { return owner + u'$' + QChar(FLetter); }
  // Returns Name(owner) and advances to the next suffix.
  QString Take(const QString& owner);
  void Advance() { FLetter = FLetter == u'Z' ? u'a' : FLetter + 1; }

 private:
  char16_t FLetter = u'A';
};

// Writes the command line, then the file between ESC "." and ESC ".".
void WriteDownload(TQLBinStream& stream, const QString& command, const QByteArray& file);
void WriteRawText(TQLBinStream& stream, const QString& text);

}  // namespace orv
