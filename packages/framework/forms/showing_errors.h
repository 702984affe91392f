// Executes a command from an event handler and displays its exceptions, because they must not leave
// the handler. Cancelling a wait is not an error.
#pragma once

#include "common/threads/waiter.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

template <typename F>
void RunShowingErrors(QWidget* parent, F run) {
  try {
    run();
  } catch (const ECancelled&) {
  } catch (const std::exception& error) {
    ShowError(parent, QString::fromUtf8(error.what()));
  }
}

}  // namespace orv
