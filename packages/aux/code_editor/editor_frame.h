// A code editor with its commands. The owner selects those that are shown in the menu.
#pragma once

#include <QMenu>

#include "common/text/translate.h"
#include "packages/aux/code_editor/code_memo.h"
#include "packages/framework/controls/command.h"

namespace orv {

class TframeEditor : public QWidget {
 public:
  explicit TframeEditor(TRuvoDialect dialect = TRuvoDialect::Basic);

  TCodeMemo& Editor() const { return *FEditor; }
  QMenu& Menu() const { return *FMenu; }
  // Adds a command of the owner.
  QAction* AddCommand(const TCommand& command);
  // Adds commands to the menu by their names; an empty name adds a separator.
  void AddToMenu(std::initializer_list<const char*> names);
  QAction* Action(const char* name) const;

  // The translation key of the file types that "Open" and "Save as" offer.
  const char* FileFilter = N_("Ruvo basic files (*.bas)|*.bas");

 private:
  void UpdateActions();
  void Open();
  void SaveAs();

  TCodeMemo* FEditor;
  QMenu* FMenu = new QMenu(this);
};

}  // namespace orv
