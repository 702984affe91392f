// Runs GoogleTest cases with the shared services started.
#include <gtest/gtest.h>

#include "common/testing/desktop_process.h"

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
