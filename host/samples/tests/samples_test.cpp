// Tests the sample labels as the host opens them in a new root folder.
#include <QDir>
#include <QPainter>

#include "barcode/testing/symbol_reader.h"
#include "common/computer/system_folders.h"
#include "container/engine/label/label_file.h"
#include "drawing/containers/shape_tree.h"
#include "host/start/first_start.h"
#include "host/testing/host_fixture.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/testing/rendering.h"

namespace orv::testing {
namespace {

struct TSample {
  const char* Name;
  // The barcode's format and its content on the first two labels of a run.
  const char* Format;
  const char* First;
  const char* Second = First;
  // The text "Recipient" on the first labels.
  QStringList Recipients = {};
};

const TSample kSamples[] = {
    {"Address", "Code128", "C10241", "C10242", {"Amelia Hartley", "Jonas Krüger"}},
    {"Counter", "Code128", "100001", "100002"},
    {"Food", "EAN-13", "4012345678901"},
    {"Fragile", "Code39", "FRAGILE"},
    {"Laser marking", "DataMatrix", "HX40-500001", "HX40-500002"},
    {"Price", "EAN-13", "4012345001235"},
    {"QR code", "QRCode", "https://example.org/manuals/cp200"},
    {"Shipping",
     "Code128",
     "00340123451000000014",
     "00340123451000000021",
     {"Amelia Hartley", "Jonas Krüger"}},
    {"Two columns", "Code128", "SCR-0416", "SCR-0525"},
    {"Type plate", "DataMatrix", "CP200-260001", "CP200-260002"}};

// Reads the label's barcode at 300 dots per inch, together with everything that surrounds it in a
// scanner's field of view.
std::string ReadBarcode(TzelObjectsDB& label, const char* format) {
  const double zoom = 300 / 25.4 / CoordsPixelsPerMMConvertValue;
  const auto& shapes = MembersOf(*label.GetActiveLayer());
  QRect field;
  for (const ShapePtr& shape : shapes) {
    if (const auto* const barcode = dynamic_cast<const TzelBarcode*>(shape.get())) {
      const TRect box = barcode->GetPaintedBox(0, 0, zoom);
      field = QRect(box.Left, box.Top, box.Width(), box.Height()).adjusted(-40, -40, 40, 40);
    }
  }
  barq::testing::SymbolImage dots(field.width(), field.height());
  QImage image(dots.Pixels(), dots.Width(), dots.Height(), dots.Width(), QImage::Format_Grayscale8);
  QPainter canvas(&image);
  for (const ShapePtr& shape : shapes)
    shape->Paint(canvas, -field.x(), -field.y(), zoom, 0, &kPaper);
  const auto symbol = barq::testing::ReadWithZXing(dots, format);
  return symbol ? symbol->Text : "nothing";
}

QImage PreviewOf(const TzelDocument& document) {
  const auto file = TzelSFS::OpenReadZelFile(document.GetFilename().toStdString());
  return QImage::fromData(QByteArrayView(TzelSFS::GetPreviewPicture(*file).value_or("")));
}

class SamplesTest : public HostTest {
 protected:
  SamplesTest() { InstallMissingFiles(); }

  const QDir Folder{TzelSystemFolders().GetZelSamplePath()};
};

TEST_F(SamplesTest, EachOpensFindsItsDataAndCanBeScanned) {
  EXPECT_EQ(Folder.entryList({"*.zel"}).size(), std::ssize(kSamples));
  Documents().OnLoadObjectError = [](auto&, auto*, const QString& message) {
    ADD_FAILURE() << message.toStdString();
  };
  for (const TSample& sample : kSamples) {
    SCOPED_TRACE(sample.Name);
    TzelDocument* const document =
        Documents().LoadDocument(Folder.filePath(sample.Name + QString(".zel")));
    ASSERT_TRUE(document);
    EXPECT_FALSE(InkBox(PreviewOf(*document)).isEmpty());
    TzelObjectsDB& label = document->ObjectsDB();
    for (int i = 0; i < label.Devices().Count(); ++i)
      EXPECT_NE(label.Devices().GetDevice(i)->DeviceName(), "");
    QStringList recipients;
    const auto scan = [&] {
      if (const TZWDeShapeBase* const text = label.ShapeByName("Recipient"))
        recipients += text->GetText();
      return ReadBarcode(label, sample.Format);
    };

    label.PrepareForPrinting(-1);
    EXPECT_EQ(scan(), sample.First);
    label.ComputeNextValue(-1, 1, 2, 1);
    EXPECT_EQ(scan(), sample.Second);
    EXPECT_EQ(recipients, sample.Recipients);
  }
}

TEST_F(SamplesTest, OneThatServedAsTemplateFindsItsDataFromAnotherFolder) {
  const base::testing::TemporaryFolder elsewhere;
  const QString file = QString::fromStdString(elsewhere / "mine.zel");
  TzelDocument* const copy = Documents().DuplicateDocument(Folder.filePath("Address.zel"), false);
  ASSERT_TRUE(copy && copy->SaveAs(file) && Documents().CloseQuery(*copy));

  TzelObjectsDB& label = Documents().LoadDocument(file)->ObjectsDB();
  label.PrepareForPrinting(-1);
  label.ComputeNextValue(-1, 1, 2, 1);
  EXPECT_EQ(label.ShapeByName("Recipient")->GetText(), "Jonas Krüger");
}

}  // namespace
}  // namespace orv::testing
