// Tests the window and the driver's real property sheets, from an empty root folder to a printed
// label.
#include "printers/printers_window.h"

#include <QAction>
#include <QListWidget>
#include <QPainter>
#include <QThreadPool>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "common/testing/dialog_driver.h"
#include "driver/resources/interface/setup_controls.h"
#include "platform/direct_printers.h"
#include "platform/monitor_client.h"
#include "platform/port_queries.h"
#include "platform/testing/loopback_printer.h"
#include "platform/testing/print.h"
#include "printers/spooler_client.h"

namespace orv::printers {
namespace {

using ::testing::Contains;
using ::testing::HasSubstr;
using ::testing::Not;
using Use = std::function<void(QDialog&)>;

constexpr char kReady[] = "Y-000000N";

bool Eventually(const std::function<bool()>& holds) {
  return QTest::qWaitFor(holds, 30000);
}

void ClickNumber(const QWidget& sheet, int control) {
  for (auto* const button : sheet.findChildren<QAbstractButton*>(QString::number(control)))
    if (button->isVisible()) return button->click();
  FAIL() << control;
}

void PrintBox(const char* name) {
  TDriverPrinter printer(name);
  QPainter painter(&printer);
  painter.fillRect(0, 0, 50, 50, Qt::black);
  ASSERT_TRUE(painter.end());
}

class Printers : public ::testing::Test {
 protected:
  Printers() {
    // A job is sent only after the printer has reported that it is ready.
    AnswerStatusWith(kReady);
    EXPECT_TRUE(platform::InstallMonitors());
    FWindow.emplace().show();
  }
  ~Printers() override {
    platform::StopSpooler(0);
    QThreadPool::globalInstance()->waitForDone();
  }

  void AnswerStatusWith(const std::string& status, const std::string& request = "\033s\r\n") {
    FSocket.AnswerWith(
        [=](std::string_view received) { return received.ends_with(request) ? status : ""; });
  }

  QAction& Command(const char* name) { return *FWindow->findChild<QAction*>(name); }
  void Run(const char* name, const Use& use) {
    UseDialog([&] { Command(name).trigger(); }, use);
  }
  void Confirm(const char* name) {
    Run(name,
        [](QDialog& box) { dynamic_cast<QMessageBox&>(box).button(QMessageBox::Yes)->click(); });
  }
  // Returns the table to which the command belongs.
  QTreeWidget& TableOf(const char* command) {
    return *Command(command).parent()->parent()->findChild<QTreeWidget*>();
  }

  void TypeAddress(const QDialog& dialog) {
    Type(dialog, "&Host name or IP address:", "127.0.0.1");
    Type(dialog, "&Port number:", QString::number(FSocket.Port()));
  }

  void AddPrinter(const char* model) {
    Run("addPrinter", [&](QDialog& dialog) {
      Choose(dialog, "&Model:", model);
      UseDialog([&] { Click(dialog, "N&ew port..."); },
                [&](QDialog& port) {
                  TypeAddress(port);
                  port.accept();
                });
      dialog.accept();
    });
  }

  bool JobShows(const char* state) {
    const QTreeWidget& jobs = TableOf("pauseJob");
    return Eventually(
        [&] { return jobs.topLevelItem(0) && jobs.topLevelItem(0)->text(3).startsWith(state); });
  }

  void SendFile(const std::filesystem::path& file) {
    Run("sendFile", [&](QDialog& dialog) {
      dialog.findChild<QLineEdit*>("fileNameEdit")->setText(file.c_str());
      dialog.accept();
    });
  }

  bool Receives(const char* bytes) {
    return Eventually(
        [&] { return ::testing::Value(FSocket.WaitForJobs(0), Contains(HasSubstr(bytes))); });
  }

  base::testing::TemporaryRoot FRoot;
  platform::testing::LoopbackPrinter FSocket;
  std::optional<TPrintersWindow> FWindow;
};

struct Family {
  const char* Model;
  int Button;  // the button on the page "Advanced Setup"
  const char* Command;
};

class PrintersOfFamily : public Printers, public ::testing::WithParamInterface<Family> {};

TEST_P(PrintersOfFamily, PrintWithTheDefaultsThatWereSet) {
  const Family family = GetParam();
  AddPrinter(family.Model);
  const QTreeWidgetItem& row = *TableOf("defaults").topLevelItem(0);
  EXPECT_TRUE(Eventually([&] { return row.text(4) == "Ready"; }));
  Run("defaults", [&](QDialog& sheet) {
    sheet.findChild<QListWidget*>("pages")->setCurrentRow(1);
    ClickNumber(sheet, family.Button);
    ClickNumber(sheet, 1);
  });
  Run("properties", [](QDialog& sheet) { ClickNumber(sheet, 1); });

  PrintBox(family.Model);
  EXPECT_TRUE(Receives(family.Command));
}

INSTANTIATE_TEST_SUITE_P(
    Shipped, PrintersOfFamily,
    ::testing::Values(Family{"ORV T104/203", thermui::industrial_page::kLowerMarker, "\nS l2;"},
                      Family{"ORV K104/203", thermui::setup_page::kEvery, "\nC 1"},
                      Family{"ORV H80/203", thermui::mobile_page::kPeelOff, "\nP\r\n"}),
    [](const auto& info) { return std::string(1, info.param.Model[4]); });

struct Language {
  const char* Model;
  std::string Request, Ready, OutOfPaper;
  const char* OutOfPaperText;
  const char* File;
};

class PrintersOfEachMake : public Printers, public ::testing::WithParamInterface<Language> {};

TEST_P(PrintersOfEachMake, TellTheirStatusAndTakeFilesInTheirLanguage) {
  const Language& language = GetParam();
  AnswerStatusWith(language.Ready, language.Request);
  AddPrinter(language.Model);
  const QTreeWidgetItem& printer = *TableOf("defaults").topLevelItem(0);
  EXPECT_TRUE(Eventually([&] { return printer.text(4) == "Ready"; }));
  EXPECT_EQ(Command("defaults").isEnabled(), printer.text(1).startsWith("ORV"));

  AnswerStatusWith(language.OutOfPaper, language.Request);
  Command("askStatus").trigger();
  EXPECT_TRUE(Eventually([&] { return printer.text(4) == language.OutOfPaperText; }));

  AnswerStatusWith(language.Ready, language.Request);
  // The file name contains "|IP=". The port monitor must not take this for an address and connect
  // to it.
  const std::filesystem::path file = FRoot / "box|IP=127.0.0.9";
  base::WriteFileSafely(file, language.File);
  SendFile(file);
  EXPECT_TRUE(Receives(language.File));
}

std::string ZebraStatus(char isPaperOut) {
  return std::string("\002030,") + isPaperOut +
         ",0,1245,000,0,0,0,000,0,0,0\003\r\n\002000,0,0,0,0,2,4,0,00000000,1,000\003\r\n"
         "\0021234,0\003\r\n";
}

INSTANTIATE_TEST_SUITE_P(
    , PrintersOfEachMake,
    ::testing::Values(Language{"ORV T104/203", "\033s\r\n", kReady, "NP------N", "Out of paper",
                               "J\r\nA 1\r\n"},
                      Language{"Zebra (ZPL)", "~HS\r\n", ZebraStatus('0'), ZebraStatus('1'),
                               "The printer reports code 2", "^XA^FDBox^FS^XZ"},
                      Language{"Sato (ENH)", "\005", "\00201A000000\003", "\00201c000000\003",
                               "The printer reports code 99", "\033A\033H100Box\033Q1\033Z"}),
    [](const auto& info) {
      return std::string(info.param.Model, std::strcspn(info.param.Model, " "));
    });

TEST_F(Printers, AnswerTheUserWhileTheyHoldAJobUp) {
  AnswerStatusWith("\00201A000000\003", "\005");
  AddPrinter("Sato (ENH)");
  const QTreeWidgetItem& printer = *TableOf("defaults").topLevelItem(0);
  ASSERT_TRUE(Eventually([&] { return printer.text(4) == "Ready"; }));
  AnswerStatusWith("\00201c000000\003", "\005");
  platform::testing::Print(u"Sato (ENH)", "\033ABox\033Z");
  ASSERT_TRUE(Eventually([&] { return printer.text(4) == "Now printing"; }));
  EXPECT_TRUE(Eventually([&] {
    const bool hasAnswered = printer.text(4) == "The printer reports code 99";
    if (!hasAnswered) Command("askStatus").trigger();
    return hasAnswered;
  }));
}

// The markers in such files could make the language monitor write into any folder.
TEST_F(Printers, FilesWithInstructionsForThisComputerAreNotSent) {
  AddPrinter("ORV T104/203");
  const std::string header("\033##\001\001\000x", 7);
  for (const std::string& bytes : {header, "\033t" + header}) {
    const std::filesystem::path file = FRoot / "job.prn";
    base::WriteFileSafely(file, bytes);
    EXPECT_TRUE(MessageOf([&] { SendFile(file); }).contains("instructions for this computer"));
  }
  EXPECT_TRUE(platform::SpoolerJobs().empty());
}

TEST_F(Printers, AJobWaitsForItsPrinterUntilItIsDeleted) {
  AddPrinter("ORV T104/203");
  FSocket.TurnOff();
  const std::u16string longPath(200, u'x');
  platform::testing::Print(u"ORV T104/203", "A 1\r\n", longPath.c_str());
  QTreeWidget& jobs = TableOf("pauseJob");
  ASSERT_TRUE(JobShows("Waiting for the printer"));
  EXPECT_LT(jobs.columnViewportPosition(3), jobs.width() * 2 / 3);
  jobs.setCurrentItem(jobs.topLevelItem(0));
  Command("pauseJob").trigger();
  EXPECT_TRUE(JobShows("Paused"));
  Command("resumeJob").trigger();
  EXPECT_TRUE(JobShows("Waiting"));
  Confirm("deleteJob");
  EXPECT_TRUE(Eventually([&] { return jobs.topLevelItemCount() == 0; }));
  Confirm("deletePrinter");
  EXPECT_TRUE(ListPrinters().empty());
}

TEST_F(Printers, ClosingTheWindowAsksWhileAJobIsBeingSent) {
  AddPrinter("ORV T104/203");
  ASSERT_TRUE(Eventually([&] { return TableOf("defaults").topLevelItem(0)->text(4) == "Ready"; }));
  FSocket.Stall(true);
  platform::testing::Print(u"ORV T104/203", platform::testing::SomeData(32'000'000));
  ASSERT_TRUE(FSocket.WaitForBytes(100));
  UseDialog([&] { FWindow->close(); },
            [](QDialog& question) { QTest::keyClick(&question, Qt::Key_Return); });
  EXPECT_TRUE(FWindow->isVisible());
}

TEST_F(Printers, AJobTellsWhyThePrinterDoesNotTakeIt) {
  AddPrinter("ORV T104/203");
  AnswerStatusWith("");
  PrintBox("ORV T104/203");
  EXPECT_TRUE(JobShows("Waiting for the printer\nThe printer does not tell its status."));
  AnswerStatusWith("YP000000N");
  EXPECT_TRUE(JobShows("Waiting for the printer\nOut of paper"));
  AnswerStatusWith("Y?000000N");
  EXPECT_TRUE(JobShows("Waiting for the printer\nThe printer reports an error."));
  EXPECT_EQ(TableOf("defaults").topLevelItem(0)->text(4), "Not ready");
  AnswerStatusWith(kReady);
  EXPECT_TRUE(Receives("\nA 1"));
}

TEST_F(Printers, TheStatusNamesThePrintersError) {
  AnswerStatusWith("NP------N");
  AddPrinter("ORV T104/203");
  const QTreeWidgetItem& printer = *TableOf("defaults").topLevelItem(0);
  EXPECT_TRUE(Eventually([&] { return printer.text(4) == "Out of paper"; }));
  AnswerStatusWith("N?------N");
  Command("askStatus").trigger();
  EXPECT_TRUE(Eventually([&] { return printer.text(4) == "The printer reports error ?"; }));
  AnswerStatusWith(kReady);
  EXPECT_TRUE(Eventually([&] { return printer.text(4) == "Ready"; }));
}

TEST_F(Printers, AFailedJobIsPrintedWhenItIsRestarted) {
  AddPrinter("ORV T104/203");
  ASSERT_TRUE(Eventually([&] { return TableOf("defaults").topLevelItem(0)->text(4) == "Ready"; }));
  FSocket.ResetAfter(100);
  platform::testing::Print(u"ORV T104/203", std::string(1000, 'x') + "A 1\r\n");
  ASSERT_TRUE(JobShows("Failed"));
  TableOf("restartJob").setCurrentItem(TableOf("restartJob").topLevelItem(0));
  Command("restartJob").trigger();
  EXPECT_TRUE(Receives("xA 1\r\n"));
}

TEST_F(Printers, PortsOfEveryKindAreAddedTestedChangedAndDeleted) {
  const std::string device = FRoot.Path() / "device";
  base::WriteFileSafely(device, "");
  base::WriteFileSafely(FRoot.Path() / "devices.ini",
                        "[Devices]\nCOM7=" + device + "\nLPT2=" + device +
                            "\nUSB#VID_1209&PID_0001#42=" + device + '\n');
  FWindow->findChild<QTabWidget*>()->setCurrentIndex(1);
  const std::tuple<const char*, const char*, const char*> kinds[] = {
      {"Network (TCP/IP)", nullptr, "LAN"},
      {"Network, waits before it reads", nullptr, "LAN"},
      {"Network, second connection for replies", nullptr, "LAN"},
      {"Serial port", "COM7", "COM"},
      {"Parallel port", "LPT2", "LPT"},
      {"USB", "USB#VID_1209&PID_0001#42", "USB"}};
  for (const auto& [kind, name, prefix] : kinds) {
    SCOPED_TRACE(kind);
    Run("addPort", [&](QDialog& dialog) {
      Choose(dialog, "&Connection:", kind);
      name ? Type(dialog, "&Device:", name) : TypeAddress(dialog);
      Click(dialog, "&Test");
      EXPECT_TRUE(Eventually([&] { return Control(dialog, "&Test").isEnabled(); }));
      EXPECT_THAT(dialog.findChildren<QLabel*>(),
                  Contains(::testing::Property(&QLabel::text, "The printer can be reached.")));
      dialog.accept();
    });
    QTreeWidget& ports = TableOf("addPort");
    ASSERT_EQ(ports.topLevelItemCount(), 1);
    const QString port = ports.topLevelItem(0)->text(0);
    EXPECT_TRUE(port.startsWith(prefix));
    EXPECT_EQ(ports.topLevelItem(0)->text(1), kind);
    const bool isSerial = port.startsWith("COM");
    Run("changePort", [&](QDialog& dialog) {
      if (isSerial) Choose(dialog, "&Baud rate:", "19200");
      if (!name) Type(dialog, "&Port number:", "6101");
      dialog.accept();
    });
    const auto stored = platform::ReadPortSettings(port.toStdU16String()).value();
    EXPECT_EQ(stored.BaudRate, isSerial ? 8 : 0);
    EXPECT_EQ(stored.PortNumber, name ? 0 : 6101);
    Confirm("deletePort");
    EXPECT_EQ(ports.topLevelItemCount(), 0);
  }
}

TEST_F(Printers, APartOfAModelsNameIsEnough) {
  Run("addPrinter", [](QDialog& dialog) {
    Type(dialog, "&Model:", "h80");
    QTest::keyClick(&Control(dialog, "&Model:"), Qt::Key_Return);
    EXPECT_TRUE(Eventually(
        [&] { return Control<QLineEdit>(dialog, "Printer &name:").text() == "ORV H80/203"; }));
  });
}

TEST_F(Printers, ThePortTestTellsNothingAboutChangedSettings) {
  Run("addPort", [&](QDialog& dialog) {
    TypeAddress(dialog);
    Click(dialog, "&Test");
    Type(dialog, "&Port number:", "1");
    QThreadPool::globalInstance()->waitForDone();
    QApplication::processEvents();
    EXPECT_THAT(dialog.findChildren<QLabel*>(),
                Not(Contains(::testing::Property(&QLabel::text, "The printer can be reached."))));
  });
}

TEST_F(Printers, APortThatExistsIsNotOverwritten) {
  AddPrinter("ORV T104/203");
  Run("addPort", [&](QDialog& dialog) {
    TypeAddress(dialog);
    EXPECT_TRUE(MessageOf([&] { dialog.accept(); }).contains("The name is taken."));
  });
}

}  // namespace
}  // namespace orv::printers
