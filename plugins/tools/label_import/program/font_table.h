// The fonts that a program's numbers stand for: the printers' own, those of the settings, and those
// that the program defines.
#pragma once

#include <QHash>

namespace orv {

class TCommandLine;
class TMessageLog;
class TStringListEx;
class TzelIniFile;

class TFontTable {
 public:
  // The settings add numbers, but change none of the printers'.
  explicit TFontTable(const TzelIniFile& settings);

  // "F number;name". The name may be that of one of the program's font files.
  void Define(TCommandLine& line, const TStringListEx& printerFontFiles);

  // A font that this computer cannot draw gives way to the default, with a warning.
  QString NameOf(const QString& number, TMessageLog& log) const;
  static bool IsBold(const QString& number) { return number == u"5"; }

 private:
  QHash<QString, QString> FFontList;
};

}  // namespace orv
