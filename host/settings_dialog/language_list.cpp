#include "host/settings_dialog/language_list.h"

#include <QComboBox>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/language.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

struct TLanguage {
  const char* Code;  // the folder of its catalogue
  const char* Name;  // the second half is in the language itself
  const char* Flag;
};

constexpr TLanguage kLanguages[] = {
    {"ar", N_("Arabic - Arabic"), "sa"},
    {"bg", N_("Bulgarian - Bulgarian"), "bg"},
    {"es_ES", N_("Castilian - Castilian"), "es"},
    {"hr", N_("Croatian - Croatian"), "hr"},
    {"cs_CZ", N_("Czech - Czech"), "cz"},
    {"da", N_("Danish - Danish"), "dk"},
    {"nl_NL", N_("Dutch - Dutch"), "nl"},
    {"en_US", N_("English - English"), "us"},
    {"fi_FI", N_("Finnish - Finnish"), "fi"},
    {"fr_FR", N_("French - French"), "fr"},
    {"de_DE", N_("German - German"), "de"},
    {"el_GR", N_("Greek - Greek"), "gr"},
    {"hu", N_("Hungarian - Hungarian"), "hu"},
    {"it_IT", N_("Italian - Italian"), "it"},
    {"ko_KR", N_("Korean - Korean"), "kr"},
    {"lt", N_("Lithuanian - Lithuanian"), "lt"},
    {"mk", N_("Macedonian - Macedonian"), "mk"},
    {"no", N_("Norwegian - Norwegian"), "no"},
    {"fa", N_("Persian - Persian"), "ir"},
    {"pl_PL", N_("Polish - Polish"), "pl"},
    {"pt_PT", N_("Portuguese - Portuguese"), "pt"},
    {"ro", N_("Romanian - Romanian"), "ro"},
    {"ru_RU", N_("Russian - Russian"), "ru"},
    {"sr", N_("Serbian - Serbian"), "rs"},
    {"zh_CN", N_("Simplified Chinese - Simplified Chinese"), "cn"},
    {"sl", N_("Slovenian - Slovenian"), "si"},
    {"es_MX", N_("Spanish - Spanish"), "mx"},
    {"sv_SE", N_("Swedish - Swedish"), "se"},
    {"th", N_("Thai - Thai"), "th"},
    {"zh_TW", N_("Traditional Chinese - Traditional Chinese"), "tw"},
    {"tr", N_("Turkish - Turkish"), "tr"}};

int IndexOfCode(const QComboBox& box, const QString& code) {
  for (int i = 0; i < box.count(); ++i)
    if (code.contains(box.itemData(i).toString(), Qt::CaseInsensitive)) return i;
  return box.findData(GetCurrentLanguage());
}

}  // namespace

TFieldControl LanguageList(const std::function<void()>& edited) {
  auto* const box = new QComboBox;
  const QStringList available = AvailableLanguages();
  std::vector<const char*> names;
  for (const TLanguage& language : kLanguages) {
    const QString code = QString::fromLatin1(language.Code);
    if (!available.contains(code)) continue;
    box->addItem(FlagIcon(QString::fromLatin1(language.Flag)), QString(), code);
    names.push_back(language.Name);
  }
  KeepTranslated(*box, "items", [box, names] {
    for (int i = 0; i < box->count(); ++i) box->setItemText(i, Tr(names[i]));
  });
  QObject::connect(box, &QComboBox::activated, box, edited);
  return {
      box, [box] { return box->currentData().toString(); },
      [box](const QVariant& code) { box->setCurrentIndex(IndexOfCode(*box, code.toString())); }};
}

}  // namespace orv
