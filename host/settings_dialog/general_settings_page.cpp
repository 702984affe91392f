#include "host/settings_dialog/general_settings_page.h"

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/settings_dialog/language_list.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/translation/language.h"

namespace orv {
namespace {

using T = THostSettings;

template <typename Value>
TBinder<T>::TAccess AppSetting(Value TzelAppUserSettings::*member) {
  return {[member](const T& settings) { return settings.AppUserSettings.*member; },
          [member](T& settings, Value value) { settings.AppUserSettings.*member = value; }};
}

// Returns the index of the style in the list. The stored numbers begin with 1.
int StyleIndex(const T& settings) {
  return static_cast<int>(settings.AppUserSettings.AppStyle) - 1;
}

void SetStyleIndex(T& settings, int index) {
  settings.AppUserSettings.AppStyle = static_cast<TzelAppStyle>(index + 1);
  SetAppStyle(settings.AppUserSettings.AppStyle);
}

}  // namespace

TGeneralSettingsPage::TGeneralSettingsPage(THostSettings& settings, bool designerExists)
    : FSettings(settings) {
  auto* const column = new QVBoxLayout(this);
  AddLook(*column);
  AddPictures(*column);
  AddSwitches(*column, designerExists);
  column->addStretch();
  FBinder.Load(settings);
}

void TGeneralSettingsPage::AddLook(QBoxLayout& column) {
  FBinder.Add(
      AddFormGroup(column),
      {{N_("Application style"),
        controls::Choice({N_("Silver"), N_("Luna"), N_("Black")}),
        {StyleIndex, SetStyleIndex}},
       {N_("Language"), LanguageList, &T::Language, {.Field = &FLanguage, .OnEdit = [this] {
                                                       UseLanguage(FLanguage->Value<QString>());
                                                     }}}});
}

void TGeneralSettingsPage::AddPictures(QBoxLayout& column) {
  FBinder.Add(
      AddFormGroup(column, N_("Pictures")),
      {{N_("Default folder"), controls::BrowsedText(ChooseFolder),
        AppSetting(&TzelAppUserSettings::PicturePath)},
       {N_("Default extension"), controls::Text(), AppSetting(&TzelAppUserSettings::PictureExt)}});
}

void TGeneralSettingsPage::AddSwitches(QBoxLayout& column, bool designerExists) {
  FBinder.Add(
      AddFormGroup(column),
      {// {// Stored last, because it writes the file that contains the other settings.
       {N_("Display Label Creator Wizard"),
        controls::Check(),
        {&T::LabelCreatorWizard, &T::SetLabelCreatorWizard},
        {.AppliesTo = [designerExists](const T&) { return designerExists; }, .StoreOrder = 1}},
       {N_("Show hints"), controls::Check(), &T::ShowShapeHint},
       {N_("Expert mode"),
        controls::Check(),
        &T::ExpertMode,
        {.Hint = N_("Enables or disables expert mode")}},
       {N_("Generate .bak file"),
        controls::Check(),
        &T::BakFile,
        {.Hint = N_("Create a backup file when saving the label")}},
       {N_("Include layout name for picture name calculation"),
        controls::Check(),
        AppSetting(&TzelAppUserSettings::LayoutNameInPictureChecksum),
        {.Hint = N_("Changes the unicity of the generated picture names. Bound to the layout and "
                    "picture content or only to the picture content")}},
       {N_("Check for existing fonts or images"),
        controls::Check(),
        {[](const T& settings) { return !settings.AppUserSettings.DontCheckForExistingData; },
         [](T& settings, bool value) {
           settings.AppUserSettings.DontCheckForExistingData = !value;
         }},
        {.Hint = N_("Do not resend font or picture if it can be found locally on the device")}}});
}

bool TGeneralSettingsPage::Store() {
  // The language in the list applies, even if the user tried another one in a dialog that was then
  // cancelled.
  const QString language = FLanguage->Value<QString>();
  if (!language.isEmpty() && language != GetCurrentLanguage()) UseLanguage(language);
  FBinder.Store(FSettings);
  return FLanguage->IsTouched();
}

}  // namespace orv
