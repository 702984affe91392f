// Tests which labels a request prints, and how a run ends.
#include <QThreadPool>

#include "common/testing/dialog_driver.h"
#include "drawing/editor/editor.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "host/alerts/desktop_alert.h"
#include "host/progress/progress_form.h"
#include "host/testing/host_fixture.h"
#include "model/base/errors.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/barcodes/object/barcode.h"
#include "packages/framework/printing/driver_stream.h"
#include "plugins/output/print_driver/tests/driver_fixture.h"
#include "plugins/output/testing/message_spy.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;

class PrintRunTest : public PrintDriverTest {
 protected:
  PrintRunTest() {
    UseCups();
    FQty.ProgressWindow = &FLog;
  }

  // Returns the content of the text on each label of a run.
  QString Printed(const TzelText& text) {
    QStringList shown;
    FLog.OnMessage = [&](const THostMessage& message) {
      if (message.Number() == WM_GDILABELDONE) shown += text.GetText();
    };
    EXPECT_EQ(Print(), kTranslated);
    FLog.OnMessage = nullptr;
    return shown.join(' ');
  }

  TMessageSpy FLog;
};

TEST_F(PrintRunTest, CountersGoOnFromJobToJob) {
  AddCounter(FLabel);
  const TzelText& text = *FLabel.WidgetList().Find<TzelText>();
  FQty.Quantity = 3;
  FQty.Copies = 2;
  EXPECT_EQ(Printed(text), "1 2 3");
  EXPECT_EQ(Printed(text), "4 5 6");
}

TEST_F(PrintRunTest, ALabelWithTheNumberOfAnotherComputerIsNotPrinted) {
  TzelCounter& counter = AddCounter(FLabel);
  counter.SetFilePath(FromHostPath(FRoot / "serial"));
  counter.SetSaveToFile(true);
  FQty.Quantity = 3;
  FQty.PromptFrequency = 1;
  const auto countElsewhere = [&](auto&&...) { base::WriteFileSafely(FRoot / "serial", "20"); };
  EXPECT_THROW(Print(countElsewhere), EzelException);
  EXPECT_EQ(TakePages().size(), 1u);
  EXPECT_EQ(Print(), kTranslated);
  EXPECT_EQ(counter.GetCurrentValue(), 23);
}

TEST_F(PrintRunTest, RecordsAreChosenAndCounted) {
  const TzelText& text = AddCsvRecords(FLabel, FRoot.Path(), "Name;Qty\nA;2\nB;0\nC;1\nD;x\n");
  FLabel.GetDBConnections().GetItem(0).SetQtyFieldName("Qty");
  const std::pair<TzelPrintQty, const char*> cases[] = {
      {{}, "A B C D"},
      {{.QtyFieldName = "Qty"}, "A A C"},
      {{.Quantity = 2, .RecordFrom = 3, .RecordTo = 9}, "C C D D"},
      {{.RecordFrom = 2, .RecordTo = 3, .QtyFieldName = "Qty"}, "C"},
      {{.RecordQtyList = {{3, 1}, {0, 2}}}, "D A A"},
      {{.Filter = "Name = 'B'"}, "B"}};
  for (const auto& [request, expected] : cases) {
    FQty = request;
    FQty.PrintDatabase = true;
    FQty.ProgressWindow = &FLog;
    EXPECT_EQ(Printed(text), expected);
    EXPECT_EQ(FLabel.GetDBConnections().RecordCount(), 4);
  }
  FQty.Filter = "Name = 'none'";
  EXPECT_EQ(Print(), kTranslationFailed);
  EXPECT_FALSE(exists(FCups->JobFile(std::size(cases) + 1)));
}

TEST_F(PrintRunTest, WindowsAreToldWhenAPromptForgetsItsEntry) {
  TZWDeEditor editor;
  FLabel.SetSurface(&editor);
  auto& prompt = AddShape<TzelPrompt>(FLabel);
  prompt.SetDeletePrevious(true);
  prompt.SetText("A4");
  QString shown;
  TZWDeSurfaceClient window;
  window.OnShapechange = [&](auto&, auto&) { shown += prompt.GetText(); };
  editor.RegisterClient(window);
  EXPECT_EQ(Print(), kTranslated);
  EXPECT_EQ(shown, "Prompt");
  // A window that fails must not end the program.
  AddCounter(FLabel);
  window.OnLayerChange = [](auto&, auto&) { throw EzelException("failed"); };
  EXPECT_THROW(Print(), EzelException);
  FLabel.SetSurface(nullptr);
}

TEST_F(PrintRunTest, ProgressIsToldPageByPage) {
  FLabel.LayoutProperties().LayoutGrid().SetColumns(3);
  FQty.Quantity = 7;
  QStringList told;
  FLog.OnMessage = [&](const THostMessage& message) {
    const QString label = QString::number(message.Object<TzelDriverStream>()->CurrentLabel);
    if (message.Number() == WM_GDIJOBSTEP) told += "step " + label;
    if (message.Number() == WM_GDIJOBPROGRESS) told += "page " + label;
  };
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_EQ(told.join(", "), "page 0, step 3, page 3, step 6, page 6, step 7");
  EXPECT_EQ(FLog.Numbers.first(), WM_GDIJOBSTART);
  EXPECT_EQ(FLog.Numbers.last(), WM_JOBEND);
}

TEST_F(PrintRunTest, AnAbortPrintsTheLabelsBeforeIt) {
  FQty.Quantity = 12;
  FQty.PromptFrequency = 2;
  std::vector<int> askedAfter;
  const int result = Print([&](QObject&, TzelDocument&, TzelCustomDevice&, bool& goOn) {
    askedAfter.push_back(FLog.Count(WM_GDILABELDONE));
    goOn = askedAfter.size() < 2;
  });
  EXPECT_EQ(result, kTranslationAborted);
  EXPECT_THAT(askedAfter, ElementsAre(2, 4));
  QThreadPool::globalInstance()->waitForDone();
  EXPECT_EQ(TakePages().size(), 4u);
  EXPECT_TRUE(FLabel.GetDBState().IsEmpty());
}

TEST_F(PrintRunTest, CancellingAfterTheLastLabelIsNoAbort) {
  FQty.Quantity = 2;
  FLog.OnMessage = [](const THostMessage& message) {
    auto* const stream = message.Object<TzelDriverStream>();
    if (message.Number() != WM_GDIJOBSTEP || stream->CurrentLabel < stream->Quantity) return;
    auto progress = std::make_unique<TfrmPrintProgress>(nullptr, nullptr, 0);
    progress->reject();
    stream->Progress = std::move(progress);
  };
  EXPECT_EQ(Print(), kTranslated);
  QThreadPool::globalInstance()->waitForDone();
  EXPECT_EQ(TakePages().size(), 2u);
}

TEST_F(PrintRunTest, LabelsKeepTheirSizeWhereAQueueJoinsPages) {
  ASSERT_EQ(Print(), kTranslated);
  EXPECT_EQ(PrivateCups::JobOption(1, "number-up"), "1");
  EXPECT_EQ(PrivateCups::JobOption(1, "print-scaling"), "none");
}

TEST_F(PrintRunTest, APrinterThatIsUnknownOrRefusesFailsTheJob) {
  for (const char* const name : {"Gone", PrivateCups::kClosedQueue}) {
    FDevice.SetDeviceName(name);
    FQty.ErrorMessage.clear();
    EXPECT_EQ(Print(), kTranslationFailed) << name;
    EXPECT_THAT(FQty.ErrorMessage.toStdString(), ::testing::HasSubstr(name));
  }
  EXPECT_FALSE(exists(FCups->JobFile(1)));
  EXPECT_EQ(FLog.Count(WM_JOBEND), FLog.Count(WM_GDIJOBSTART));
}

TEST_F(PrintRunTest, DataThatABarcodeCannotHoldLeavesNoEmptyPage) {
  auto& barcode = dynamic_cast<TzelBarcode&>(
      *FLabel.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code128")));
  barcode.DataLink().SetVariable(&AddCounter(FLabel));
  barcode.SetPrefix("\u00F6");
  EXPECT_THROW(Print(), EzelException);
  EXPECT_FALSE(exists(FCups->JobFile(1)));
  barcode.SetPrefix({});
  EXPECT_EQ(Print(), kTranslated);
  EXPECT_FALSE(TakePages().at(0).InkIn().isEmpty());
}

TEST_F(PrintRunTest, OnlyRecordsWithLabelsStopAPrintWhichTellsWhatIsPrinted) {
  const TzelText& text = AddCsvRecords(FLabel, FRoot.Path(), "Name;Qty\nÖl;0\nA;1\nB;1\nÖl;1\n");
  auto& barcode = dynamic_cast<TzelBarcode&>(
      *FLabel.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code128")));
  barcode.DataLink().Assign(text.DataLink());
  FLabel.CheckForDependencies();
  FLabel.GetDBConnections().GetItem(0).SetQtyFieldName("Qty");
  FQty.PrintDatabase = true;
  FQty.QtyFieldName = "Qty";
  FQty.RecordFrom = 1;
  FQty.RecordTo = 3;
  EXPECT_EQ(Printed(text), "A B");
  TakePages();

  FQty.RecordTo = 4;
  try {
    Print();
    ADD_FAILURE() << "The last record was printed.";
  } catch (const EzelException& error) {
    EXPECT_TRUE(error.Message().endsWith("before it: 2")) << error.what();
  }
  EXPECT_EQ(TakePages().size(), 2u);
}

using PrintFromHostTest = HostTest;

TEST_F(PrintFromHostTest, ANumberThatIsMistypedBetweenTwoLabelsIsNamedOnce) {
  const PrivateCups cups;
  Add<TzelWinPrintDriver>();
  Start();
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  auto& article = AddShape<TzelPrompt>(label);
  article.SetEnterCount(1);
  auto& barcode =
      dynamic_cast<TzelBarcode&>(*label.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_EAN13")));
  SetLabelSize(label, 60, 40);
  Place(barcode, {5, 5, 40, 20});
  barcode.DataLink().SetVariable(&article);
  label.CheckForDependencies();

  std::vector<bool> wasPrinting;
  TDialogAnswers answers;
  const auto enter = [&](const char* number) {
    answers.Add([&, number](QDialog& dialog) {
      wasPrinting.push_back(label.GetDBState().Contains(DBState::odbInPrinting));
      dialog.findChild<QLineEdit*>()->selectAll();
      QTest::keyClicks(dialog.findChild<QLineEdit*>(), number);
      dialog.accept();
    });
  };
  QString named;
  enter("4006381333931");
  enter("4006381333932");
  answers.Add([&](QDialog& dialog) {
    named = dialog.findChild<QTreeWidget*>()->topLevelItem(0)->child(0)->text(1);
    dialog.accept();
  });
  enter("4006381333932");
  Host->Services().RefreshGDIDevices();
  const TzelPrintQty qty{.Quantity = 3};
  EXPECT_TRUE(Host->Services().DoPrint(
      {.ShowPrinterChoice = false,
       .WinDeviceIdx = Host->Services().GetWinDevicesList().ExistDeviceName(PrivateCups::kQueue),
       .PrtQty = &qty}));
  EXPECT_THAT(wasPrinting, ElementsAre(false, true, true));
  EXPECT_EQ(named, "4006381333932 → 4006381333931");
}

TEST_F(PrintFromHostTest, AnAlertSaysThatThePrinterRefusesItsLabels) {
  const PrivateCups cups;
  auto& driver = Add<TzelWinPrintDriver>();
  Start();
  TzelDocument& document = Documents().NewDocument();
  auto& device = dynamic_cast<TzelGDIPrinterDevice&>(
      *document.ObjectsDB().Devices().New(TzelDeviceType::zeldtGDIPrinter));
  device.SetDeviceName(PrivateCups::kClosedQueue);
  TzelPrintQty qty{.Quantity = 2, .PromptFrequency = 1};
  const auto cancel = [](QObject&, TzelDocument&, TzelCustomDevice&, bool& goOn) { goOn = false; };
  EXPECT_EQ(driver.TranslateDocument(&document, device, qty, cancel), kTranslationAborted);
  EXPECT_TRUE(QTest::qWaitFor([&] {
    return std::ranges::any_of(Host->findChildren<TDesktopAlert*>(), [](TDesktopAlert* alert) {
      return alert->Text().contains(PrivateCups::kClosedQueue);
    });
  }));
}

TEST_F(PrintDriverTest, ThePrinterGetsTheFilesNameAndTheCopies) {
  UseOwnPrinter();
  AddBox(FLabel, {3, 2, 10, 5});
  FLabel.SetFileName("/home/anna/labels/Promo|IP 10.0.0.1.zel");
  FQty.Copies = 3;
  ASSERT_EQ(Print(), kTranslated);
  const std::vector<PrintedLabel> labels = FOwnPrinter->TakeLabels();
  ASSERT_EQ(labels.size(), 1u);
  EXPECT_EQ(labels[0].Copies, 3);
  EXPECT_EQ(labels[0].CommandsThatBeginWith('J'), QStringList("J Promo_IP 10.0.0.1"));
}

}  // namespace
}  // namespace orv::testing
