#include "plugins/designer/properties/widgets/fixed_choices.h"

#include <QAction>
#include <QBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QPushButton>

#include "common/text/translate.h"
#include "model/document/prompts/choice_list.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/labels.h"
#include "plugins/designer/fields/buttons.h"

namespace orv {

using TDuplicates = TzelPromptChoiceList::TDuplicates;

TFixedChoices::TFixedChoices()
    : FList(new QListWidget),
      FValue(new QLineEdit),
      FRemove(MakePushButton(N_("Remove"), "", [this] { RemoveSelected(); })),
      FNotice(NewLabel(N_("Duplicates are not allowed"))) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(FList);
  auto* const row = new QHBoxLayout;
  column->addLayout(row);
  row->addWidget(FValue);
  row->addWidget(MakePushButton(N_("Add"), "", [this] { Add(); }));
  row->addWidget(FRemove);
  column->addWidget(FNotice);
  FNotice->hide();
  setFocusProxy(FValue);
  FList->setSelectionMode(QAbstractItemView::ExtendedSelection);
  connect(FList, &QListWidget::itemSelectionChanged, this, &TFixedChoices::SelectionChanged);
  AddMenu();
  SelectionChanged();
}

void TFixedChoices::AddMenu() {
  const auto add = [this](const TCommand& command) {
    FList->addAction(MakeAction(*FList, command));
    return FList->actions().back();
  };
  const auto addSeparator = [this] { FList->addAction(QString())->setSeparator(true); };
  FDelete = add({"actDelete", N_("Delete"), N_("Delete the selected items"), "edit-delete", "Del",
                 [this] { RemoveSelected(); }});
  FDelete->setShortcutContext(Qt::WidgetShortcut);
  FAllowDuplicates = add({"actAllowDuplicates", N_("Allow duplicate entries"),
                          N_("If checked, duplicate entries are allowed"), "", "",
                          [this] { Show(Choices()); }, true});
  addSeparator();
  add({"actClearList", N_("Clear list"), N_("Delete the complete list"), "edit-clear-list", "",
       [this] { Show({}); }});
  addSeparator();
  add({"actLoadFromFile", N_("Load from file"), N_("Load the list from a text file"),
       "document-open", "", [] {}})
      ->setEnabled(false);
  add({"actSaveToFile", N_("Save to file"), N_("Save the list to a text file"), "document-save", "",
       [] {}})
      ->setEnabled(false);
  FList->setContextMenuPolicy(Qt::ActionsContextMenu);
}

void TFixedChoices::Load(const TzelPromptChoiceList& choices) {
  FAllowDuplicates->setChecked(choices.Duplicates() == TDuplicates::dupAccept);
  FList->addItems(choices.Strings());
  FValue->setText(choices.Strings().value(0));
}

void TFixedChoices::Store(TzelPromptChoiceList& choices) const {
  choices.SetDuplicates(FAllowDuplicates->isChecked() ? TDuplicates::dupAccept
                                                      : TDuplicates::dupIgnore);
  choices.SetStrings(Choices());
}

void TFixedChoices::SetSorted(bool value) {
  FIsSorted = value;
  Show(Choices());
}

QStringList TFixedChoices::Choices() const {
  QStringList choices;
  for (int i = 0; i < FList->count(); ++i) choices += FList->item(i)->text();
  return choices;
}

// Shows the choices in the form in which the prompt will store them.
void TFixedChoices::Show(QStringList choices) {
  if (!FAllowDuplicates->isChecked()) choices.removeDuplicates();
  TzelPromptChoiceList list;
  list.SetDuplicates(TDuplicates::dupAccept);
  list.SetSorted(FIsSorted);
  list.SetStrings(choices);
  FList->clear();
  FList->addItems(list.Strings());
}

void TFixedChoices::Add() {
  const QString value = FValue->text();
  const bool isRefused =
      !FAllowDuplicates->isChecked() && Choices().contains(value, Qt::CaseInsensitive);
  FNotice->setVisible(isRefused && !value.isEmpty());
  if (!isRefused && !value.isEmpty()) Show(Choices() << value);
  FValue->selectAll();
  FValue->setFocus();
}

void TFixedChoices::RemoveSelected() {
  qDeleteAll(FList->selectedItems());
}

void TFixedChoices::SelectionChanged() {
  const bool hasSelection = !FList->selectedItems().isEmpty();
  FRemove->setVisible(hasSelection);
  FDelete->setEnabled(hasSelection);
}

void TFixedChoices::keyPressEvent(QKeyEvent* event) {
  const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  if (isEnter && focusWidget() == FValue) return Add();
  QWidget::keyPressEvent(event);
}

}  // namespace orv
