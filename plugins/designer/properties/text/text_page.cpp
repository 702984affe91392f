#include "plugins/designer/properties/text/text_page.h"

#include <QBoxLayout>
#include <QComboBox>
#include <QFormLayout>
#include <QLabel>
#include <QTabWidget>
#include <QToolButton>

#include "model/objects/text/text.h"
#include "packages/framework/binder/align_captions.h"
#include "packages/framework/binder/own_edits.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/font_advice.h"
#include "plugins/designer/properties/page/tabs.h"
#include "plugins/designer/properties/text/font_tab.h"
#include "plugins/designer/properties/text/mask_field.h"
#include "plugins/designer/properties/text/text_input.h"

namespace orv {
namespace {

using T = TzelText;

constexpr struct {
  const char* Code;
  const char* Name;
} kHyphenLanguages[] = {{"en-US", N_("English - English")},
                        {"fr-FR", N_("French - French")},
                        {"de-DE", N_("German - German")}};

TFieldControl LanguageControl(const std::function<void()>& edited) {
  std::vector<const char*> names;
  for (const auto& language : kHyphenLanguages) names.push_back(language.Name);
  TFieldControl control = controls::Choice(names)(edited);
  auto& box = static_cast<QComboBox&>(*control.Widget);
  for (int i = 0; i < box.count(); ++i)
    box.setItemIcon(i, FlagIcon(QString::fromLatin1(kHyphenLanguages[i].Code).right(2)));
  return control;
}

// Returns the list index of the text's language. The country is ignored, because a new text has the
// locale of its label, such as "fr_BE".
int LanguageOf(const T& text) {
  for (int i = 0; i < std::ssize(kHyphenLanguages); ++i)
    if (text.TextLanguage().startsWith(QLatin1String(kHyphenLanguages[i].Code, 2),
                                       Qt::CaseInsensitive))
      return i;
  return 0;
}

// Sets the language if the user has changed it. The list shows English for an unknown language,
// which must not be overwritten.
void SetLanguage(T& text, int index) {
  if (index != LanguageOf(text))
    text.SetTextLanguage(QString::fromLatin1(kHyphenLanguages[index].Code));
}

void SetContent(T& text, const QString& content) {
  if (text.GetDataBehavior() == TzelDataBehavior::zeldbNone) text.SetText(content);
}

}  // namespace

TTextPage::TTextPage(TFontTab& fontTab, TPropertyPage& keywordTab, QFormLayout& generalForm)
    : FFontTab(fontTab), FKeywordTab(keywordTab), FGeneralForm(generalForm), FTabs(new QTabWidget) {
  auto* const column = new QVBoxLayout(this);
  AddContent(*column);
  column->addWidget(FTabs, 1);
  AddTab(*FTabs, fontTab, N_("Font"));
  AddTab(*FTabs, keywordTab, N_("Keywords"));
  AddLanguageTab();
  FBinder.Add(
      AddFormGroup(AddTab(*FTabs, N_("Miscellaneous"))),
      {{N_("Unicode encoding interpretation"),
        controls::Check(),
        {&T::UnicodeInterpretation, &T::SetUnicodeInterpretation},
        {.Hint = N_("Checked by default.\r\nIf checked the following [U:x] syntax is directly "
                    "interpreted as a unicode char")}}});
  AddMaskField();
  setFocusProxy(&Input());
}

void TTextPage::AddContent(QBoxLayout& column) {
  const TFontNameSource fontName = [this] { return FFontTab.FontName(); };
  auto* const top = new QHBoxLayout;
  column.addLayout(top);
  FBinder.Add(AddFormGroup(*top), {{N_("Your text"),
                                    TTextInput::Control(fontName),
                                    {&T::GetText, SetContent},
                                    {.Field = &FContent, .OnEdit = [this] { ContentChanged(); }}}});
  FRemoveLink = MakeRemoveLinkButton([this] { Session().RemoveLink(); });
  top->addWidget(FRemoveLink, 0, Qt::AlignTop);

  const auto line = [fontName](const std::function<void()>& edited) {
    return controls::LineControl(new TShapeFontEdit<QLineEdit>(fontName), edited);
  };
  auto* const affixes = new QHBoxLayout;
  column.addLayout(affixes);
  FBinder.Add(AddFormGroup(*affixes), {{N_("Prefix"),
                                        line,
                                        {&T::Prefix, &T::SetPrefix},
                                        {.Hint = N_("Always stands before the text")}}});
  FBinder.Add(AddFormGroup(*affixes), {{N_("Suffix"),
                                        line,
                                        {&T::Suffix, &T::SetSuffix},
                                        {.Hint = N_("Always stands after the text")}}});
  AlignCaptions(*this);
}

void TTextPage::AddLanguageTab() {
  QFormLayout& form = AddFormGroup(AddTab(*FTabs, N_("Language")));
  form.setFieldGrowthPolicy(QFormLayout::FieldsStayAtSizeHint);
  FBinder.Add(
      form,
      {{N_("Text language"),
        LanguageControl,
        {LanguageOf, SetLanguage},
        {.Hint = N_("Select the hyphenation language")}},
       {N_("Hyphenation"),
        controls::Check(),
        {[](const T& text) { return !text.DoNotHyphenate(); },
         [](T& text, bool value) { text.SetDoNotHyphenate(!value); }},
        {.Hint = N_("If checked, hyphenation will be done by following the rules of the above "
                    "selected language. If not checked no word will be cut.")}}});
}

void TTextPage::AddMaskField() {
  FMask = new TMaskField;
  FMask->OnChange = [this](const TzelMask& mask) {
    Input().SetMask(mask);
    ContentChanged();
  };
  SetHint(*FMask, N_("Mask"),
          N_("Fills or cuts the text to a fixed number of digits, or changes its case"));
  QLabel* const label = NewLabel(N_("Mask"));
  label->setBuddy(FMask);
  QWidget* const above =
      FGeneralForm.itemAt(FGeneralForm.rowCount() - 1, QFormLayout::FieldRole)->widget();
  FGeneralForm.addRow(label, FMask);
  setTabOrder(above, FMask);
  FGeneralForm.setRowVisible(FMask, false);
}

TTextInput& TTextPage::Input() const {
  return FContent->Control<TTextInput>();
}

bool TTextPage::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<T>(object);
}

void TTextPage::Load(TZWDeShapeBase& object) {
  const auto& text = static_cast<const T&>(object);
  FGeneralForm.setRowVisible(FMask, true);
  FMask->Load(text.GetMask());
  FBinder.Load(text);
  ShowTab(*FTabs, FKeywordTab, FKeywordTab.AppliesTo(text));
  if (IsNewObject(text)) FTabs->setCurrentWidget(&FFontTab);
  ContentChanged();
  ShowLink();
}

void TTextPage::Unload() {
  FGeneralForm.setRowVisible(FMask, false);
}

void TTextPage::ContentChanged() {
  FFontTab.EnableNegative(!Input().HasSeveralLines());
}

void TTextPage::ShowLink() {
  FContent->SetEnabled(!Session().IsLinked());
  FRemoveLink->setVisible(Session().IsLinked());
}

void TTextPage::LinkRemoved() {
  FMask->Reset();
  ShowLink();
}

bool TTextPage::IsTouched() const {
  return TPropertyPage::IsTouched() || FMask->IsTouched();
}

void TTextPage::Store(TZWDeShapeBase& object) {
  auto& text = static_cast<T&>(object);
  // The new mask is stored before the content, because the old one would format the content.
  FMask->Store(text.GetMask());
  StoreRows(FBinder, text);
}

TPageHelp TTextPage::Help() const {
  return {N_("Text && font settings"), FontAdvice()};
}

}  // namespace orv
