// Lets the user choose the plug-ins that the next start loads, and their order.
#pragma once

#include <QWidget>

#include "host/about/plugins_infos.h"

class QPushButton;
class QTreeWidget;

namespace orv {

class TPluginsPage : public QWidget {
 public:
  explicit TPluginsPage(const TzelPfPluginManager& manager);

  const TPluginsInfos& Infos() const { return FInfos; }
  bool IsEdited() const { return FIsEdited; }

 private:
  void AddCommands();
  void AddSelected();
  void RemoveSelected();
  void MoveSelected(int place);
  // Shows the lists after an edit, and selects `row` in that of the loaded packages.
  void ShowEdited(int row);
  void ShowLists();
  void UpdateCommands();

  TPluginsInfos FInfos;
  bool FIsEdited = false;
  QTreeWidget* FLoaded;
  QTreeWidget* FAvailable;
  QPushButton* FAdd;
  QPushButton* FRemove;
  QAction* FSooner;
  QAction* FLater;
};

}  // namespace orv
