// The plug-in that shows a database table with stored label layouts. The user can edit its records
// and the printer programs in them.
#pragma once

#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/tools/grid_layout_manager/layout_window.h"

namespace orv::layouts {

class TzelGridLayoutManager : public TzelVisualPluginBaseClass {
  Q_OBJECT

 public:
  TzelGridLayoutManager();
  ~TzelGridLayoutManager() override { delete FWindow; }

  void Init(IZelHostAppInterface& hostApp) override;
  void AfterShowPlug(QWidget* sender) override;
  // Stores the record that the user is editing. If the database refuses it, the host stays open.
  void CloseQuery(bool& canClose) override;

 protected:
  void ChangeZOrder() override;

 private:
  void CreateWindow(QWidget* parent);
  void AddMenuEntries();

  bool FCanClosePlugin = true;
  QPointer<TfrmGridLayoutManager> FWindow;
};

}  // namespace orv::layouts
