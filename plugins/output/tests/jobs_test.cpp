// Tests jobs on their way from the driver to a network printer, with everything that can interrupt
// them.
#include <QAction>
#include <QTreeWidget>

#include "base/scope_guard.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "common/testing/dialog_answers.h"
#include "drawing/surface/surface.h"
#include "platform/printer_handle.h"
#include "platform/testing/print.h"
#include "plugins/output/testing/native_fixture.h"
#include "testing/test_printer.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::SizeIs;

class JobsTest : public NativePrintingTest {
 protected:
  JobsTest() { AddText(Label(), "Größe"); }

  // Makes jobs larger than the sockets' buffers, so that they stop when the printer reads nothing.
  void MakeJobsLarge() {
    base::WriteFileSafely(Root / "large", platform::testing::SomeData(32'000'000));
    Label().LayoutProperties().SetAfterJob(FromHostPath(Root / "large"));
  }

  // Returns the list of jobs in the window of the "Spooler" command.
  QTreeWidget& JobsView() {
    Host->findChild<QAction*>("actShowSpooler")->trigger();
    return *Host->findChild<QWidget*>("frmSpooler")->findChild<QTreeWidget*>();
  }
  bool FirstJobShows(const QString& state, const QString& reason) {
    return Eventually([&, &view = JobsView()] {
      const QTreeWidgetItem* const row = view.topLevelItem(0);
      return row && row->text(3) == state && row->text(4).contains(reason);
    });
  }
  void RunOnFirstJob(const char* action) {
    JobsView().topLevelItem(0)->setSelected(true);
    Host->findChild<QAction*>(action)->trigger();
  }
};

TEST_F(JobsTest, ThePrinterGetsTheExportsElementsBetweenTheJobFiles) {
  AddCsvRecords(Label(), Root.Path(), "Name;Qty\nBolt;1\nNut;1\n");
  AddHalfBlackPicture(Label(), {30, 20, 10, 10});
  base::WriteFileSafely(Root / "before", "before\x1b##\x05");
  base::WriteFileSafely(Root / "after", "after");
  Label().LayoutProperties().SetBeforeJob(FromHostPath(Root / "before"));
  Label().LayoutProperties().SetAfterJob(FromHostPath(Root / "after"));
  FDevice->SetBidir(true);

  ASSERT_EQ(Print({.PrintDatabase = true}), kTranslated) << FQty.ErrorMessage.toStdString();
  ASSERT_TRUE(JobsHaveEnded(1));
  FQty.Quantity = 1;
  EXPECT_THAT(Received(), ElementsAre("before\x1b##\x05" + Exported() + "after\r\n"));
  EXPECT_EQ(FHostMessages.Count(WM_QUILLANSTREAMREADY), 1);
}

TEST_F(JobsTest, TheScreenDoesNotFollowTheRecordsOfAPrint) {
  struct TCounted : TZWDeSurface {
    using TZWDeSurface::TZWDeSurface;
    void AfterUpdateBuffers() override { ++Updates; }
    int Updates = 0;
  } surface{nullptr};
  surface.resize(400, 300);
  surface.show();
  Label().SetSurface(&surface);
  const base::ScopeGuard detach([&] { Label().SetSurface(nullptr); });
  AddCsvRecords(Label(), Root.Path(), "Name\nBolt\nNut\nPin\nRivet\n");
  surface.Updates = 0;
  ASSERT_EQ(Print({.PrintDatabase = true}), kTranslated);
  EXPECT_LE(surface.Updates, 1);
}

TEST_F(JobsTest, CountersMoveOnlyWhenTheLabelsAreKnownToBePrinted) {
  const TzelCounter& counter = AddCounter(Label());
  const std::pair<TzelPrintQty, int> cases[] = {
      {{.Quantity = 5, .Copies = 3}, 6},
      {{.Quantity = 5, .InfinitePrint = true}, 6},
      {{.Quantity = 5, .AskQuantity = true}, 6},
      {{.Quantity = 5, .OutputMode = TzelOutputMode::StoreInPrinter, .OutputFileName = "A"}, 6},
      {{.Quantity = 2}, 8}};
  for (const auto& [request, next] : cases) {
    ASSERT_EQ(Print(request), kTranslated);
    EXPECT_EQ(counter.GetCurrentValue(), next);
  }
  Label().LayoutProperties().SetAfterJob(FromHostPath(Root / "missing"));
  EXPECT_EQ(Print({.Quantity = 5}), kTranslationFailed);
  EXPECT_THAT(FQty.ErrorMessage.toStdString(), HasSubstr("missing"));
  EXPECT_EQ(counter.GetCurrentValue(), 8);
  ASSERT_TRUE(JobsHaveEnded(std::size(cases)));
  EXPECT_THAT(Received(), SizeIs(std::size(cases)));
}

TEST_F(JobsTest, AJobThatWouldRepeatTheNumbersOfAnotherComputerIsNotSent) {
  AddCsvRecords(Label(), Root.Path(), "Name\nBolt\nNut\n");
  TzelCounter& counter = AddCounter(Label());
  counter.SetFilePath(FromHostPath(Root / "serial"));
  counter.SetSaveToFile(true);
  ASSERT_EQ(Print({.Quantity = 3}), kTranslated);
  EXPECT_EQ(counter.GetCurrentValue(), 4);

  const auto countElsewhere = [&](auto&&...) { base::WriteFileSafely(Root / "serial", "20"); };
  EXPECT_EQ(Print({.PromptFrequency = 1, .PrintDatabase = true}, countElsewhere),
            kTranslationFailed);
  EXPECT_THAT(FQty.ErrorMessage.toStdString(), HasSubstr("Another job"));
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_EQ(counter.GetCurrentValue(), 21);
  ASSERT_TRUE(JobsHaveEnded(2));
  EXPECT_THAT(Received(), SizeIs(2));
}

TEST_F(JobsTest, ACounterThatGoesAsPicturesMovesOnceAndOnlyForAPrint) {
  TzelCounter& counter = AddCounter(Label());
  TzelText& shown = dynamic_cast<TzelText&>(counter.GetClient(0));
  shown.Brush().SetStyle(TBrushStyle::bsClear);
  ASSERT_EQ(Print({.Quantity = 5}), kTranslated);
  EXPECT_EQ(shown.GetText(), "6");

  const auto cancel = [](QObject&, TzelDocument&, TzelCustomDevice&, bool& goOn) { goOn = false; };
  EXPECT_EQ(Print({.Quantity = 5, .PromptFrequency = 2}, cancel), kTranslationAborted);
  EXPECT_EQ(Print({.Quantity = 5,
                   .OutputMode = TzelOutputMode::File,
                   .OutputFolder = FromHostPath(Root.Path()),
                   .OutputFileName = "A"}),
            kTranslated);
  Label().LayoutProperties().SetAfterJob(FromHostPath(Root / "missing"));
  EXPECT_EQ(Print({.Quantity = 5}), kTranslationFailed);
  EXPECT_EQ(shown.GetText(), "6");
}

TEST_F(JobsTest, AJobWaitsForAPrinterThatIsOffPausedOrDisabled) {
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_TRUE(FirstJobShows("Waiting", "cannot be reached"));
  EXPECT_THAT(Alerts().toStdString(), HasSubstr("Boxes.zel on Line 1 is waiting"));
  FDevice->SetPaused(true);
  ASSERT_EQ(Print(), kTranslated);
  FSocket.TurnOn();
  FDevice->SetPaused(false);
  FDevice->SetDeviceEnabled(false);
  EXPECT_TRUE(FirstJobShows("Waiting", "paused or disabled"));
  QTest::qWait(1000);
  EXPECT_THAT(Received(), IsEmpty());

  FDevice->SetDeviceEnabled(true);
  ASSERT_TRUE(JobsHaveEnded(2));
  EXPECT_THAT(Received(), SizeIs(2));
  EXPECT_EQ(JobsView().topLevelItemCount(), 0);
}

TEST_F(JobsTest, AJobOfAnInstalledPrinterTellsWhyItWaits) {
  TestPrinter installed("ORVT104300");
  installed.Socket().AnswerWith([](std::string_view) { return "NP000000N"; });
  TDriverPrinter printer(installed.Name());
  printer.setDocName("Price.zel");
  QPainter(&printer).fillRect(0, 0, 100, 100, Qt::black);
  EXPECT_TRUE(FirstJobShows("Waiting", "Out of paper"));
  EXPECT_THAT(Alerts().toStdString(),
              HasSubstr("Price.zel on ORVT104300 is waiting. Out of paper."));
  const platform::JOB_INFO_1 ready{.JobId = 1, .pStatus = u"Online"};  // as some printers report
  platform::SetJobW(platform::PrinterHandleGuard(u"ORVT104300").Get(), 1, 1, &ready, 0);
  EXPECT_TRUE(FirstJobShows("Being sent", ""));
  RunOnFirstJob("actDeleteJob");
  EXPECT_TRUE(Eventually([&] { return JobsView().topLevelItemCount() == 0; }));
}

TEST_F(JobsTest, AJobThatAnEarlierRunLeftWaitingRaisesAnAlertOnlyIfItStillWaits) {
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(FirstJobShows("Waiting", "cannot be reached"));
  const auto countAlerts = [] { return Alerts().count("is waiting"); };
  EXPECT_EQ(countAlerts(), 1);
  const auto leaveJob = [&](int id) {
    for (const std::string file : {".data", ".job"})
      std::filesystem::copy_file(Root / ("spool/1" + file),
                                 Root / ("spool/" + std::to_string(id) + file));
    return Eventually([&] { return JobsView().topLevelItemCount() == id; });
  };
  ASSERT_TRUE(leaveJob(2));
  EXPECT_EQ(countAlerts(), 1);
  EXPECT_TRUE(Eventually([&] { return countAlerts() == 2; }));
  ASSERT_TRUE(leaveJob(3));
  FSocket.TurnOn();
  ASSERT_TRUE(JobsHaveEnded(3));
  EXPECT_EQ(countAlerts(), 2);
}

TEST_F(JobsTest, ABrokenJobRaisesAnAlertAndGoesOutOnlyWhenItIsRestarted) {
  FSocket.ResetAfter(20);
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(JobsHaveEnded(1));
  EXPECT_TRUE(FirstJobShows("Failed", "broke the connection"));
  EXPECT_THAT(Alerts().toStdString(), HasSubstr("Boxes.zel on Line 1 has failed"));
  EXPECT_FALSE(Driver().GetSpooler()->HasJob(*FDevice));
  EXPECT_THAT(Received(), IsEmpty());

  RunOnFirstJob("actRestartJob");
  ASSERT_TRUE(JobsHaveEnded(2));
  EXPECT_THAT(Received(), ElementsAre(Exported()));
}

TEST_F(JobsTest, FailedJobsAreRestartedInTheOrderInWhichTheyWerePrinted) {
  std::vector<std::string> jobs;
  for (int job = 1; job <= 2; ++job) {
    AddText(Label(), QString::number(job));
    FSocket.ResetAfter(20);
    ASSERT_EQ(Print(), kTranslated);
    ASSERT_TRUE(JobsHaveEnded(job));
    jobs.push_back(Exported());
  }
  JobsView().topLevelItem(1)->setSelected(true);
  RunOnFirstJob("actRestartJob");
  ASSERT_TRUE(JobsHaveEnded(4));
  EXPECT_EQ(Received(), jobs);
}

TEST_F(JobsTest, AnAbortEndsTheRunningJobAndTheUserDeletesTheNext) {
  MakeJobsLarge();
  FSocket.Stall(true);
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(FSocket.WaitForBytes(1));
  IZelSpoolerPlugin& spooler = *Driver().GetSpooler();
  spooler.AbortJob(Host.get(), *FDevice);
  ASSERT_TRUE(JobsHaveEnded(1));
  EXPECT_TRUE(spooler.HasJob(*FDevice));

  RunOnFirstJob("actDeleteJob");
  ASSERT_TRUE(JobsHaveEnded(2));
  EXPECT_FALSE(spooler.HasJob(*FDevice));
}

TEST_F(JobsTest, ClosingTheProgramAsksOnlyWhileAJobIsBeingSent) {
  MakeJobsLarge();
  FSocket.Stall(true);
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(FSocket.WaitForBytes(1));
  TDialogAnswers answers;
  answers.Press("No");
  EXPECT_FALSE(Host->close());

  FSocket.Stall(false);
  ASSERT_TRUE(JobsHaveEnded(1));
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  ASSERT_TRUE(FirstJobShows("Waiting", "cannot be reached"));
  EXPECT_TRUE(Host->close());
  EXPECT_EQ(answers.Cancelled, 0);
}

TEST_F(JobsTest, TheJobsOfARemovedDeviceStillGoOutAndThenItsPrinterGoes) {
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  FDevice->SetDeviceIntStatus(TzelDeviceIntStatus::zeldisDeleting);
  Devices().Delete(FDevice);
  ASSERT_TRUE(Eventually([&] { return Devices().Count() == 0; }));
  FSocket.TurnOn();
  ASSERT_TRUE(Eventually([] { return platform::DirectPrinters().empty(); }));
  EXPECT_THAT(Received(), SizeIs(1));
}

TEST_F(JobsTest, ACancelledTranslationReachesNoSpooler) {
  AddCsvRecords(Label(), Root.Path(), "Name;Qty\nBolt;1\nNut;1\nPin;1\n");
  const auto cancel = [](QObject&, TzelDocument&, TzelCustomDevice&, bool& goOn) { goOn = false; };
  EXPECT_EQ(Print({.PromptFrequency = 1, .PrintDatabase = true}, cancel), kTranslationAborted);
  EXPECT_THAT(Alerts().toStdString(), HasSubstr("Printing aborted : "));
  EXPECT_THAT(platform::SpoolerJobs(), IsEmpty());
  EXPECT_TRUE(Label().GetDBState().IsEmpty());
}

TEST_F(JobsTest, WhatCannotBePrintedDoesNotCountAsPrinted) {
  const auto expectFailure = [&](const char* reason, const TzelPrintQty& request = {}) {
    EXPECT_EQ(Print(request), kTranslationFailed);
    EXPECT_THAT(FQty.ErrorMessage.toStdString(), HasSubstr(reason));
  };
  AddCsvRecords(Label(), Root.Path(), "Name;Qty\nBolt;1\n");
  expectFailure("no label", {.PrintDatabase = true, .Filter = "Name = 'none'"});
  dynamic_cast<TzelTCPDevicePort&>(*FDevice->Port()).SetIPAddr("");
  expectFailure("no port");
  Label().Devices().SetCurrentDevice(Label().Devices().New(TzelDeviceType::zeldtGDIPrinter));
  expectFailure("not a directly driven printer");
  Label().Devices().Clear();
  expectFailure("No device");
}

}  // namespace
}  // namespace orv::testing
