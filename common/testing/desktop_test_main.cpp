// Runs GoogleTest cases with the shared services started, on a screen of 96 pixels per inch.
#include <gtest/gtest.h>

#include <QApplication>

#include "common/start.h"

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  QApplication application(argc, argv);
  testing::InitGoogleTest(&argc, argv);
  orv::StartCommon(96);
  const int result = RUN_ALL_TESTS();
  orv::StopCommon();
  return result;
}
