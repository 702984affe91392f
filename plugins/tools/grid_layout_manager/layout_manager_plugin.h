// The plug-in that shows a database table of stored label layouts, and lets the user edit its
// records and the printer programs in them.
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
  // A record that is being edited is stored. One that the database refuses keeps the host open.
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
