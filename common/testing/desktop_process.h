// Create one in the main function of a desktop test or benchmark. For its lifetime there is a
// temporary root folder, an application that shows no windows unless QT_QPA_PLATFORM is set, and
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
