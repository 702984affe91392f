#include "plugins/tools/compound_prompts/editor_window.h"

#include <QAction>
#include <QDialogButtonBox>
#include <QKeyEvent>
#include <QPushButton>
#include <QStackedWidget>
#include <QTreeWidget>

#include "model/document/prompts/prompt.h"
#include "packages/framework/look/icons.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::multiprompts {

using namespace wizards;

constexpr char kHelpVisible[] = "HelpVisible";

TfrmCompoundPrompts::TfrmCompoundPrompts(QWidget* parent, TzelCompoundPrompts& compounds,
                                         TzelIniFile& settings)
    : TzelOKCancelForm("frmCompoundPrompts", N_("Compound prompts"), parent),
      FCompounds(compounds),
      FTree(new QTreeWidget),
      FPages(new QStackedWidget),
      FHelp(HelpPane(N_("@Compound prompts help text"))) {
  GetjvFormStorage().AppStorage = &settings;
  const auto captionChanged = [this] { ShowCaption(*FTree->currentItem()); };
  FPages->addWidget(FCompoundPage = new TCompoundPromptPage(captionChanged));
  FPages->addWidget(FAssociationPage = new TAssociationPage(compounds, captionChanged));
  auto* const row = new QHBoxLayout;
  Content().addLayout(row);
  row->addLayout(MakeTreeSide(), 2);
  row->addWidget(FPages, 3);
  row->addWidget(FHelp);
  resize(680, 460);
  AddHelpButton();
  ShowTree(nullptr);
}

QLayout* TfrmCompoundPrompts::MakeTreeSide() {
  const TCommand commands[] = {
      {"actNewCompoundPrompt", N_("New compound prompt"), N_("Insert a new compound prompt"),
       "document-new", "", [this] { ShowTree(&FCompounds.Add()); }},
      {"actNewPromptAssociation", N_("Add association"),
       N_("Add a new prompt association to the current compound prompt"), "list-add", "",
       [this] { ShowTree(&CompoundOf(*FTree->currentItem()).Add()); }},
      {"actDelete", N_("Delete element"), N_("Delete the selected element"), "edit-delete", "",
       [this] { Delete(); }},
      {"actUp", N_("Move up"), N_("Move the element up"), "go-up", "", [this] { Move(-1); }},
      {"actDown", N_("Move down"), N_("Move the element down"), "go-down", "", [this] { Move(1); }},
      {"actExpand", N_("Expand list"), "", "expand-all", "", [this] { FTree->expandAll(); }},
      {"actCollapse", N_("Collapse list"), "", "collapse-all", "",
       [this] { FTree->collapseAll(); }},
  };
  auto* const buttons = new QHBoxLayout;
  for (const TCommand& command : commands) {
    FTree->addAction(MakeAction(*this, command));
    if (*command.Hint) buttons->addWidget(ButtonOf(FTree->actions().back()));
  }
  buttons->addStretch();
  FNodeActions = FTree->actions().mid(1);
  FUp = findChild<QAction*>("actUp");
  FDown = findChild<QAction*>("actDown");

  FTree->setHeaderHidden(true);
  FTree->setContextMenuPolicy(Qt::ActionsContextMenu);
  connect(FTree, &QTreeWidget::currentItemChanged, this, &TfrmCompoundPrompts::ShowSelected);
  auto* const column = new QVBoxLayout;
  column->addWidget(NewHeading(N_("Compound prompts list")));
  column->addWidget(FTree);
  column->addLayout(buttons);
  return column;
}

void TfrmCompoundPrompts::AddHelpButton() {
  QPushButton* const button = Buttons().addButton(QDialogButtonBox::Help);
  SetHint(*button, N_("Show / hide help"), N_("Click to show or hide additional help"));
  button->setCheckable(true);
  FHelp->hide();
  connect(button, &QPushButton::toggled, this, [this](bool on) {
    const int wanted = width() + (on ? FHelp->width() : -FHelp->width());
    FHelp->setVisible(on);
    layout()->activate();
    resize(wanted, height());
  });
  button->setChecked(GetjvFormStorage().ReadBool(kHelpVisible, false));
}

void TfrmCompoundPrompts::done(int result) {
  GetjvFormStorage().WriteBool(kHelpVisible, !FHelp->isHidden());
  TzelOKCancelForm::done(result);
}

// The Enter key moves the focus to the next field, except when a button has the focus, which
// handles the key itself.
void TfrmCompoundPrompts::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter)
    focusNextChild();
  else
    TzelOKCancelForm::keyPressEvent(event);
}

TzelCompoundPrompt& TfrmCompoundPrompts::CompoundOf(QTreeWidgetItem& node) const {
  return FCompounds.GetItem(FTree->indexOfTopLevelItem(node.parent() ? node.parent() : &node));
}

TzelCollectionItem& TfrmCompoundPrompts::ElementOf(QTreeWidgetItem& node) const {
  if (!node.parent()) return CompoundOf(node);
  return CompoundOf(node).PromptList().GetItem(node.parent()->indexOfChild(&node));
}

void TfrmCompoundPrompts::ShowCaption(QTreeWidgetItem& node) const {
  QFont look = FTree->font();
  if (node.parent()) {
    const TzelPrompt* const prompt =
        static_cast<TzelCompoundPromptItem&>(ElementOf(node)).FindPrompt();
    node.setText(0, prompt ? prompt->Name() : Tr("Choose a prompt"));
    look.setItalic(!prompt);
  } else {
    const TzelCompoundPrompt& compound = CompoundOf(node);
    node.setText(0, compound.Title().isEmpty() ? compound.Name()
                                               : compound.Name() + "   " + compound.Title());
    node.setIcon(0, Icon("view-form"));
    look.setPointSizeF(look.pointSizeF() + 1);
  }
  node.setFont(0, look);
}

void TfrmCompoundPrompts::ShowTree(const TzelCollectionItem* selected) {
  const QSignalBlocker quiet(FTree);
  FTree->clear();
  for (const TzelCompoundPrompt& compound : FCompounds.All()) {
    auto* const node = new QTreeWidgetItem(FTree);
    for (int i = 0; i < compound.Count(); ++i) new QTreeWidgetItem(node);
  }
  FTree->expandAll();
  for (QTreeWidgetItemIterator node(FTree); *node; ++node) {
    ShowCaption(**node);
    if (&ElementOf(**node) == selected) FTree->setCurrentItem(*node);
  }
  ShowSelected();
}

void TfrmCompoundPrompts::ShowSelected() {
  QTreeWidgetItem* const node = FTree->currentItem();
  TzelCollectionItem* const element = node ? &ElementOf(*node) : nullptr;
  FCompoundPage->Show(dynamic_cast<TzelCompoundPrompt*>(element));
  FAssociationPage->Show(dynamic_cast<TzelCompoundPromptItem*>(element));
  FPages->setCurrentIndex(node && node->parent() ? 1 : 0);
  for (QAction* const action : std::as_const(FNodeActions)) action->setEnabled(node != nullptr);
  FUp->setEnabled(element && element->Index() > 0);
  FDown->setEnabled(element && element->Index() < element->Collection().Count() - 1);
}

void TfrmCompoundPrompts::Delete() {
  QTreeWidgetItem& node = *FTree->currentItem();
  QTreeWidgetItem& parent = node.parent() ? *node.parent() : *FTree->invisibleRootItem();
  const int index = parent.indexOfChild(&node);
  QTreeWidgetItem* next = parent.child(index + 1 < parent.childCount() ? index + 1 : index - 1);
  if (!next) next = node.parent();
  const TzelCollectionItem* const selected = next ? &ElementOf(*next) : nullptr;
  ElementOf(node).Collection().Delete(index);
  ShowTree(selected);
}

void TfrmCompoundPrompts::Move(int distance) {
  TzelCollectionItem& element = ElementOf(*FTree->currentItem());
  element.SetIndex(element.Index() + distance);
  ShowTree(&element);
}

}  // namespace orv::multiprompts
