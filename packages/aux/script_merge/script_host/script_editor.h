// A window in which the user edits a script and names its language.
#pragma once

#include <QFont>
#include <QPointer>
#include <QStringList>
#include <functional>

#include "packages/framework/forms/form.h"
#include "zelbasicxmlmerge_export.h"

namespace orv {

class ZELBASICXMLMERGE_EXPORT TawScriptEditor {
 public:
  // The editor's window is shown in front of `owner`, and is closed when this object is destroyed.
  explicit TawScriptEditor(QWidget* owner = nullptr);
  TawScriptEditor(const TawScriptEditor&) = delete;
  ~TawScriptEditor();

  void Show();
  // Runs the editor as a modal dialog; mrOk when the user has saved.
  TModalResult ShowModal();
  bool IsOpen() const { return !FWindow.isNull(); }

  QString Caption;
  QStringList Code;
  QString Language;
  QFont EditorFont{QStringLiteral("Courier New"), 8};
  QFont Font;
  // The window's size, which is used only when both are above 0.
  int Width = 0;
  int Height = 0;
  // Called when the user has saved Code and Language.
  std::function<void()> OnChange;

 private:
  TzelForm& CreateWindow();

  QWidget* FOwner;
  QPointer<TzelForm> FWindow;
};

}  // namespace orv
