#include <gmock/gmock.h>

#include <QAction>
#include <QClipboard>
#include <QTabWidget>
#include <thread>

#include "common/files/ini_file.h"
#include "host/testing/host_fixture.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/log_client/tests/log_service.h"
#include "plugins/tools/trace_console/console_plugin.h"
#include "plugins/tools/trace_console/memo/memo.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using enum TzelKindOfLogMessage;

class ConsoleTest : public HostTest {
 protected:
  TzelTraceConsole& AddConsole() {
    auto& console = Add<TzelTraceConsole>();
    TzelIniFile settings(console.GetPluginCommonIniFileName());
    settings.WriteBool("LogServer", "Enabled", true);
    settings.WriteInteger("LogServer", "Port", LogService.serverPort());
    settings.UpdateFile();
    return console;
  }

  QTabWidget& Pages() {
    return *Host->findChild<QDockWidget*>("frmTraceConsole")->findChild<QTabWidget*>();
  }

  TorvLineColorMemo& Memo(int tab) {
    QCoreApplication::processEvents();
    return dynamic_cast<TorvLineColorMemo&>(
        *Pages().widget(tab)->findChild<QAbstractScrollArea*>());
  }

  // Returns the messages of a tab without their times.
  QStringList Messages(int tab) {
    QStringList messages;
    for (int row = 0; row < Memo(tab).Lines().Count(); ++row)
      messages += Memo(tab).Lines()[row].section(" : ", 1);
    return messages;
  }

  void Trigger(const char* action) { Pages().findChild<QAction*>(action)->trigger(); }

  TLogService LogService;
};

TEST_F(ConsoleTest, ShowsEachOriginInATabAndForwardsWhatIsNotForItAlone) {
  AddConsole().LogStr(nullptr, "before the window", 0, Information, TzelLogMethod::Console);
  Start();
  const TzelPluginBaseClass other({.ID = "other", .Name = "Other", .GUID = ""});
  std::jthread([&] { Host->LogKind(&other, " jam\n", 7, Error); }).join();
  EXPECT_THAT(Messages(0), ElementsAre("before the window"));
  EXPECT_THAT(Messages(1), ElementsAre("jam"));
  EXPECT_TRUE(Memo(1).Lines().GetAttrs(0).Bold);
  EXPECT_EQ(Pages().currentIndex(), 0);
  ASSERT_TRUE(LogService.WaitFor(R"("7"," jam
","","4","2")"));
  EXPECT_TRUE(LogService.Received.startsWith(R"("LogInfo01","other")"));

  Trigger("actDelete");
  Trigger("actAutoSwitch");
  Host->LogError(&other, "again");
  EXPECT_THAT(Messages(0), ElementsAre());
  EXPECT_THAT(Messages(1), ElementsAre("jam", "again"));
  EXPECT_EQ(Pages().currentIndex(), 1);
}

TEST_F(ConsoleTest, TellsOfADocumentsLifeWithoutKeepingItOpen) {
  AddConsole();
  Start();
  EXPECT_TRUE(Documents().CloseQuery(Documents().NewDocument()));
  EXPECT_THAT(Messages(0).join('|').toStdString(),
              ::testing::MatchesRegex("New Document:.*Close query for:.*Closing Document:.*"));
}

TEST_F(ConsoleTest, ItsKeysWinOverTheSameShortcutsOfTheMainWindow) {
  auto& console = AddConsole();
  Start();
  int triggered = 0;
  for (const char* const key : {"Ctrl+A", "Ctrl+X", "Del"})
    Host->addAction({}, QKeySequence(key), [&] { ++triggered; });
  console.OnPluginIconClick();
  Host->LogError(nullptr, "jam");
  Host->activateWindow();
  Memo(0).setFocus();
  ASSERT_TRUE(QTest::qWaitFor([&] { return Memo(0).hasFocus(); }));
  QTest::keySequence(&Memo(0), QKeySequence("Ctrl+A, Ctrl+X, Del"));
  EXPECT_TRUE(QGuiApplication::clipboard()->text().endsWith("jam\r\n"));
  EXPECT_EQ(triggered, 0);
}

TEST_F(ConsoleTest, AutoScrollKeepsTheNewestLineInView) {
  auto& console = AddConsole();
  Start();
  console.OnPluginIconClick();
  Host->LogError(nullptr, "first");
  Memo(0);
  Trigger("actRefresh");
  for (int line = 1; line < 560; ++line) Host->LogError(nullptr, "more");
  EXPECT_EQ(Memo(0).Lines().Count(), 510);
  EXPECT_EQ(Memo(0).VisibleCells().bottom(), 509);
}

TEST_F(ConsoleTest, AnOfflineHostForwardsNothingFromTheStart) {
  Create({"/offLine"});
  AddConsole();
  Host->LoadPlugins([](const QString&) {});
  Host->LogNumber(nullptr, "early", 1);
  QTest::qWait(300);
  EXPECT_EQ(LogService.Client, nullptr);
}

TEST_F(ConsoleTest, FitsASmallScreenAndCutsNoText) {
  auto& console = AddConsole();
  Start();
  console.OnPluginIconClick();
  for (const auto kind : {Information, Warning, Error, Debug})
    Host->LogKind(nullptr, "jam", 0, kind);
  InEachLanguage([&] { LookAt("console", *Host->findChild<QDockWidget*>("frmTraceConsole")); });
}

}  // namespace
}  // namespace orv::testing
