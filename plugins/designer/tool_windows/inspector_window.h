// What the two inspector windows share: translated texts, and dialogs for the values that cannot be
// typed.
#pragma once

#include "drawing/controls/inspector/inspector.h"
#include "plugins/designer/tool_windows/designer_tool.h"

namespace orv {

class TInspectorWindow : public TfrmDesignerTool {
 public:
  TzelInspector& Inspector() const { return *FInspector; }

 protected:
  TInspectorWindow(const char* name, const char* caption, QWidget* parent);

  // Values of this class get a button, which runs OpenDialog.
  void AddDialogClass(const QString& className);
  virtual void OpenDialog(const TPublishedProperty&) {}

 private:
  QString Translate(const QString& text) const;
  void CreateEditor(TzelVTCustomEditorLink* link, const TPublishedProperty& property);
  void OpenDialogLater(const TPublishedProperty& property);
  void ChooseColor(const QPersistentModelIndex& node, const TPublishedProperty& property);

  TzelInspector* FInspector;
  QStringList FDialogClasses;
};

}  // namespace orv
