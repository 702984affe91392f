// Tests the path from the Print command to a driver.
#include <QElapsedTimer>
#include <QPushButton>
#include <QSpinBox>

#include "base/safe_file.h"
#include "common/testing/dialog_driver.h"
#include "host/progress/progress_form.h"
#include "host/tests/sample_plugins.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/testing/label_objects.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/printing/label_checks.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::SizeIs;

class PrintingTest : public HostWithLabelsTest {
 protected:
  PrintingTest() {
    Start();
    Install("Dock");
  }

  TzelDirectPrinterDevice& Install(const QString& name) {
    TzelCustomDevice& device = *Devices().New(TzelDeviceType::zeldtDirectPrinter, kPlainModel);
    device.SetDeviceName(name);
    return static_cast<TzelDirectPrinterDevice&>(device);
  }
  bool PrintDirectly(const TzelPrintQty& qty = {}) {
    return Host->Services().DoPrint(
        {.ShowPrinterChoice = false, .NativeDeviceIdx = 0, .PrtQty = &qty});
  }
  // Returns what the check before a print lists when `cause` prints. The print is then cancelled.
  static QStringList FaultsOf(const std::function<void()>& cause) {
    QStringList data;
    UseDialog(cause, [&](QDialog& dialog) {
      for (QTreeWidgetItemIterator row(dialog.findChild<QTreeWidget*>()); *row; ++row)
        if ((*row)->parent()) data += (*row)->text(1);
    });
    return data;
  }
  static void Confirm(QDialog& dialog, const QString& device) {
    SelectRow(*dialog.findChild<QTreeWidget*>(), device);
    dialog.accept();
  }

  TSampleEditor& Editor = Add<TSampleEditor>();
  TSampleDriver& Driver = Add<TSampleDriver>();
  TSampleSpooler& Spooler = Add<TSampleSpooler>();
};

TEST_F(PrintingTest, F4RepeatsByNameAndAsksWhenTheDeviceIsGone) {
  Install("Office");
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  QAction& repeat = Host->Action("actQuickPrint");
  UseDialog([&] { repeat.trigger(); }, [](QDialog& dialog) { Confirm(dialog, "Office"); });
  EXPECT_EQ(label.Devices().GetCurrentDevice()->DeviceName(), "Office");
  EXPECT_TRUE(Host->GetLatestPrintQty().LayoutNameInPictureChecksum);
  EXPECT_EQ(Host->GetLatestPrintQty().ProgressWindow, Host.get());

  Install("Attic");
  Devices().Sort();
  repeat.trigger();
  Devices().Delete(Devices().ExistDeviceName("Office"));
  UseDialog([&] { repeat.trigger(); }, [](QDialog&) {});
  EXPECT_THAT(Spooler.Jobs, ElementsAre("Label1.zel on Office", "Label1.zel on Office"));
}

TEST_F(PrintingTest, ALabelFollowsAPrinterThatWasReplacedByAnotherModel) {
  TzelDevices& devices = Documents().NewDocument().ObjectsDB().Devices();
  for (const bool withDialog : {true, false}) {
    TzelCustomDevice& former = *devices.New(TzelDeviceType::zeldtDirectPrinter, kTwoColourModel);
    former.SetDeviceName("Dock");
    devices.SetCurrentDevice(&former);
    if (withDialog)
      UseDialog([&] { Host->Action("actQuickPrint").trigger(); },
                [](QDialog& dialog) { Confirm(dialog, "Dock"); });
    else
      PrintDirectly();
    ASSERT_EQ(devices.Count(), 1);
    EXPECT_EQ(devices.GetCurrentDevice()->ModelID(), kPlainModel);
    devices.Clear();
  }
}

// The label stores its printer, so only the first print on one changes it.
TEST_F(PrintingTest, PrintingAgainOnTheSamePrinterDoesNotModifyTheLabel) {
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  PrintDirectly();
  EXPECT_TRUE(label.IsModified());
  label.SetIsModified(false);
  PrintDirectly();
  EXPECT_FALSE(label.IsModified());
  EXPECT_THAT(Spooler.Jobs, SizeIs(2));
}

TEST_F(PrintingTest, F4FollowsAPrinterThatWasReplacedByAnotherModel) {
  TzelDevices& devices = Documents().NewDocument().ObjectsDB().Devices();
  QAction& repeat = Host->Action("actQuickPrint");
  UseDialog([&] { repeat.trigger(); }, [](QDialog& dialog) { Confirm(dialog, "Dock"); });
  Devices().Delete(Devices().ExistDeviceName("Dock"));
  Devices().New(TzelDeviceType::zeldtDirectPrinter, kTwoColourModel)->SetDeviceName("Dock");
  repeat.trigger();
  EXPECT_EQ(devices.GetCurrentDevice()->ModelID(), kTwoColourModel);
  EXPECT_THAT(Spooler.Jobs, SizeIs(2));
}

TEST_F(PrintingTest, F4TakesOnlyTheDeviceAndTheAmountsToAnotherLabel) {
  TzelObjectsDB& first = Documents().NewDocument().ObjectsDB();
  first.LayoutProperties().SetBeforeJob("/first.lbl");
  UseDialog([&] { Host->Action("actPrint").trigger(); },
            [](QDialog& dialog) {
              dialog.findChild<QSpinBox*>("seQuantity")->setValue(7);
              Confirm(dialog, "Dock");
            });
  const TzelLayoutProperties& second = Documents().NewDocument().ObjectsDB().LayoutProperties();
  Host->Action("actQuickPrint").trigger();
  EXPECT_THAT(Spooler.Jobs, ElementsAre("Label1.zel on Dock", "Label2.zel on Dock"));
  EXPECT_EQ(Host->GetLatestPrintQty().Quantity, 7);
  EXPECT_EQ(Host->GetLatestPrintQty().DocumentFileName, "Label2.zel");
  EXPECT_EQ(second.BeforeJob(), "");
}

TEST_F(PrintingTest, F4AsksAgainWhenItWouldPrintOtherRecords) {
  Service<IZelDataSourceWizardServices>()->RegisterDataSourceWizard(Editor, {});
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  AddCsvRecords(label, Root.Path(), "Name\nA\nB\nC\n");
  QAction& repeat = Host->Action("actQuickPrint");
  const auto choose = [&](const char* records) {
    UseDialog([&] { repeat.trigger(); },
              [&](QDialog& dialog) {
                Click(dialog, records);
                Confirm(dialog, "Dock");
              });
  };
  choose("Print range of records");
  repeat.trigger();
  EXPECT_EQ(Spooler.Jobs.size(), 2);
  const auto refresh = [&] {
    TDataSet& records = *label.GetDBConnections().GetActiveDataset();
    records.Close();
    records.Open();
  };
  refresh();
  choose("Print current record");
  refresh();
  repeat.trigger();
  EXPECT_EQ(Spooler.Jobs.size(), 4) << "the current record has no number";
  base::WriteFileSafely(Root.Path() / "records.csv", "Name\nZ\nA\nB\nC\n");
  choose("Print current record");

  std::filesystem::remove(Root.Path() / "records.csv");
  {
    TDialogAnswers answers;
    answers.Press("No");
    repeat.trigger();
  }
  repeat.trigger();
  EXPECT_EQ(Spooler.Jobs.size(), 7) << "asks once whether to print without the file";
}

TEST_F(PrintingTest, ARecordThatHasBecomeAnotherIsPrintedOnlyOnRequest) {
  TzelDocument& document = Documents().NewDocument();
  TzelObjectsDB& label = document.ObjectsDB();
  const auto write = [&](const std::string& second) {
    std::this_thread::sleep_for(20ms);  // longer than the resolution of file times
    base::WriteFileSafely(Root.Path() / "records.csv",
                          "No;Name;Price;Stock\n1;Roll;0.50;9\n" + second + "\n3;Cake;9.00;1\n");
  };
  const TzelDatalink& number = AddCsvRecords(label, Root.Path(), "No\n").DataLink();
  for (const char* field : {"Name", "Price"}) {
    TzelDatalink& link = AddText(label, "").DataLink();
    link.Assign(number);
    link.SetFieldName(field);
  }
  write("2;Bread;2.50;5");
  TzelDBConnections& connections = label.GetDBConnections();
  connections.GetActiveDatasource()->Requery();
  connections.SetRecNo(2);
  write("2;Bread;2.50;4");
  EXPECT_TRUE(PrintDirectly()) << "the stock is not printed";

  write("2;Bagel;2.50;4");
  TzelPrintQty qty;
  UseDialog([&] { Host->ShowDBPrintDialog(document, qty); },
            [](QDialog& dialog) { dialog.findChild<QAction*>("actRefresh")->trigger(); });
  write("2;Bagel;2.50;3");
  UseDialog([&] { Host->Action("actPrint").trigger(); }, [](QDialog&) {});
  EXPECT_TRUE(PrintDirectly({.PrintDatabase = true}));
  EXPECT_EQ(MessageOf([&] { EXPECT_FALSE(PrintDirectly()); }),
            "The label has shown \"2, Bread, 2.50\", and would print \"2, Bagel, 2.50\" now.");
  connections.SetRecNo(3);
  EXPECT_TRUE(PrintDirectly()) << "the user has selected another record";
  connections.SetRecNo(2);
  write("2;Bagel;" + std::string(100, '9') + "2;4");
  UseDialog([&] { EXPECT_TRUE(PrintDirectly()); }, [](QDialog& dialog) { Click(dialog, "OK"); });
  EXPECT_TRUE(PrintDirectly()) << "The same was asked again";
}

TEST_F(PrintingTest, OnlyThePrintForWhichThatWasTickedAbortsAJob) {
  Documents().NewDocument();
  QAction& repeat = Host->Action("actQuickPrint");
  UseDialog([&] { repeat.trigger(); },
            [](QDialog& dialog) {
              Click(dialog, "Abort running job");
              Confirm(dialog, "Dock");
            });
  repeat.trigger();
  UseDialog([&] { Host->Action("actPrint").trigger(); },
            [](QDialog& dialog) { Confirm(dialog, "Dock"); });
  EXPECT_EQ(Spooler.Jobs.size(), 3);
  EXPECT_EQ(Spooler.Aborts, 1);
}

TEST_F(PrintingTest, AFailureIsShownAndAnAbortIsNot) {
  Documents().NewDocument();
  Driver.Meanwhile = [](auto&, TzelPrintQty& qty) {
    qty.ErrorMessage = "no ribbon";
    return qty.Quantity == 1 ? kTranslationFailed : kTranslationAborted;
  };
  EXPECT_EQ(MessageOf([&] { EXPECT_FALSE(PrintDirectly()); }), "Error in driver: no ribbon");
  EXPECT_FALSE(PrintDirectly({.Quantity = 2}));
  EXPECT_THAT(Spooler.Jobs, ElementsAre());
}

TEST_F(PrintingTest, WithoutAPrinterTheMemoryCardOffersToInstallOne) {
  Host->Services().RegisterStandalonePlugin(Editor, {});
  Documents().NewDocument();
  Devices().Delete(Devices().ExistDeviceName("Dock"));
  EXPECT_THAT(MessageOf([&] { Host->Action("actSaveToCF").trigger(); }).toStdString(),
              HasSubstr("do you want to install one?"));
}

TEST_F(PrintingTest, ALabelThatDoesNotFitIsPrintedOnlyByExperts) {
  Documents().NewDocument().ObjectsDB().LayoutProperties().SetWidth(300);
  EXPECT_THAT(MessageOf([&] { EXPECT_FALSE(PrintDirectly()); }).toStdString(),
              HasSubstr("The label is 300 mm wide, but Dock takes at most"));
  Settings->ExpertMode = true;
  EXPECT_TRUE(PrintDirectly());
}

TEST_F(PrintingTest, ObjectsThatTheOffsetsPushOffTheLabelAreNamed) {
  using enum TzelDevicesRotations;
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  TZWDeShapeBase& corner = *label.AddObject(TzelLayoutObject::zelRectangle);
  TRectF bounds(1, 1, 11, 11);
  bounds.MMToInternalUnits();
  corner.SetBounds(bounds);
  TzelDirectPrinterDevice& printer = Install("Shifted");
  const struct {
    TzelDevicesRotations Turn;
    double X, Y;
    bool IsCut;
  } cases[] = {{zelPRot0degrees, 0, 0, false},     {zelPRot0degrees, -3, 0, true},
               {zelPRot0degrees, 3, 3, false},     {zelPRot90degrees, 0, 3, true},
               {zelPRot180degrees, -3, -3, false}, {zelPRot180degrees, 3, 0, true},
               {zelPRot270degrees, -3, 3, false}};
  for (const auto& c : cases) {
    printer.SetPrintImageRotation(c.Turn);
    printer.SetOffsetX(c.X);
    printer.SetOffsetY(c.Y);
    QString message;
    EXPECT_EQ(CheckObjectsInOffsetArea(printer, label, nullptr, message), c.IsCut) << &c - cases;
    EXPECT_EQ(message.endsWith(corner.Name()), c.IsCut);
  }
}

TEST_F(PrintingTest, AMissingPictureIsNamedBeforeItsLabelIsPrinted) {
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  TZWDeShapeBase& picture = *label.AddObject(TzelLayoutObject::zelImage);
  EXPECT_TRUE(PrintDirectly());
  picture.Picture().SetPicturePath("flame.png");
  EXPECT_ANY_THROW(picture.Picture().LoadFromFile("flame.png"));
  EXPECT_THAT(FaultsOf([&] { EXPECT_FALSE(PrintDirectly()); }), ElementsAre("flame.png"));
  UseDialog([&] { EXPECT_TRUE(PrintDirectly()); }, [](QDialog& dialog) { dialog.accept(); });
  EXPECT_TRUE(PrintDirectly()) << "The same was asked again";

  const QString found = FromHostPath(Root.Path() / "flame.png");
  picture.Picture().SetPicturePath(found);
  QImage(3, 2, QImage::Format_RGB32).save(found);
  EXPECT_TRUE(PrintDirectly());
  EXPECT_EQ(picture.Picture().Width(), 3);
}

TEST_F(PrintingTest, MissingPicturesOfAllPrintedRecordsAreNamedAtOnce) {
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  base::WriteFileSafely(Root.Path() / "here.png", "no picture, but a file");
  TzelText& name =
      AddCsvRecords(label, Root.Path(), "File;Qty\nhere;1\ngone;1\n;1\nunused;0\ngone;1\nlost;1\n");
  label.GetDBConnections().GetItem(0).SetQtyFieldName("Qty");
  label.LayoutProperties().SetDefaultPicturePath(FromHostPath(Root.Path()));
  label.LayoutProperties().SetDefaultPictureExt(".png");
  AddShape<TzelPicture>(label).DataLink().Assign(name.DataLink());
  label.CheckForDependencies();
  const struct {
    TzelPrintQty Request;
    const char* Missing;
  } cases[] = {{{.PrintDatabase = true, .QtyFieldName = "Qty"}, "gone.png lost.png"},
               {{.PrintDatabase = true, .RecordFrom = 4, .RecordTo = 5}, "gone.png unused.png"},
               {{.PrintDatabase = true, .Filter = "File = 'lost'"}, "lost.png"},
               {{.PrintDatabase = true, .RecordFrom = 1, .RecordTo = 1}, ""}};
  for (const auto& [request, missing] : cases) {
    const auto print = [&] { EXPECT_EQ(PrintDirectly(request), !*missing); };
    QStringList named;
    if (*missing)
      for (const QString& path : FaultsOf(print)) named += path.section(u'/', -1);
    else
      print();
    EXPECT_EQ(named.join(u' '), missing);
    EXPECT_EQ(name.GetText(), "here");
  }
}

TEST_F(PrintingTest, UnderTheDriverNothingIsClosedOpenedOrPrintedAndCancelGetsThrough) {
  TzelDocument& document = Documents().NewDocument();
  Driver.Meanwhile = [&](TzelDriverStream& stream, TzelPrintQty& qty) {
    stream.ShowProgress = true;
    SendMessage(qty.ProgressWindow, {WM_QUILLANJOBSTART, &stream});
    SendMessage(qty.ProgressWindow, {WM_QUILLANJOBPROGRESS, &stream, 10});
    Host->CheckCommandLine({"-open", MakeLabel("next.zel")});
    EXPECT_FALSE(PrintDirectly());
    EXPECT_FALSE(Host->close());
    EXPECT_FALSE(Documents().CloseQuery(document));
    Documents().Unregister(document, Editor);
    auto* const progress = Host->findChild<TfrmPrintProgress*>();
    EXPECT_TRUE(QTest::qWaitFor([&] { return progress->isVisible(); }));
    EXPECT_THAT(OpenNames(), ElementsAre("Label1.zel"));
    QTest::mouseClick(progress->findChild<QPushButton*>(), Qt::LeftButton);
    EXPECT_TRUE(stream.IsCancelled());
    SendMessage(qty.ProgressWindow, {WM_QUILLANSTREAMREADY, &stream});
    return kTranslationAborted;
  };
  PrintDirectly();
  EXPECT_EQ(Host->findChild<TfrmPrintProgress*>(), nullptr);
  EXPECT_TRUE(QTest::qWaitFor([&] { return OpenNames() == QStringList{"next.zel"}; }));
}

TEST_F(PrintingTest, ForwardedFilesDoNotKeepThoseBeforeThemFromThePrinter) {
  base::WriteFileSafely(Folder / "list.txt", MakeLabel("d.zel").toStdString());
  UseDialog(
      [&] {
        Host->CheckCommandLine({"-print", MakeLabel("a.zel"), "-print", MakeLabel("b.zel")});
      },
      [&](QDialog& first) {
        Host->CheckCommandLine({"-open", MakeLabel("c.zel")});
        Host->CheckCommandLine({"-openfile", PathOf("list.txt")});
        Confirm(first, "Dock");
      });
  UseDialog([] {}, [&](QDialog& second) { Confirm(second, "Dock"); });
  ASSERT_TRUE(QTest::qWaitFor([&] { return Documents().Count() == 4; }));
  EXPECT_THAT(Spooler.Jobs, ElementsAre("a.zel on Dock", "b.zel on Dock"));
}

TEST_F(PrintingTest, AForwardedFileWaitsForThePrintDialogAndAFailedLoadPrintsNothing) {
  UseDialog(
      [&] {
        Host->CheckCommandLine({"-print", MakeLabel("a.zel")});
      },
      [&](QDialog& dialog) {
        Host->CheckCommandLine({"-open", MakeLabel("b.zel")});
        QTest::qWait(100);
        Confirm(dialog, "Dock");
      });
  ASSERT_TRUE(QTest::qWaitFor([&] { return Documents().Count() == 2; }));
  EXPECT_THAT(Spooler.Jobs, ElementsAre("a.zel on Dock"));

  MessageOf([&] { Host->OpenFileAndPrint(PathOf("missing.zel")); });
  Host->CheckCommandLine({"-print", PathOf("a.zel")});
  QTest::qWait(100);  // an unexpected print dialog would make the test hang
  EXPECT_EQ(Documents().ActiveDocument()->DisplayName(), "a.zel");
}

TEST_F(PrintingTest, TheWaitForAnAbortedJobEndsWithTheJobOrWithItsTime) {
  Documents().NewDocument();
  Settings->JobAbortTimeout = 1h;
  EXPECT_TRUE(PrintDirectly({.AbortRunningJob = true}));
  Spooler.EndsJobs = false;
  Settings->JobAbortTimeout = 200ms;
  QElapsedTimer time;
  time.start();
  EXPECT_TRUE(PrintDirectly({.AbortRunningJob = true}));
  EXPECT_GE(time.elapsed(), 190);

  // A long wait shows a progress window. Cancelling it prints nothing.
  Settings->JobAbortTimeout = 60s;
  QTimer user;
  user.callOnTimeout([&] {
    auto* const progress = Host->findChild<TzelProgressForm*>();
    if (progress && progress->isVisible()) progress->reject();
  });
  user.start(20);
  EXPECT_FALSE(PrintDirectly({.AbortRunningJob = true}));
  EXPECT_EQ(Spooler.Jobs.size(), 2);
}

}  // namespace
}  // namespace orv::testing
