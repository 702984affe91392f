// Tests how the host starts and ends, and how it loads its plug-ins.
#include <QDrag>
#include <QMenu>
#include <QMimeData>
#include <QProcess>
#include <QToolTip>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "host/alerts/desktop_alert.h"
#include "host/command_line/forwarded_arguments.h"
#include "host/launcher/single_instance.h"
#include "host/settings/plugin_list.h"
#include "host/start/first_start.h"
#include "host/tests/sample_plugins.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;
using ::testing::AllOf;
using ::testing::ElementsAre;
using ::testing::HasSubstr;

using LifeTest = HostWithLabelsTest;

TEST_F(LifeTest, AFaultyPackageIsLeftOutAndTheOthersStart) {
  const std::filesystem::path built = base::InstalledFolder() / "../../test_plugins";
  std::filesystem::copy(built, Folder.Path());
  base::WriteFileSafely(Folder / "text.bpl", "no library");
  std::filesystem::copy(built / "faultyNone.bpl", Folder / "GridLayoutManager.BPL");
  TzelPfPluginManager& manager = Host->PluginManager();
  manager.PluginsFolder = PathOf("");
  TzelHostAppUtils::SavePluginsList(
      TzelHostAppUtils::UserPluginsListFile(),
      {"text.bpl", "missing.bpl", "GridLayoutManager.BPL", "faultyRegister.bpl",
       "faultyNoInterface.bpl", "faultyCreateModule.bpl", "faultyInit.bpl", "faultyNone.bpl",
       "faultyDestroyModule.bpl"});

  EXPECT_THAT(MessageOf([&] { Start(); }).toStdString(),
              AllOf(HasSubstr("text.bpl cannot be loaded"), HasSubstr("faultyRegister.bpl")));
  ASSERT_EQ(manager.Count(), 2);
  EXPECT_EQ(manager.PackageName(0), "faultyNone.bpl");
  EXPECT_EQ(static_cast<TzelPluginBaseClass*>(manager.Plugins(0))->HostApp(), Host.get());

  EXPECT_EQ(MessageOf([&] { Host->close(); }),
            "Error during faultyDestroyModule.bpl unload\nit broke");
  EXPECT_EQ(manager.Count(), 0);
}

TEST_F(LifeTest, APluginCanRefuseTheEnd) {
  auto& editor = Add<TSampleEditor>();
  Start();
  editor.Refuses = true;
  EXPECT_FALSE(Host->close());
  EXPECT_THAT(editor.Heard, ElementsAre());
  editor.Refuses = false;
  EXPECT_TRUE(Host->close());
  EXPECT_EQ(Host->GetApplicationState(), TApplicationState::ShuttingDown);
}

// Both run an event loop inside an event of a widget, which may belong to a plug-in.
TEST_F(LifeTest, ADragOrAnOpenMenuEndsBeforeThePluginsAreUnloaded) {
  const auto openMenu = [] {
    QMenu menu;
    menu.addAction("Copy");
    menu.exec(QPoint());
  };
  const auto dragSomething = [this] {
    auto* const drag = new QDrag(Host.get());
    drag->setMimeData(new QMimeData);
    drag->exec();
  };
  const std::function<void()> kActions[] = {openMenu, dragSomething};
  for (const auto& act : kActions) {
    Create();
    Add<TSampleEditor>();
    Start();
    int pluginsAfterwards = 0;
    QTimer::singleShot(0, Host.get(), [&] {
      QTimer::singleShot(0, Host.get(), &QWidget::close);
      act();
      pluginsAfterwards = Host->PluginManager().Count();
    });
    QEventLoop program;
    QObject::connect(Host.get(), &TfrmMain::Closing, &program, [&] {
      // Otherwise the test would hang if they were still running.
      QDrag::cancel();
      if (QWidget* const menu = QApplication::activePopupWidget()) menu->close();
      program.quit();
    });
    program.exec();
    EXPECT_EQ(pluginsAfterwards, 1);
  }
}

TEST_F(LifeTest, AFileThatComesWhileTheUserIsAskedKeepsTheProgramOpen) {
  struct TAskingEditor : TSampleEditor {
    void CloseQuery(bool&) override { WhileAsked(); }
    std::function<void()> WhileAsked;
  };
  auto& editor = Add<TAskingEditor>();
  Start();
  editor.WhileAsked = [&] { Host->CheckCommandLine({"-open", MakeLabel("late.zel")}); };
  EXPECT_FALSE(Host->close());
  EXPECT_TRUE(QTest::qWaitFor([&] { return Documents().Count() == 1; }));
  editor.WhileAsked = [] {};
  EXPECT_TRUE(Host->close());
}

// The list of recent files is saved at once, so it survives even when the program is killed.
TEST_F(LifeTest, RecentFilesComeBackUnlessSavingIsSwitchedOff) {
  for (const QStringList& arguments : {QStringList{"-open", MakeLabel("kept.zel")},
                                       {"-open", MakeLabel("lost.zel"), "/noconfigsaving"}}) {
    Create(arguments);
    Start();
    ASSERT_TRUE(QTest::qWaitFor([&] { return Documents().Count() == 1; }));
  }
  Create();
  Start();
  ASSERT_EQ(Documents().MRUFiles().Count(), 1);
  EXPECT_EQ(Documents().MRUFiles().Items()[0].DisplayName(), "kept.zel");
}

TEST_F(LifeTest, BrokenSettingsDoNotStopTheStart) {
  const std::filesystem::path folder = HostPath(TzelSystemFolders().GetZelUserIniFilePath());
  for (const char* const name : {"zel.ini", "zel.xml", "zel_Plugins.xml"})
    base::WriteFileSafely(folder / name, "<\xFF[frmMain]\nPlacement=AAAA\nDockLayout=////\n");
  Create();
  EXPECT_THAT(MessageOf([&] { Start(); }).toStdString(), HasSubstr("could not be read"));
  EXPECT_TRUE(Host->close());
  EXPECT_TRUE(exists(folder / "zel.xml.broken"));
}

TEST_F(LifeTest, TheFirstStartReplacesNothingButADamagedPluginList) {
  const QString file = TzelHostAppUtils::UserPluginsListFile();
  TzelHostAppUtils::SavePluginsList(file, {"mine.bpl"});
  EXPECT_FALSE(InstallMissingFiles());
  QStringList list;
  TzelHostAppUtils::LoadPluginsList(file, list);
  EXPECT_THAT(list, ElementsAre("mine.bpl"));

  base::WriteFileSafely(HostPath(file), "<zelPl");
  EXPECT_TRUE(InstallMissingFiles());
  EXPECT_TRUE(TzelHostAppUtils::LoadPluginsList(file, list));
  EXPECT_EQ(base::ReadWholeFile(HostPath(file + ".broken")), "<zelPl");
}

TEST_F(LifeTest, IdleCallsFollowEventsAndThenStop) {
  auto& editor = Add<TSampleEditor>();
  Start();
  QEventLoop loop;
  QTimer::singleShot(900ms, &loop, &QEventLoop::quit);
  loop.exec();
  EXPECT_THAT(editor.Idles, AllOf(::testing::Ge(1), ::testing::Le(6)));
}

TEST_F(LifeTest, AlertsStackAndADuplicatedFilterRaisesOne) {
  auto& import = Add<TSampleImport>();
  Start();
  import.RegisterServices();
  Host->ShowDesktopAlert(nullptr, "<b>Paper</b>", {}, TAlertKind::LongWarning, {}, false);
  const auto alerts = Host->findChildren<TDesktopAlert*>();
  ASSERT_EQ(alerts.size(), 2);
  EXPECT_EQ(alerts[0]->Text(), "Samples (*.smp)|*.smp: duplicated filter");
  EXPECT_EQ(alerts[1]->size(), QSize(420, 120));
  EXPECT_EQ(alerts[1]->Duration(), 10s);
  EXPECT_FALSE(alerts[0]->geometry().intersects(alerts[1]->geometry()));
}

TEST_F(LifeTest, AShapesHintIsRichTextAroundPlainValues) {
  struct TControl : QWidget, IzelOfficeHint {
    void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override {
      Layer->GetZelOfficeHint(point, hint);
    }
    TZWDeLayer* Layer;
  } control;
  Start();
  control.Layer = Documents().NewDocument().ObjectsDB().GetActiveLayer();
  control.Layer->SetName("<i>");
  Host->RegisterForOfficeHint(QWidget::staticMetaObject);
  QHelpEvent resting(QEvent::ToolTip, {}, {});
  QApplication::sendEvent(&control, &resting);
  const QString shown = QTextDocumentFragment::fromHtml(QToolTip::text()).toPlainText();
  EXPECT_THAT(shown.toStdString(), HasSubstr("Owner layer <i>\nVisible: True\n"));
}

TEST_F(LifeTest, ASecondProgramHandsOverItsArgumentsAndAKilledOneBlocksNothing) {
  const QString program = QCoreApplication::applicationDirPath() + "/orvlabel";
  QProcess killed;
  killed.start(program, {});
  ASSERT_TRUE(QTest::qWaitFor([&] { return exists(Root / "instance/orvlabel.socket"); }, 30000));
  killed.kill();
  killed.waitForFinished();

  TSingleInstance first({});
  ASSERT_TRUE(first.IsFirst());
  QStringList forwarded;
  const int socket = first.Listen();
  QProcess second;
  second.setWorkingDirectory(PathOf(""));
  second.start(program, {"-open", "ä b.zel", "", "-user"});
  ASSERT_TRUE(second.waitForFinished());
  EXPECT_EQ(second.exitCode(), 0);

  // The first instance is still starting when the second one has already ended.
  const TForwardedArguments receiver(socket, [&](const QStringList& got) { forwarded = got; });
  ASSERT_TRUE(QTest::qWaitFor([&] { return !forwarded.isEmpty(); }));
  EXPECT_THAT(forwarded, ElementsAre("-open", PathOf("ä b.zel"), "", "-user"));
}

TEST_F(LifeTest, WithoutADisplayTheProgramSaysSoAndFails) {
  QProcessEnvironment variables = QProcessEnvironment::systemEnvironment();
  variables.insert("QT_QPA_PLATFORM", "xcb");
  variables.insert("DISPLAY", "");
  QProcess program;
  program.setProcessEnvironment(variables);
  program.start(QCoreApplication::applicationDirPath() + "/orvlabel", {});
  ASSERT_TRUE(program.waitForFinished());
  EXPECT_EQ(program.exitStatus(), QProcess::NormalExit);
  EXPECT_EQ(program.exitCode(), 1);
  EXPECT_THAT(program.readAllStandardError().toStdString(), HasSubstr("There is no display"));
}

}  // namespace
}  // namespace orv::testing
