// A code memo with its commands. Its owner puts those that it wants into the menu.
#pragma once

#include <QMenu>

#include "packages/framework/controls/command.h"
#include "plugins/designer/code/code_memo.h"

namespace orv {

class TframeEditor : public QWidget {
 public:
  TframeEditor();

  TCodeMemo& Editor() const { return *FEditor; }
  QMenu& Menu() const { return *FMenu; }
  // A further command of the owner's.
  QAction* AddCommand(const TCommand& command);
  // Commands by their names; an empty name is a separator.
  void AddToMenu(std::initializer_list<const char*> names);

 private:
  QAction* Action(const char* name) const;
  void UpdateActions();
  void Open();
  void SaveAs();

  TCodeMemo* FEditor = new TCodeMemo;
  QMenu* FMenu = new QMenu(this);
};

}  // namespace orv
