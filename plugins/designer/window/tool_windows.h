// The windows that dock around the labels. They show the active label and its selection.
#pragma once

#include <QObject>

#include "drawing/editor/clients/editor_client.h"

class QDockWidget;
class QMainWindow;
class QMenu;

namespace orv {

class TframeDesigner;
class TfrmInspector;
class TfrmLayers;
class TfrmLayoutInspect;
class TfrmPromptDialog;

class TToolWindows : public QObject {
  Q_OBJECT

 public:
  // Docks them where the user left them; `dockSite` owns them. The first menu is that of objects,
  // the second that of text fields.
  TToolWindows(QMainWindow& dockSite, QMenu& objectMenu, QMenu& textMenu);

  QDockWidget& Layers() const;
  QDockWidget& Inspector() const;
  QDockWidget& LayoutInspector() const;
  QDockWidget& PromptList() const;
  bool IsLayerList(const QWidget* widget) const;

  // Null for none. A frame has to be taken away before it ends.
  void Attach(TframeDesigner* frame);
  // When the designer ends.
  void SaveLayout();

 signals:
  // One was shown or hidden.
  void Toggled();

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void Arrange();
  void ConnectDialogs();
  void InspectSelection();
  // Floating ones would lie empty over the welcome page.
  void PutFloatingAway();
  void BringFloatingBack();

  QMainWindow& FDockSite;
  QMenu& FObjectMenu;
  TfrmLayers* FLayers;
  TfrmInspector* FInspector;
  TfrmLayoutInspect* FLayoutInspector;
  TfrmPromptDialog* FPromptList;
  TframeDesigner* FFrame = nullptr;
  std::vector<QDockWidget*> FPutAway;
  TZWDeEditorClient FClient;
  QMetaObject::Connection FLayoutWatch;
};

}  // namespace orv
