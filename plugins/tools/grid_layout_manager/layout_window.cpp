#include "plugins/tools/grid_layout_manager/layout_window.h"

#include <QApplication>
#include <QTabWidget>

#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/plugins/visual_plugin.h"
#include "packages/framework/translation/texts.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/grid_layout_manager/editor/script_editor.h"
#include "plugins/tools/grid_layout_manager/table/layout_grid.h"

namespace orv::layouts {

TfrmGridLayoutManager::TfrmGridLayoutManager(TzelVisualPluginBaseClass& plugin,
                                             TLayoutSource source, QWidget* parent)
    : TfrmDock("frmGridLayoutManager", N_("Layout table management"), parent),
      FPlugin(plugin),
      FSource(std::move(source)),
      FGrid(new TLayoutGrid(FTable, [this](const QByteArray& old) { return EditProgram(old); })) {
  GetjvFormStorage().AppStorage = &plugin.IniFileStorage();
  auto* const pages = new QTabWidget;
  pages->addTab(FGrid, {});
  KeepTranslated(*pages, "tabs", [pages] { pages->setTabText(0, Tr("Layouts")); });
  setWidget(pages);
  plugin.RegisterHostMessageListener(*this);
  connect(qApp, &QApplication::focusChanged, this, &TfrmGridLayoutManager::FocusChanged);
}

TfrmGridLayoutManager::~TfrmGridLayoutManager() {
  qApp->disconnect(this);
  delete FGrid;  // must be deleted before the table that it shows
}

void TfrmGridLayoutManager::OpenDB() {
  if (FTable.Connected()) return;
  if (FSource.LayoutTable.isEmpty()) {
    ShowTaskDialog(this, {.Title = Tr("Warning"),
                          .Content = Tr("No layout table configured"),
                          .Icon = QMessageBox::Warning});
    return;
  }
  try {
    const TCursorOverride cursor(Qt::WaitCursor);
    FGrid->Rebuild([this] { FTable.Open(FSource); });
  } catch (const ECancelled&) {
    return;
  } catch (const std::exception& error) {
    FPlugin.HostApp()->LogKind(&FPlugin, QString::fromUtf8(error.what()), 0,
                               TzelKindOfLogMessage::Error);
    ShowError(this, QString::asprintf(gettext("Error while opening database: %s"), error.what()));
  }
  emit ConnectionChanged(FTable.Connected());
}

void TfrmGridLayoutManager::CloseDB() {
  if (!Post()) return;
  FGrid->Rebuild([this] { FTable.Close(); });
  emit ConnectionChanged(false);
}

bool TfrmGridLayoutManager::Post() {
  return FGrid->Post();
}

void TfrmGridLayoutManager::customEvent(QEvent* event) {
  const THostMessage* const message = THostMessage::From(event);
  if (!message) return;
  if (message->Number() == WMOpenDatabase) OpenDB();
  if (message->Number() == WMSendToBack) lower();
}

void TfrmGridLayoutManager::FocusChanged(const QWidget* before, const QWidget* now) {
  if (!isAncestorOf(now) || isAncestorOf(before)) return;
  if (FPlugin.HostApp()->GetApplicationState() == TApplicationState::ShuttingDown) return;
  if (!std::exchange(FDatabaseOpening, false)) FPlugin.BringPluginToFront();
}

std::optional<QByteArray> TfrmGridLayoutManager::EditProgram(const QByteArray& program) {
  if (!FScriptEditor) {
    FScriptEditor = new TfrmScriptEditor(this);
    FScriptEditor->GetjvFormStorage().AppStorage = &FPlugin.IniFileStorage();
  }
  if (FScriptEditor->ShowScriptEditor(program) != TModalResult::mrOk ||
      !FScriptEditor->IsModified())
    return std::nullopt;
  return FScriptEditor->ScriptStream();
}

}  // namespace orv::layouts
