#include "plugins/tools/compound_prompts/element_pages.h"

#include <QComboBox>
#include <QGroupBox>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QRadioButton>
#include <QSpinBox>

#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/prompts/prompt.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::multiprompts {

using namespace wizards;
using enum TzelCompoundPromptPrefixPosition;

TCompoundPromptPage::TCompoundPromptPage(const std::function<void()>& captionChanged)
    : FName(new QLineEdit),
      FTitle(Captioned<QLineEdit>(N_("Enter your additional text here"), "placeholderText")),
      FSummary(new QPlainTextEdit),
      FActive(Captioned<QCheckBox>(N_("Active"))) {
  FSummary->setTabChangesFocus(true);
  auto* const form = new QFormLayout(this);
  form->setContentsMargins({});
  form->setRowWrapPolicy(QFormLayout::WrapAllRows);
  form->addRow(NewHeading(N_("Compound prompt")));
  AddRow(*form, N_("PromptText"), FName);
  AddRow(*form, N_("AdditionalText"), FTitle);
  AddRow(*form, N_("Description"), FSummary);
  form->addRow(FActive);

  connect(FName, &QLineEdit::textEdited, [this](const QString& text) { FCompound->SetName(text); });
  connect(FTitle, &QLineEdit::textEdited,
          [this](const QString& text) { FCompound->SetTitle(text); });
  for (const QLineEdit* const edit : {FName, FTitle})
    connect(edit, &QLineEdit::textEdited, captionChanged);
  connect(FSummary, &QPlainTextEdit::textChanged, [this] {
    if (FCompound) FCompound->SetSummary(FSummary->toPlainText());
  });
  connect(FActive, &QCheckBox::clicked, [this](bool on) { FCompound->SetActive(on); });
}

void TCompoundPromptPage::Show(TzelCompoundPrompt* compound) {
  FCompound = nullptr;
  setEnabled(compound != nullptr);
  FName->setText(compound ? compound->Name() : QString());
  FTitle->setText(compound ? compound->Title() : QString());
  FSummary->setPlainText(compound ? compound->Summary() : QString());
  FActive->setChecked(!compound || compound->Active());
  FCompound = compound;
}

TAssociationPage::TAssociationPage(const TzelCompoundPrompts& compounds,
                                   std::function<void()> captionChanged)
    : FCaptionChanged(std::move(captionChanged)),
      FPrompt(new QComboBox),
      FValue(NewPlainLabel()),
      FPrefix(new QLineEdit),
      FLeft(Captioned<QRadioButton>(N_("Left"))),
      FTop(Captioned<QRadioButton>(N_("Top"))),
      FSuffix(new QLineEdit),
      FWidth(new QSpinBox),
      FDetails(MakeDetails()) {
  for (const TzelPrompt* const prompt : compounds.Document()->WidgetList().GetFormularPromptList())
    if (compounds.IndexOfPrompt(prompt->Name()) < 0) FFreePrompts.push_back(prompt);

  FPrompt->setMaxVisibleItems(20);
  connect(FPrompt, &QComboBox::activated, this, &TAssociationPage::ChoosePrompt);
  auto* const form = new QFormLayout(this);
  form->setContentsMargins({});
  form->addRow(NewHeading(N_("Associated prompt field")));
  AddRow(*form, N_("Prompt name"), FPrompt);
  AddRow(*form, N_("Prompt value"), FValue);
  form->addRow(FDetails);
}

QWidget* TAssociationPage::MakeDetails() {
  auto* const positions = new QHBoxLayout;
  positions->addWidget(FLeft);
  positions->addWidget(FTop, 1);
  auto* const prefix = Captioned<QGroupBox>(N_("Prefix"), "title");
  auto* const prefixForm = new QFormLayout(prefix);
  prefixForm->addRow(FPrefix);
  prefixForm->addRow(Captioned<QLabel>(N_("Position")), positions);

  FWidth->setRange(1, 300);
  FWidth->setSuffix(u' ' + Tr("chars"));
  auto* const details = new QWidget;
  auto* const form = new QFormLayout(details);
  form->setContentsMargins({});
  form->addRow(prefix);
  AddRow(*form, N_("Suffix"), FSuffix);
  AddRow(*form, N_("Display width"), FWidth);

  connect(FPrefix, &QLineEdit::textEdited,
          [this](const QString& text) { FAssociation->SetPrefix(text); });
  connect(FSuffix, &QLineEdit::textEdited,
          [this](const QString& text) { FAssociation->SetSuffix(text); });
  connect(FLeft, &QRadioButton::clicked, [this] { FAssociation->SetPrefixPosition(zelcpppLeft); });
  connect(FTop, &QRadioButton::clicked, [this] { FAssociation->SetPrefixPosition(zelcpppTop); });
  connect(FWidth, &QSpinBox::valueChanged, [this](int width) {
    if (FAssociation) FAssociation->SetWidth(width);
  });
  return details;
}

void TAssociationPage::Show(TzelCompoundPromptItem* association) {
  FAssociation = nullptr;
  if (!association) return;
  const TzelPrompt* const own = association->FindPrompt();
  FPrompt->clear();
  if (own) FPrompt->addItem(own->Name());
  for (const TzelPrompt* const prompt : FFreePrompts) FPrompt->addItem(prompt->Name());
  FPrompt->setCurrentIndex(own ? 0 : -1);
  FValue->setText(own ? own->GetText() : QString());
  FDetails->setEnabled(own != nullptr);
  FPrefix->setText(association->Prefix());
  FSuffix->setText(association->Suffix());
  FWidth->setValue(association->Width());
  (association->PrefixPosition() == zelcpppLeft ? FLeft : FTop)->setChecked(true);
  FAssociation = association;
}

void TAssociationPage::ChoosePrompt(int index) {
  // If the association already has a prompt, that is the first entry. The free prompts follow it.
  if (FAssociation->FindPrompt()) --index;
  if (index < 0) return;
  FAssociation->SetPromptID(FFreePrompts[index]->ID());
  FFreePrompts.erase(FFreePrompts.begin() + index);
  Show(FAssociation);
  FCaptionChanged();
}

}  // namespace orv::multiprompts
