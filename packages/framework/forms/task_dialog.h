// Messages and questions. Their texts are never interpreted as rich text, because they may come
// from documents.
#pragma once

#include <QMessageBox>
#include <chrono>

#include "packages/framework/forms/form.h"

namespace orv {

// The content of a message. Its texts are translated already.
struct TTaskDialog {
  QString Title;
  QString Instruction;  // the headline, if any
  QString Content;
  QString ExpandedText;  // details that are displayed when the user clicks a button
  QMessageBox::Icon Icon = QMessageBox::Information;
  QMessageBox::StandardButtons Buttons = QMessageBox::Ok;
  QMessageBox::StandardButton DefaultButton = QMessageBox::NoButton;  // Qt's choice
  // The caption of a check box below the text. Its state is stored in `IsVerified`.
  QString VerificationText;
  bool* IsVerified = nullptr;
  std::chrono::milliseconds AutoCloseAfter{0};  // 0: never
};

// Shows the message and returns the button. Esc, closing the window and the time-out return the
// most cautious button.
ZELCOREPLUGINFRAMEWORK_EXPORT TModalResult ShowTaskDialog(QWidget* parent,
                                                          const TTaskDialog& dialog);

// The title of the program's error messages.
ZELCOREPLUGINFRAMEWORK_EXPORT QString ErrorCaption();
ZELCOREPLUGINFRAMEWORK_EXPORT void ShowError(QWidget* parent, const QString& message);

}  // namespace orv
