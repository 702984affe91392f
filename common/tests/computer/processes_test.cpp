#include "common/computer/processes.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QFile>
#include <QProcess>

#include "common/tests/computer/system_tree.h"

namespace orv {
namespace {

TEST(Processes, AreStoppedByTheirProgram) {
  SystemTree folder;
  // The file name is unique, because other runs of this test stop processes with theirs.
  const QString fileName = QString("Sleeper%1").arg(QCoreApplication::applicationPid());
  const QString program = folder.Path() + '/' + fileName;
  ASSERT_TRUE(QFile::copy("/bin/sleep", program));
  for (const QString& name : {fileName.toUpper(), program}) {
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
