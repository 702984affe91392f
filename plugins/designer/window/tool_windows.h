// The tool windows that are docked around the labels. They show the active label and its selection.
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
  // Docks the windows at the places where the user left them. `dockSite` owns them. `objectMenu` is
  // the context menu of objects, `textMenu` that of text fields.
  TToolWindows(QMainWindow& dockSite, QMenu& objectMenu, QMenu& textMenu);

  QDockWidget& Layers() const;
  QDockWidget& Inspector() const;
  QDockWidget& LayoutInspector() const;
  QDockWidget& PromptList() const;
  bool IsLayerList(const QWidget* widget) const;

  // Shows the frame's label in the tool windows, or none for null. Must be called with null before
  // the frame is destroyed.
  void Attach(TframeDesigner* frame);
  // Stores the places where the windows are docked. Must be called when the designer ends.
  void SaveLayout();

 signals:
  // A tool window was shown or hidden.
  void Toggled();

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void Arrange();
  void ConnectDialogs();
  void InspectSelection();
  // Hides floating windows, which would otherwise stay above the welcome page.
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
