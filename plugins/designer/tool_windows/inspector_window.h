// What the two inspector windows share: translated texts, lengths in the label's unit, and dialogs
// for the values that cannot be typed.
#pragma once

#include "drawing/controls/inspector/edits/num_edit.h"
#include "drawing/controls/inspector/inspector.h"
#include "plugins/designer/tool_windows/designer_tool.h"

namespace orv {

class TzelLayoutProperties;

class TInspectorWindow : public TfrmDesignerTool {
 public:
  TzelInspector& Inspector() const { return *FInspector; }

 protected:
  TInspectorWindow(const char* name, const char* caption, QWidget* parent);
  // Ends an open edit, which would otherwise call virtual functions of the destroyed derived class.
  ~TInspectorWindow() override { FInspector->CancelEditNode(); }

  // Values of this class get a button, which runs OpenDialog.
  void AddDialogClass(const QString& className);
  virtual void OpenDialog(const TPublishedProperty&) {}

  // The layout of the label that has the inspected object; null when there is none.
  virtual const TzelLayoutProperties* Layout() const { return nullptr; }
  // Whether a real number is a length, which is shown in the label's unit.
  virtual bool IsLength(const TPublishedProperty&) const { return true; }
  virtual void SetUpNumberEdit(Tzel_MFNumEdit& edit, const TPublishedProperty& property) const;

 private:
  // How many millimetres the shown unit of a real number has; 1 for one that is no length.
  double UnitOf(const TPublishedProperty& property) const;
  void ShowLengthsInUnit();
  QString Translate(const QString& text) const;
  void CreateEditor(TzelVTCustomEditorLink* link, const TPublishedProperty& property);
  void OpenDialogLater(const TPublishedProperty& property);
  void ChooseColor(const QPersistentModelIndex& node, const TPublishedProperty& property);

  TzelInspector* FInspector;
  QStringList FDialogClasses;
};

}  // namespace orv
