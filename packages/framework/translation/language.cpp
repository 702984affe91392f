#include "packages/framework/translation/language.h"

#include <QApplication>
#include <QDir>
#include <QLibraryInfo>
#include <QPointer>
#include <QTranslator>
#include <QWidget>

#include "base/installed_folder.h"
#include "common/text/translations.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString currentLanguage;

QString NearestAvailable(const QString& code) {
  const QStringList available = AvailableLanguages();
  if (available.contains(code)) return code;
  const QString language = code.section(u'_', 0, 0) + u'_';
  for (const QString& other : available)
    if (other.startsWith(language)) return other;
  return u"en_US"_s;
}

void SwitchQt(const QString& code) {
  static QPointer<QTranslator> translator;
  delete translator;
  translator = new QTranslator(QCoreApplication::instance());
  if (translator->load(u"qtbase_"_s + code, QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
    QCoreApplication::installTranslator(translator);
}

// Formats numbers and dates according to the program's language, if the system has no locale except
// "C".
void SwitchFormats(const QString& code) {
  if (QLocale::system().language() != QLocale::C) return;
  const QLocale locale(code);
  QLocale::setDefault(locale.language() == QLocale::English ? QLocale::system() : locale);
  for (QWidget* const window : QApplication::topLevelWidgets()) window->unsetLocale();
}

}  // namespace

QStringList AvailableLanguages() {
  return QDir(base::InstalledFolder() / "Locale")
      .entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name);
}

void UseLanguage(const QString& code) {
  currentLanguage = NearestAvailable(code);
  qputenv("LANGUAGE", currentLanguage.toUtf8());
  OpenTranslations();
  SwitchQt(currentLanguage);
  SwitchFormats(currentLanguage);
  Retranslate();
}

QString GetCurrentLanguage() {
  return currentLanguage;
}

}  // namespace orv
