// What the user sees while the program is busy.
#pragma once

#include <QCursor>
#include <QGuiApplication>
#include <functional>

#include "common/threads/waiter.h"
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

// The modal window for SetWaitWindow.
ZELCOREPLUGINFRAMEWORK_EXPORT bool ShowWait(const TWait& wait, const std::function<bool()>& isDone);

// Whether there is such a file or folder. Throws ECancelled.
ZELCOREPLUGINFRAMEWORK_EXPORT bool FileExists(const QString& path);

// Calls `work` under the wait cursor, and shows the user what it throws, unless they have cancelled
// it. False if it has thrown.
ZELCOREPLUGINFRAMEWORK_EXPORT bool Attempt(QWidget* parent, const std::function<void()>& work);

}  // namespace orv
