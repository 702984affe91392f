#include "common/computer/processes.h"

#include <gtest/gtest.h>

#include <QFile>
#include <QProcess>

#include "common/tests/computer/system_tree.h"

namespace orv {
namespace {

TEST(Processes, AreStoppedByTheirProgram) {
  SystemTree folder;
  const QString program = folder.Path() + "/orv-test-Sleeper";
  ASSERT_TRUE(QFile::copy("/bin/sleep", program));
  for (const QString& name : {QString("ORV-test-sleeper"), program}) {
    QProcess sleeper;
    sleeper.start(program, {"60"});
    ASSERT_TRUE(sleeper.waitForStarted());
    EXPECT_TRUE(TzelUtils::StopProcess(name));
    EXPECT_TRUE(sleeper.waitForFinished(10000));
    EXPECT_FALSE(TzelUtils::StopProcess(name));
  }
}

}  // namespace
}  // namespace orv
