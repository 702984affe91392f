// What the user sees while the program is busy.
#pragma once

#include <QCursor>
#include <QGuiApplication>
#include <functional>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// The mouse cursor of all windows, for as long as it lives.
class TCursorOverride {
 public:
  explicit TCursorOverride(Qt::CursorShape shape) { QGuiApplication::setOverrideCursor(shape); }
  TCursorOverride(const TCursorOverride&) = delete;
  TCursorOverride& operator=(const TCursorOverride&) = delete;
  ~TCursorOverride() { QGuiApplication::restoreOverrideCursor(); }
};

// Shows a modal window with the text of that key until `isDone`, which is polled, says so. False
// when the user cancels first.
ZELCOREPLUGINFRAMEWORK_EXPORT bool WaitUntil(const char* text, const std::function<bool()>& isDone);

// Whether there is such a file or folder. One on a network that does not answer can keep its caller
// waiting for minutes, so the user can cancel, which gives false.
ZELCOREPLUGINFRAMEWORK_EXPORT bool FileExists(const QString& path);

// Calls `work` under the wait cursor, and shows the user what it throws, unless they have cancelled
// it. False if it has thrown.
ZELCOREPLUGINFRAMEWORK_EXPORT bool Attempt(QWidget* parent, const std::function<void()>& work);

}  // namespace orv
