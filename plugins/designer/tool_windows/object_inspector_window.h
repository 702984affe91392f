// The tool window "Object inspector": the published properties of a label object. When the object
// is destroyed, the window stops showing it.
#pragma once

#include "plugins/designer/properties/page/page_choice.h"
#include "plugins/designer/tool_windows/inspector_window.h"

namespace orv {

class TzelObjectsDB;

class TfrmInspector : public TInspectorWindow {
  Q_OBJECT

 public:
  explicit TfrmInspector(QWidget* parent);

  // Shows the object's properties. While the window is hidden, their rows are made only when it is
  // shown again.
  void InspectComponent(TZWDeShapeBase* shape);
  // Like InspectComponent, but creates the rows at once even if the window is hidden.
  void InspectAddComponent(TZWDeShapeBase* shape);
  void ClearInspector() { InspectComponent(nullptr); }

 signals:
  // The user wants to edit a pen, font, picture or link of the inspected object.
  void PropertiesDialogWanted(orv::TZWDeShapeBase& shape, orv::TSDPageSelect page);

 protected:
  void OpenDialog(const TPublishedProperty& property) override;
  const TzelLayoutProperties* Layout() const override;
  bool IsLength(const TPublishedProperty& property) const override;
  void SetUpNumberEdit(Tzel_MFNumEdit& edit, const TPublishedProperty& property) const override;
  void showEvent(QShowEvent* event) override;

 private:
  TzelObjectsDB* ObjectsDB() const;
  bool IsShown(const TPublishedProperty& property) const;
  void Write(const std::function<void()>& write);

  TZWDeShapeNotifier FWaiting;  // holds the object to show, while the window is hidden
};

}  // namespace orv
