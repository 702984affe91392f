// Prints and converts labels in every possible way with the real program and its plug-ins, starting
// from an empty root folder.
#include <gmock/gmock.h>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/convert.h"
#include "host/start/samples_variable.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/document/datasources/connections.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"
#include "model/start.h"
#include "packages/framework/documents/document.h"
#include "plugins/output/testing/pages.h"
#include "preview/label_preview.h"
#include "testing/program/printers.h"
#include "testing/program/samples.h"

namespace orv::testing {
namespace {

using ::testing::Contains;
using ::testing::ElementsAreArray;
using ::testing::HasSubstr;

constexpr char kShipping[] = "Shipping.zel";
constexpr int kRecords = 6;
// Each number consists of "00", the company's prefix, the counter and the check digit.
const std::string kParcelNumbers[kRecords] = {"00340123451000000014", "00340123451000000021",
                                              "00340123451000000038", "00340123451000000045",
                                              "00340123451000000052", "00340123451000000069"};

QRectF MillimetresOf(TZWDeShapeBase& shape) {
  const TRectF box = TZWDeUtils::InternalUnitsToMM(shape.GetRotatedBounds());
  return {box.Left, box.Top, box.Width(), box.Height()};
}

// Compares the labels. The import keeps the values of the last record and does not restore counters
// and formulas. For the object `computed`, which shows one of these, only the kind is compared.
void ExpectSameLabel(const QString& sampleFile, const QString& importedFile,
                     const QString& computed) {
  SetSamplesVariable(SampleFile(""));
  StartModel();
  const base::ScopeGuard stopModel(StopModel);
  OpenCatalogues();
  const base::ScopeGuard closeCatalogues(CloseCatalogues);
  TzelDocument documents[2];
  TzelObjectsDB& sample = documents[0].ObjectsDB();
  TzelObjectsDB& imported = documents[1].ObjectsDB();
  sample.SetFileName(sampleFile);
  imported.SetFileName(importedFile);
  ASSERT_EQ(sample.Load(), kLoaded);
  ASSERT_EQ(imported.Load(), kLoaded);
  sample.GetDBConnections().Connect(true);
  sample.PrepareForPrinting(kRecords);

  EXPECT_EQ(imported.LayoutProperties().Width(), sample.LayoutProperties().Width());
  EXPECT_EQ(imported.LayoutProperties().Height(), sample.LayoutProperties().Height());
  const auto& shapesBack = MembersOf(*imported.GetLayer(0));
  for (const ShapePtr& shape : MembersOf(*sample.GetLayer(0))) {
    if (!dynamic_cast<TzelPrintableObject*>(shape.get())) continue;
    SCOPED_TRACE(shape->Name().toStdString());
    const QRectF place = MillimetresOf(*shape);
    if (!dynamic_cast<TzelText*>(shape.get()) && !dynamic_cast<TzelBarcode*>(shape.get())) {
      // Lines have no names in a job. A box with round corners is sent as a picture, whose bounds
      // include the outline.
      EXPECT_TRUE(std::ranges::any_of(shapesBack, [&](const ShapePtr& back) {
        const QRectF found = MillimetresOf(*back);
        const qreal outline = std::clamp((found.width() - place.width()) / 2, 0.0, 0.5);
        return bool(LiesAt(found, place.adjusted(-outline, -outline, outline, outline)));
      }));
      continue;
    }
    TZWDeShapeBase* const back = imported.ShapeByName(shape->Name());
    ASSERT_TRUE(back);
    EXPECT_EQ(QString(back->ClassName()), shape->ClassName());
    if (shape->Name() == computed) continue;
    EXPECT_EQ(back->GetText(), shape->GetText());
    EXPECT_TRUE(LiesAt(MillimetresOf(*back), place));
  }
}

// Returns the label as the preview handler shows it in a file manager.
QImage ShownByPreviewHandler(const QString& file) {
  QWidget pane;
  pane.resize(1200, 1200);
  pane.show();
  const auto handler = CreatePreviewHandler();
  handler->Initialize(file, 0);
  handler->SetWindow(&pane, pane.rect());
  handler->DoPreview();
  return pane.grab().toImage();
}

class Roads : public ::testing::Test {
 protected:
  void StartWithShippingLabel() { StartWith(SampleFile(kShipping)); }
  void StartWith(const QString& label) {
    FProgram.emplace(QStringList{"-open", label});
    FProgram->Ask(Request::ActiveLabel);
  }

  void Quit() {
    FProgram->Quit();
    EXPECT_EQ(FProgram->Output(), "");
  }

  QString Layout() { return FProgram->Ask(Request::ActiveLabel).at(1); }

  // Chooses a file in the dialog that `keys` open. An empty filter keeps the default one for
  // labels.
  void ChooseFile(const QString& keys, const QString& filter, const std::filesystem::path& file) {
    FProgram->Press(keys);
    if (!filter.isEmpty()) {
      FProgram->Click("Orvlabel Q4 file (*.zel)");
      FProgram->Click(filter);
    }
    FProgram->Fill("File name:", FromHostPath(file));
    FProgram->Press("Return");
  }

  void SaveAs(const QString& filter, const std::filesystem::path& file) {
    ChooseFile("Ctrl+Shift+S", filter, file);
    FProgram->WaitUntil(file, [&] { return exists(file); });
  }

  // Prints the sample, imports the job as a label, and returns the job.
  QByteArray PrintNativelyAndImport(const QString& sample, const QString& computed = {}) {
    NativePrinter printer(FProgram.emplace());
    OpenSample(*FProgram, sample);
    PrintAllRecords(*FProgram, NativePrinter::kName);
    FProgram->WaitUntil("the job", [&] { return !printer.Jobs().empty(); });
    const std::string job = printer.Jobs().front();

    base::WriteFileSafely(FFolder / "job.lbl", job);
    ChooseFile("Ctrl+O", "Quillan files (*.lbl)", FFolder / "job.lbl");
    // The message about values that were not imported.
    if (!computed.isEmpty()) FProgram->Click("OK");
    SaveAs({}, FFolder / "imported.zel");
    Quit();
    // After a restart, a job that was still in the spooler would be sent again.
    StartWithShippingLabel();
    Quit();

    EXPECT_EQ(printer.Jobs().size(), 1u);
    const QByteArray bytes = QByteArray::fromStdString(job);
    EXPECT_EQ(bytes.count("\nA 1\r"), kRecords);
    ExpectSameLabel(SampleFile(sample), FromHostPath(FFolder / "imported.zel"), computed);
    return bytes;
  }

  const base::testing::TemporaryRoot FRoot;
  const base::testing::TemporaryFolder FFolder;
  std::optional<RunningProgram> FProgram;
};

TEST_F(Roads, ToANativePrinterAndBackThroughTheImport) {
  const QByteArray job = PrintNativelyAndImport(kShipping, "SSCC");
  EXPECT_EQ(job.count("[SER:100000001]"), 1);  // the printer then counts on its own
}

TEST_F(Roads, TheSameWithARecordsFieldInTheBarcode) {
  PrintNativelyAndImport("Address.zel");
}

TEST_F(Roads, ThroughOurDriverAndBothMonitors) {
  DriverPrinter printer;
  StartWithShippingLabel();
  PrintAllRecords(*FProgram, printer.Name());
  FProgram->WaitUntil("the job", [&] { return !printer.Socket().WaitForJobs(0).empty(); });
  Quit();

  std::vector<std::string> numbers;
  for (const PrintedLabel& label : printer.TakeLabels())
    numbers.insert(numbers.end(), label.Copies, TPage{label.Dots}.Barcode("Code128"));
  EXPECT_THAT(numbers, ElementsAreArray(kParcelNumbers));
}

TEST_F(Roads, IntoAPdfFile) {
  StartWithShippingLabel();
  SaveAs("PDF file (*.pdf)", FFolder / "parcel.pdf");
  Quit();

  const std::vector<TPage> pages = PagesOf(FFolder / "parcel.pdf");
  ASSERT_EQ(pages.size(), 1u);
  EXPECT_EQ(pages[0].Barcode("Code128"), kParcelNumbers[0]);
}

TEST_F(Roads, ChangedSavedAndReopenedAfterARestart) {
  // The program does not save over its samples.
  const QString file = FromHostPath(FFolder / kShipping);
  ASSERT_TRUE(QFile::copy(FromHostPath(base::InstalledFolder() / "Samples" / kShipping), file));
  StartWith(file);
  const QString original = Layout();
  const QImage originalPreview = ShownByPreviewHandler(file);
  FProgram->Press("Ctrl+A, Right, Down");
  const QString changed = Layout();
  ASSERT_NE(changed, original);
  FProgram->Press("Ctrl+S");
  Quit();

  StartWith(file);
  EXPECT_EQ(Layout(), changed);
  Quit();
  const QImage preview = ShownByPreviewHandler(file);
  EXPECT_TRUE(preview != originalPreview);
  EXPECT_EQ(TPage{preview}.Barcode("Code128"), kParcelNumbers[0]);
}

struct OtherMake {
  const char* Model;
  std::string StatusRequest, Ready, OutOfPaper;
  QString OutOfPaperCode;
  std::string File;
};

// Each printer is installed, reports its status with and without paper, and receives a file.
TEST_F(Roads, OfFilesToPrintersOfOtherMakes) {
  const auto waitFor = [&](const QString& status) {
    FProgram->WaitUntil(status.toStdString(),
                        [&] { return FProgram->Ask(Request::Captions).contains(status); });
  };
  const std::string zebraRest =
      ",0,1245,000,0,0,0,000,0,0,0\003\r\n\002000,0,0,0,0,2,4,0,00000000,1,000\003\r\n"
      "\0021234,0\003\r\n";
  const OtherMake makes[] = {{"Zebra (ZPL)", "~HS\r\n", "\002030,0" + zebraRest,
                              "\002030,1" + zebraRest, "2", "^XA^FO50,50^A0N,60^FDHello^FS^XZ"},
                             {"Sato (ENH)", "\005", "\00201A000000\003", "\00201c000000\003", "99",
                              "\033A\033V50\033H50\033L0202\033SHello\033Q1\033Z"}};
  FProgram.emplace(QStringList(), "orvprinters");
  for (const OtherMake& make : makes) {
    SCOPED_TRACE(make.Model);
    platform::testing::LoopbackPrinter printer;
    std::atomic<bool> hasPaper = false;
    printer.AnswerWith([&](std::string_view received) {
      return !received.ends_with(make.StatusRequest) ? "" : hasPaper ? make.Ready : make.OutOfPaper;
    });
    FProgram->Click("Add printer");
    FProgram->Fill("Model:", make.Model);
    FProgram->Press("Return");
    FProgram->Click("New port...");
    FProgram->Fill("Host name or IP address:", "127.0.0.1");
    FProgram->Fill("Port number:", QString::number(printer.Port()));
    FProgram->Click("OK");
    FProgram->Click("OK");
    waitFor("The printer reports code " + make.OutOfPaperCode);
    hasPaper = true;
    FProgram->Click("Ask for status");
    waitFor("Ready");

    base::WriteFileSafely(FFolder / "hello.prn", make.File);
    FProgram->Click("Send file");
    FProgram->Fill("File name:", FromHostPath(FFolder / "hello.prn"));
    FProgram->Press("Return");
    FProgram->WaitUntil("the file", [&] {
      return ::testing::Value(printer.WaitForJobs(0), Contains(HasSubstr(make.File)));
    });
    FProgram->Click("Delete");
    FProgram->Click("Yes");
  }
  Quit();
}

TEST_F(Roads, AFolderThatCannotBeWrittenIsToldInAWindow) {
  base::WriteFileSafely(FFolder / "file", "");
  qputenv("ORV_ROOT", (FFolder / "file").c_str());
  for (const char* const name : {"orvlabel", "orvprinters"})
    RunningProgram({}, name).WaitForWindow("Error");
}

}  // namespace
}  // namespace orv::testing
