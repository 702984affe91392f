// The base class of the two inspector windows. It translates the texts, shows lengths in the
// label's unit, and opens dialogs for values that cannot be typed.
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

  // Returns the layout of the label with the inspected object, or null when there is none.
  virtual const TzelLayoutProperties* Layout() const { return nullptr; }
  // Returns whether a real number is a length, which is shown in the label's unit.
  virtual bool IsLength(const TPublishedProperty&) const { return true; }
  virtual void SetUpNumberEdit(Tzel_MFNumEdit& edit, const TPublishedProperty& property) const;

 private:
  // Returns the unit in which a real number is shown, in millimetres, or 1 if the number is not a
  // length.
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
