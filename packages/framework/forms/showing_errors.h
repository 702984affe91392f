// Runs what the user has asked for from an event handler, which no exception may leave.
#pragma once

#include "packages/framework/forms/task_dialog.h"

namespace orv {

template <typename F>
void RunShowingErrors(QWidget* parent, F run) {
  try {
    run();
  } catch (const std::exception& error) {
    ShowError(parent, QString::fromUtf8(error.what()));
  }
}

}  // namespace orv
