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
  // Its window lies over the owner, and ends with this.
  explicit TawScriptEditor(QWidget* owner = nullptr);
  TawScriptEditor(const TawScriptEditor&) = delete;
  ~TawScriptEditor();

  void Show();
  // mrOk when the user has saved.
  TModalResult ShowModal();
  bool IsOpen() const { return !FWindow.isNull(); }

  QString Caption;
  QStringList Code;
  QString Language;
  QFont EditorFont{QStringLiteral("Courier New"), 8};
  QFont Font;
  // Count only when both are above 0.
  int Width = 0;
  int Height = 0;
  // The user has saved Code and Language.
  std::function<void()> OnChange;

 private:
  TzelForm& CreateWindow();

  QWidget* FOwner;
  QPointer<TzelForm> FWindow;
};

}  // namespace orv
