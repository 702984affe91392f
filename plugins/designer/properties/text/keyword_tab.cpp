#include "plugins/designer/properties/text/keyword_tab.h"

#include <QFormLayout>
#include <QRadioButton>
#include <QVBoxLayout>

#include "model/objects/text/text.h"
#include "packages/framework/binder/toggles.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/font_group.h"
#include "plugins/designer/fields/services.h"

namespace orv {

using T = TzelText;

TKeywordTab::TKeywordTab() {
  auto* const column = new QVBoxLayout(this);
  QFormLayout& form = AddFormGroup(*column);
  form.setFieldGrowthPolicy(QFormLayout::FieldsStayAtSizeHint);
  const auto enable = [this] { EnableFields(); };
  FText.Add(form, {{N_("Format keywords automatically"),
                    controls::Check(),
                    {&T::UseKeyWord, &T::SetUseKeyword},
                    {.Hint = N_("Switches the automatic formatting of keywords on or off"),
                     .Field = &FUseKeyWord,
                     .OnEdit = enable}},
                   {"",
                    controls::RadioButtons({N_("Use global settings"), N_("Use own settings")}),
                    {[](const T& text) { return int{!text.GetUseGlobalSettingsForKeyWord()}; },
                     [](T& text, int own) { text.SetUseGlobalSettingsForKeyword(!own); }},
                    {.Field = &FUseOwnSettings, .OnEdit = enable}}});
  const auto choices = FUseOwnSettings->Control().findChildren<QRadioButton*>();
  SetHint(*choices.front(), "", N_("If selected, the global keyword format settings will be used"));
  SetHint(*choices.back(), "", N_("If selected, the own settings will be used"));
  AddOwnSettings(form);
  column->addStretch();
}

void TKeywordTab::AddOwnSettings(QFormLayout& form) {
  using enum TzelTextCase;
  using TLook = TzelTextFormatting;
  const auto cases =
      controls::OneToggle({{int(TzeltcToLower), "format-text-lowercase", N_("Lowercase")},
                           {int(TzeltcToUpper), "format-text-uppercase", N_("Uppercase")}},
                          int(TzeltcNone));
  FFormatting.Add(
      form, {{N_("Style"),
              controls::FontStyles(false),
              {[](const TLook& look) { return TZWDeUtils::FontStyleToInteger(look.Style); },
               [](TLook& look, int bits) { look.Style = TZWDeUtils::IntegerToFontStyle(bits); }}},
             {N_("Case conversion"), cases, &TLook::TextCase},
             {N_("Color"),
              controls::Color(),
              &TLook::Color,
              {.Hint = N_("Change the keyword color."),
               .Field = &FColor,
               .HintTitle = N_("Keyword color")}}});
  FText.Add(
      form,
      {{N_("Languages"),
        controls::CheckList({TzelKeyWordLongLanguages.begin(), TzelKeyWordLongLanguages.end()}),
        {[](const T& text) { return static_cast<qlonglong>(text.KeyWordLanguages().Bits()); },
         [](T& text, qlonglong bits) {
           text.SetKeyWordLanguages(TzelKeyWordLanguages::FromBits(bits));
         }},
        {.Field = &FLanguages}}});
  FLanguages->Control().setMinimumWidth(fontMetrics().averageCharWidth() * 40);
}

bool TKeywordTab::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<T>(object) && services::KeywordPluginExists();
}

void TKeywordTab::Load(TZWDeShapeBase& object) {
  const auto& text = static_cast<const T&>(object);
  TzelTextFormatting formatting = text.KeyWordFormatting();
  if (formatting.Color == clNone) formatting.Color = text.Pen().Color();
  FText.Load(text);
  FFormatting.Load(formatting);
  EnableFields();
}

void TKeywordTab::EnableFields() {
  FUseOwnSettings->SetEnabled(FUseKeyWord->Value<bool>());
  const bool hasOwnSettings = FUseOwnSettings->Value<bool>();
  for (TFormField* const field : FFormatting.Fields()) field->SetEnabled(hasOwnSettings);
  FLanguages->SetEnabled(hasOwnSettings);
}

void TKeywordTab::PenColorChanged(TColor before, TColor now) {
  if (IsOpen() && FColor->Value<TColor>() == before) FColor->Set(now);
}

void TKeywordTab::Store(TZWDeShapeBase& object) {
  auto& text = static_cast<T&>(object);
  FText.Store(text);
  if (!FFormatting.IsTouched()) return;
  TzelTextFormatting formatting;
  FFormatting.StoreAll(formatting);
  if (formatting.Color == text.Pen().Color()) formatting.Color = clNone;
  text.SetKeyWordFormatting(formatting);
}

}  // namespace orv
