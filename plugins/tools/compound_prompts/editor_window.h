// The window "Compound prompts": a tree of compound prompts and their associations, and the page of
// the selected one.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/compound_prompts/element_pages.h"

class QStackedWidget;
class QTreeWidget;
class QTreeWidgetItem;

namespace orv::multiprompts {

class TfrmCompoundPrompts : public TzelOKCancelForm {
 public:
  // Edits `compounds` in place. They must belong to a document.
  TfrmCompoundPrompts(QWidget* parent, TzelCompoundPrompts& compounds, TzelIniFile& settings);

  void done(int result) override;

 protected:
  void keyPressEvent(QKeyEvent* event) override;

 private:
  QLayout* MakeTreeSide();
  void AddHelpButton();

  // Returns the compound prompt of the node, or of its parent if the node is an association.
  TzelCompoundPrompt& CompoundOf(QTreeWidgetItem& node) const;
  TzelCollectionItem& ElementOf(QTreeWidgetItem& node) const;
  void ShowCaption(QTreeWidgetItem& node) const;
  // Creates all nodes again, and selects that of the element if there is one.
  void ShowTree(const TzelCollectionItem* selected);
  void ShowSelected();

  void Delete();
  void Move(int distance);

  TzelCompoundPrompts& FCompounds;
  QTreeWidget* FTree;
  QStackedWidget* FPages;
  TCompoundPromptPage* FCompoundPage;
  TAssociationPage* FAssociationPage;
  QWidget* FHelp;
  QList<QAction*> FNodeActions;
  QAction* FUp = nullptr;
  QAction* FDown = nullptr;
};

}  // namespace orv::multiprompts
