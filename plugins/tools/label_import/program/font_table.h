// The fonts to which the numbers in a program refer: the printers' own fonts, those in the
// settings, and those that the program defines.
#pragma once

#include <QHash>

namespace orv {

class TCommandLine;
class TMessageLog;
class TStringListEx;
class TzelIniFile;

class TFontTable {
 public:
  // The settings can add numbers, but cannot change those of the printers' own fonts.
  explicit TFontTable(const TzelIniFile& settings);

  // Executes the command "F number;name". The name can be that of one of the program's font files.
  void Define(TCommandLine& line, const TStringListEx& printerFontFiles);

  // Returns the name of the font. If the font is not installed on this computer, logs a warning and
  // returns the default font.
  QString NameOf(const QString& number, TMessageLog& log) const;
  static bool IsBold(const QString& number) { return number == u"5"; }

 private:
  QHash<QString, QString> FFontList;
};

}  // namespace orv
