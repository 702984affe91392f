// Runs a command of the user from an event handler, which no exception may leave, and shows what it
// throws. A wait that the user has cancelled is no error.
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
