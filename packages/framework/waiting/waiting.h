// Functions that show the user that the program is busy.
#pragma once

#include <QCursor>
#include <QGuiApplication>
#include <functional>

#include "common/threads/waiter.h"
#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Sets the mouse cursor of all windows for as long as this object lives.
class TCursorOverride {
 public:
  explicit TCursorOverride(Qt::CursorShape shape) { QGuiApplication::setOverrideCursor(shape); }
  TCursorOverride(const TCursorOverride&) = delete;
  TCursorOverride& operator=(const TCursorOverride&) = delete;
  ~TCursorOverride() { QGuiApplication::restoreOverrideCursor(); }
};

// Shows a modal window until `isDone` returns true. Returns false if the user has cancelled before.
// The host passes this function to SetWaitWindow.
ZELCOREPLUGINFRAMEWORK_EXPORT bool ShowWait(const TWait& wait, const std::function<bool()>& isDone);

// Returns whether the file or folder exists. Throws ECancelled if the user cancels.
ZELCOREPLUGINFRAMEWORK_EXPORT bool FileExists(const QString& path);

// Calls `work` with the wait cursor, and shows the user an exception unless it is ECancelled. False
// when `work` has thrown.
ZELCOREPLUGINFRAMEWORK_EXPORT bool Attempt(QWidget* parent, const std::function<void()>& work);

}  // namespace orv
