// The dockable window with the table of layouts.
#pragma once

#include "packages/framework/forms/dock_form.h"
#include "packages/framework/messages/host_message.h"
#include "plugins/tools/grid_layout_manager/table/layout_table.h"

namespace orv {

class TzelVisualPluginBaseClass;

namespace layouts {

class TLayoutGrid;
class TfrmScriptEditor;

// Messages that a host may send to the window.
inline constexpr auto WMOpenDatabase = static_cast<TMessageNumber>(0x401);
inline constexpr auto WMSendToBack = static_cast<TMessageNumber>(0x402);

class TfrmGridLayoutManager : public TfrmDock {
  Q_OBJECT

 public:
  // The plug-in has a host, and outlives the window.
  TfrmGridLayoutManager(TzelVisualPluginBaseClass& plugin, TLayoutSource source, QWidget* parent);
  ~TfrmGridLayoutManager() override;

  // Opens the database, and shows a message if that fails. Does nothing if the connection is
  // already open.
  void OpenDB();
  // Closes the database, unless the record that is being edited cannot be stored.
  void CloseDB();
  // Stores the record that is being edited. False when the database refuses it.
  bool Post();

 signals:
  void ConnectionChanged(bool isConnected);

 protected:
  void customEvent(QEvent* event) override;

 private:
  void FocusChanged(const QWidget* before, const QWidget* now);
  // Lets the user edit a printer program. Returns std::nullopt if the user cancels or changes
  // nothing.
  std::optional<QByteArray> EditProgram(const QByteArray& program);

  TzelVisualPluginBaseClass& FPlugin;
  const TLayoutSource FSource;
  TLayoutTable FTable;
  TLayoutGrid* FGrid;
  TfrmScriptEditor* FScriptEditor = nullptr;
  bool FDatabaseOpening = true;  // until the window is first activated
};

}  // namespace layouts
}  // namespace orv
