#include "packages/framework/binder/layout_choices.h"

#include <QComboBox>

#include "common/text/translate.h"
#include "packages/framework/look/icons.h"

namespace orv::controls {
namespace {

using namespace Qt::StringLiterals;

// The countries in the order of TzelLayoutCountry. Their letters are those that the printers use,
// and not those of ISO 3166.
constexpr struct {
  const char* Name;
  const char* Flag;
} kCountries[] = {
    {N_("zellyCountryDefault"), ""}, {N_("zellyCountryBE"), "be"}, {N_("zellyCountryBF"), "be"},
    {N_("zellyCountryBG"), "bg"},    {N_("zellyCountryCZ"), "cz"}, {N_("zellyCountryDK"), "dk"},
    {N_("zellyCountryFR"), "fr"},    {N_("zellyCountryGK"), "gr"}, {N_("zellyCountryGR"), "de"},
    {N_("zellyCountryHR"), "hr"},    {N_("zellyCountryHU"), "hu"}, {N_("zellyCountryIR"), "ir"},
    {N_("zellyCountryIT"), "it"},    {N_("zellyCountryLA"), ""},   {N_("zellyCountryLT"), "lt"},
    {N_("zellyCountryMK"), "mk"},    {N_("zellyCountryMX"), "mx"}, {N_("zellyCountryNL"), "nl"},
    {N_("zellyCountryNO"), "no"},    {N_("zellyCountryPL"), "pl"}, {N_("zellyCountryPT"), "pt"},
    {N_("zellyCountryRU"), "ru"},    {N_("zellyCountrySA"), "za"}, {N_("zellyCountrySE"), "se"},
    {N_("zellyCountrySF"), "ch"},    {N_("zellyCountrySG"), "ch"}, {N_("zellyCountrySP"), "es"},
    {N_("zellyCountrySR"), "rs"},    {N_("zellyCountrySU"), "fi"}, {N_("zellyCountryTH"), "th"},
    {N_("zellyCountryTR"), "tr"},    {N_("zellyCountryUK"), "gb"}, {N_("zellyCountryUS"), "us"},
    {N_("zellyCountryZH"), "cn"}};

TControlMaker ChoiceWithIcons(std::vector<const char*> names, QIcon (*iconOf)(int index)) {
  return [choice = Choice(std::move(names)), iconOf](const std::function<void()>& edited) {
    const TFieldControl control = choice(edited);
    auto* const box = static_cast<QComboBox*>(control.Widget);
    for (int i = 0; i < box->count(); ++i) box->setItemIcon(i, iconOf(i));
    return control;
  };
}

}  // namespace

TControlMaker MeasuringUnit() {
  return Choice({N_("zelmuMM"), N_("zelmuINCH")});
}

TControlMaker Orientation() {
  return ChoiceWithIcons({N_("zelLayPortrait"), N_("zelLayLandscape")}, [](int index) {
    return QIcon(index == 0 ? u":/editor/guides/orient_portrait.svg"_s
                            : u":/editor/guides/orient_landscape.svg"_s);
  });
}

TControlMaker Country() {
  std::vector<const char*> names;
  for (const auto& country : kCountries) names.push_back(country.Name);
  return ChoiceWithIcons(names, [](int index) {
    const QIcon flag = FlagIcon(QString::fromLatin1(kCountries[index].Flag));
    return flag.isNull() ? Icon("globe") : flag;
  });
}

}  // namespace orv::controls
