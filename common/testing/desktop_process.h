// What the main function of a test or benchmark of the desktop side needs, for as long as it lives:
// a root folder of its own, an application that shows nothing unless QT_QPA_PLATFORM says so, and
// the shared services on a screen of 96 pixels per inch.
#pragma once

#include <QApplication>

#include "base/testing/temporary_root.h"
#include "common/start/start.h"

namespace orv::testing {

class TDesktopProcess {
 public:
  TDesktopProcess(int& argc, char** argv) {
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    FApplication.emplace(argc, argv);
    StartCommon(96);
  }
  ~TDesktopProcess() { StopCommon(); }

 private:
  base::testing::TemporaryRoot FRoot;
  std::optional<QApplication> FApplication;
};

}  // namespace orv::testing
