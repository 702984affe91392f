#include "plugins/tools/label_import/program/font_table.h"

#include "common/files/ini_file.h"
#include "common/font_manager.h"
#include "common/lists/string_list_ex.h"
#include "common/text/translate.h"
#include "plugins/tools/label_import/program/command_line.h"
#include "plugins/tools/label_import/program/message_log.h"

namespace orv {
namespace {

constexpr char kSwiss[] = "Swiss 721";
constexpr char kMonospace[] = "Monospace 821";

constexpr std::pair<int, const char*> kResidentFonts[] = {
    {3, kSwiss},      {5, kSwiss},      {596, kMonospace}, {1000, "AR Heiti Medium GB-Mono"},
    {1010, "Garuda"}, {-1, kMonospace}, {-2, kMonospace},  {-3, kMonospace},
    {-4, kMonospace}, {-5, kMonospace}};

}  // namespace

TFontTable::TFontTable(const TzelIniFile& settings) {
  const QString section = QStringLiteral("FontSubstitution");
  for (const QString& number : settings.ReadSection(section))
    FFontList[number] = settings.ReadString(section, number);
  for (const auto& [number, name] : kResidentFonts)
    FFontList[QString::number(number)] = QString::fromLatin1(name);
}

void TFontTable::Define(TCommandLine& line, const TStringListEx& printerFontFiles) {
  const QString number = line.NextField().trimmed();
  const QString name = line.RestOfLine();
  const bool isFile = printerFontFiles.IndexOfName(name) >= 0;
  FFontList[number] = isFile ? printerFontFiles.Value(name) : name;
}

QString TFontTable::NameOf(const QString& number, TMessageLog& log) const {
  const QString swiss = QString::fromLatin1(kSwiss);
  const QString name = FFontList.value(number);
  if (name.isEmpty() || name.compare(swiss, Qt::CaseInsensitive) == 0) return swiss;
  if (!zelFontManager->FaceOf(name).isEmpty()) return name;
  log.AddWarning(N_("Font %s not found on system, will be replaced by %s"), name, swiss);
  return swiss;
}

}  // namespace orv
