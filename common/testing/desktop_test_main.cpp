// Runs GoogleTest cases with the shared services started, on a screen of 96 pixels per inch and
// with a root folder of their own.
#include <gtest/gtest.h>

#include <QApplication>

#include "base/testing/temporary_root.h"
#include "common/start/start.h"

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  const base::testing::TemporaryRoot root;
  QApplication application(argc, argv);
  testing::InitGoogleTest(&argc, argv);
  orv::StartCommon(96);
  const int result = RUN_ALL_TESTS();
  orv::StopCommon();
  return result;
}
