// The designer's window inside the host: the welcome page, and a tab for each open label with the
// tool windows around it. It does not depend on the commands, which are updated by its signal
// StateChanged.
//   main_window.cpp          its tabs, and the events that it passes on to them
//   main_window_closing.cpp  closing them
#pragma once

#include <QWidget>

#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/designer/frame/designer_frame.h"

class QMainWindow;
class QMenu;
class QStackedWidget;
class QStatusBar;
class QTabBar;

namespace orv {

class TToolWindows;
class TWelcomePage;

class TfrmDesMain : public QWidget {
  Q_OBJECT

 public:
  // `plugin` must have its host already, and outlive the window.
  explicit TfrmDesMain(TzelVisualPluginBaseClass& plugin);
  ~TfrmDesMain() override;

  IZelHostAppInterface& ZelHostApp() const { return *FPlugin.HostApp(); }
  // The active label's frame; null on the welcome page.
  TframeDesigner* ActiveFrame() const { return FActiveFrame; }
  // The frame that shows the document; null when it has no tab.
  TframeDesigner* GetTabByDocument(const TzelDocument& document) const;
  TWelcomePage& WelcomePage() const { return *FWelcomePage; }
  TToolWindows& ToolWindows() const { return *FToolWindows; }
  // The status bar, which the commands fill.
  QStatusBar& StatusBar() const;
  // The context menu of the editor and the layer list, which the commands fill.
  QMenu& DesignMenu() const { return *FDesignMenu; }

  bool RepeatCmd() const { return FRepeatCmd; }
  void SetRepeatCmd(bool value);

  // Activates the document's tab, if it has one.
  void ActivateDocument(const TzelDocument& document);
  // Activates the document's tab, and creates it if necessary.
  void NewDoc(TzelDocument& document);
  // Brings the tab's name and its mark of unsaved changes up to date.
  void DocumentModified(const TzelDocument& document);

  // Asks the user whether to save the document, and closes its tab. Returns false if the label
  // stays open, because the user has cancelled or the document could not be saved.
  bool CloseDocument(const TzelDocument& document);
  // Like CloseDocument, but for all labels. If one of them must stay open, all stay open.
  bool CloseAllDocuments();

 signals:
  // Something that commands depend on may have changed. Sent from the event loop, once for any
  // number of changes.
  void StateChanged();
  void CursorMoved(QPointF position);

 public slots:
  void RequestStateChange();

 protected:
  bool event(QEvent* event) override;
  bool eventFilter(QObject* watched, QEvent* event) override;
  void customEvent(QEvent* event) override;
  void dragEnterEvent(QDragEnterEvent* event) override;
  void dropEvent(QDropEvent* event) override;

 private:
  // The frame of a tab; null for the welcome page.
  TframeDesigner* FrameAt(int tab) const;
  int TabOf(const TframeDesigner& frame) const;
  void CreateNewDesignerFrame(TzelDocument& document);
  void TabChanged();
  void BringToFront();
  void ApplySettings();
  bool CloseTab(TframeDesigner& frame);
  // `noToAll` is null unless all tabs are being closed.
  bool MayClose(TframeDesigner& frame, bool* noToAll);
  bool AskAndSave(TframeDesigner& frame, bool* noToAll);
  void RemoveTab(TframeDesigner& frame);

  TzelVisualPluginBaseClass& FPlugin;
  QTabBar* FTabs;
  QStackedWidget* FPages;  // the welcome page and the work area
  TWelcomePage* FWelcomePage;
  QMainWindow* FWorkArea;
  QStackedWidget* FFrames;  // in the order of the tabs
  QMenu* FDesignMenu;
  TToolWindows* FToolWindows;
  TframeDesigner* FActiveFrame = nullptr;
  bool FRepeatCmd = false;
  bool FStateChangeIsPending = false;
};

}  // namespace orv
