#include "packages/framework/translation/language.h"

#include <libintl.h>

#include <QApplication>
#include <QDir>
#include <QLibraryInfo>
#include <QPointer>
#include <QTranslator>
#include <QWidget>
#include <clocale>

#include "base/installed_folder.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr const char* kDomain = "orv";

QString currentLanguage;

std::filesystem::path CatalogueFolder() {
  return base::InstalledFolder() / "Locale";
}

QString NearestAvailable(const QString& code) {
  const QStringList available = AvailableLanguages();
  if (available.contains(code)) return code;
  const QString language = code.section(u'_', 0, 0) + u'_';
  for (const QString& other : available)
    if (other.startsWith(language)) return other;
  return u"en_US"_s;
}

void SwitchGettext(const QString& code) {
  // gettext ignores LANGUAGE under the locale "C", and a fresh system has no other than this.
  std::setlocale(LC_MESSAGES, "C.UTF-8");
  qputenv("LANGUAGE", code.toUtf8());
  bindtextdomain(kDomain, CatalogueFolder().c_str());
  bind_textdomain_codeset(kDomain, "UTF-8");
  bind_textdomain_codeset("libc", "UTF-8");  // the system's error messages
  textdomain(kDomain);  // also drops the translations that gettext has cached
}

void SwitchQt(const QString& code) {
  static QPointer<QTranslator> translator;
  delete translator;
  translator = new QTranslator(QCoreApplication::instance());
  if (translator->load(u"qtbase_"_s + code, QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
    QCoreApplication::installTranslator(translator);
}

// A fresh system has no locale but "C", which writes numbers as English does.
void SwitchFormats(const QString& code) {
  if (QLocale::system().language() != QLocale::C) return;
  const QLocale locale(code);
  QLocale::setDefault(locale.language() == QLocale::English ? QLocale::system() : locale);
  for (QWidget* const window : QApplication::topLevelWidgets()) window->unsetLocale();
}

}  // namespace

QStringList AvailableLanguages() {
  return QDir(CatalogueFolder()).entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name);
}

void UseLanguage(const QString& code) {
  currentLanguage = NearestAvailable(code);
  SwitchGettext(currentLanguage);
  SwitchQt(currentLanguage);
  SwitchFormats(currentLanguage);
  Retranslate();
}

QString GetCurrentLanguage() {
  return currentLanguage;
}

}  // namespace orv
