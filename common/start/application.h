// Creates the application object of a program. If no display is available, Qt would abort the
// program and recommend reinstalling it.
#pragma once

#include <QtGlobal>
#include <cstdlib>
#include <iostream>

#include "base/scope_guard.h"

namespace orv {

// If no display is available, the program shows a message and ends with the exit code 1.
template <class TApplication>
TApplication MakeApplication(int& argc, char** argv) {
  const QtMessageHandler usual =
      qInstallMessageHandler([](QtMsgType type, const QMessageLogContext&, const QString& text) {
        const bool isLast = type == QtFatalMsg;
        std::cerr << (isLast ? "There is no display to show the program on." : text.toStdString())
                  << std::endl;
        if (isLast) std::_Exit(EXIT_FAILURE);
      });
  const base::ScopeGuard restore([usual] { qInstallMessageHandler(usual); });
  return TApplication(argc, argv);
}

}  // namespace orv
