#include "host/command_line/arguments.h"

#include <QDir>

namespace orv {

bool IsOption(const QString& argument, const char* name) {
  return argument.mid(1).compare(QLatin1StringView(name), Qt::CaseInsensitive) == 0;
}

bool HasOption(const QStringList& arguments, const char* name) {
  return std::ranges::any_of(arguments, [&](const QString& text) { return IsOption(text, name); });
}

QString OptionValue(const QStringList& arguments, const char* name) {
  for (qsizetype i = 0; i < arguments.size(); ++i)
    if (IsOption(arguments[i], name)) return arguments.value(i + 1);
  return {};
}

QStringList WithAbsolutePaths(QStringList arguments, const QString& folder) {
  constexpr const char* kWithFile[] = {"OPEN", "PRINT", "NEW", "OPENFILE"};
  for (qsizetype i = 0; i + 1 < arguments.size(); ++i) {
    if (std::ranges::none_of(kWithFile, [&](auto name) { return IsOption(arguments[i], name); }))
      continue;
    ++i;
    arguments[i] = QDir(folder).absoluteFilePath(arguments[i]);
  }
  return arguments;
}

}  // namespace orv
