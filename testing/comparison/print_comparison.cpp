#include "testing/comparison/print_comparison.h"

#include <QPainter>

#include "drawing/containers/shape_tree.h"
#include "drawing/pictures/dithering.h"
#include "export/quillan_export.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/settings/label_paper.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/output_interfaces.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/printing_state.h"
#include "plugins/output/print_driver/label_painter.h"
#include "plugins/output/print_driver/print_plan.h"

namespace orv::testing {

// The widest models with this resolution.
struct ComparedPrinters {
  int DotsPerInch;
  int DirectlyDriven;  // the model's number in the catalogue
  const char* Installed;

  double DotsPerMM() const { return DotsPerInch / 25.4; }
};

namespace {

constexpr ComparedPrinters kPrinters[] = {
    {203, 107, "ORVT168203"}, {300, 108, "ORVT168300"}, {600, 110, "ORVT104600"}};

const ComparedPrinters& PrintersWith(int dotsPerInch) {
  const auto* const found =
      std::ranges::find(kPrinters, dotsPerInch, &ComparedPrinters::DotsPerInch);
  if (found == std::end(kPrinters))
    throw std::runtime_error("no printer has " + std::to_string(dotsPerInch) + " dots per inch");
  return *found;
}

// A page that holds greys, although it is painted as for a printer with a single ink.
class OneInkPage : public QImage {
 public:
  OneInkPage(QSize size, double dotsPerMM) : QImage(size, QImage::Format_RGB32) {
    setDotsPerMeterX(qRound(dotsPerMM * 1000));
    setDotsPerMeterY(qRound(dotsPerMM * 1000));
  }

 protected:
  int metric(PaintDeviceMetric metric) const override {
    return metric == PdmDepth ? 1 : QImage::metric(metric);
  }
};

void Require(bool condition, const QString& complaint) {
  if (!condition) throw std::runtime_error(complaint.toStdString());
}

void Load(TzelDocument& document, const QString& fileName) {
  TzelObjectsDB& label = document.ObjectsDB();
  label.SetFileName(fileName);
  Require(label.Load() == kLoaded, "cannot load " + fileName);
  label.GetDBConnections().Connect(true);
}

// Returns the area of the label in this column of a page, in dots.
QRect PlaceOf(const TzelLayoutProperties& layout, double dotsPerMM, int column) {
  const double pitch = layout.Width() + layout.LayoutGrid().ColumnsGap();
  const QPointF corner(layout.Margins().Left() + pitch * column, layout.Margins().Top());
  return {(corner * dotsPerMM).toPoint(),
          (QSizeF(layout.Width(), layout.Height()) * dotsPerMM).toSize()};
}

// Returns the areas of the barcodes' readable lines. They are not compared, because each printer
// sets them in its own way.
QRegion ReadableLinesOf(TzelObjectsDB& label, double dotsPerMM) {
  constexpr int kMargin = 3;
  QRegion lines;
  const auto add = [&](const TZWDeShapeBase& shape) {
    const auto* const barcode = dynamic_cast<const TzelInterpretationBarcode*>(&shape);
    if (!barcode || !barcode->GetInterpretation()) return;
    // The area also includes the ends of bars that reach into the line.
    const TRectF bars = barcode->GetBounds();
    TRectF line = barcode->InterpretationText().GetBounds();
    line = line.United(TRectF(bars.Left, line.Top, bars.Right, std::max(line.Top, bars.Bottom)));
    const TRectF mm = TZWDeUtils::InternalUnitsToMM(
        TZWDeUtils::RotateRectToScreen(line, barcode->Rotation(), barcode->RefPoint()));
    lines += QRectF(mm.Left * dotsPerMM, mm.Top * dotsPerMM, mm.Width() * dotsPerMM,
                    mm.Height() * dotsPerMM)
                 .toAlignedRect()
                 .adjusted(-kMargin, -kMargin, kMargin, kMargin);
  };
  for (TZWDeLayer* const layer : label.Layers().All()) ForShapeTree(*layer, add);
  return lines;
}

QImage Without(const QRegion& lines, QImage picture) {
  picture = picture.convertToFormat(QImage::Format_RGB32);
  QPainter canvas(&picture);
  for (const QRect& line : lines) canvas.fillRect(line, Qt::white);
  return picture;
}

}  // namespace

PrintComparison::PrintComparison(int dotsPerInch)
    : FPrinters(PrintersWith(dotsPerInch)), FInstalledPrinter(FPrinters.Installed) {}

std::vector<ComparedLabel> PrintComparison::Compare(const QString& labelFile, PrintRoad road) {
  // Printing may change the label, so the screen shows another copy.
  TzelDocument shown;
  TzelDocument printed;
  Load(shown, labelFile);
  Load(printed, labelFile);
  TzelPrintQty qty;
  qty.PrintDatabase = shown.ObjectsDB().GetHasOleDBConnections();
  qty.Quantity = qty.PrintDatabase ? 1 : 2;

  const std::vector<ShownLabel> expected = Show(shown, qty);
  const std::vector<QImage> labels = road == PrintRoad::Program
                                         ? PrintProgram(printed, qty)
                                         : PrintWithDriver(printed, qty, expected.size());
  Require(
      labels.size() == expected.size(),
      QString("%1 labels are printed, and %2 expected").arg(labels.size()).arg(expected.size()));
  std::vector<ComparedLabel> compared;
  for (size_t i = 0; i < labels.size(); ++i) {
    const QRegion& lines = expected[i].ReadableLines;
    ComparedLabel& label =
        compared.emplace_back(Without(lines, expected[i].Dots), Without(lines, labels[i]));
    label.Difference = GreatestDifference(label.Printed, label.Shown);
  }
  return compared;
}

std::vector<PrintComparison::ShownLabel> PrintComparison::Show(TzelDocument& document,
                                                               const TzelPrintQty& qty) const {
  const double dotsPerMM = FPrinters.DotsPerMM();
  TzelObjectsDB& label = document.ObjectsDB();
  const QRect place = PlaceOf(label.LayoutProperties(), dotsPerMM, 0);
  OneInkPage page({place.right() + 1, place.bottom() + 1}, dotsPerMM);
  QPainter canvas(&page);

  const TPrintingState printing(label);
  TPrintPlan plan(label, qty);
  TLabelPainter painter(label, qty, 0, canvas);
  std::vector<ShownLabel> labels;
  for (size_t batch = 0; batch < plan.Batches().size(); ++batch) {
    for (int left = plan.Batches()[batch].Labels; left > 0; --left) {
      canvas.fillRect(page.rect(), Qt::white);
      painter.Paint(0);
      // Printers get greys as dots, which are dithered like this.
      labels.emplace_back(Dither(page.copy(place), TDitherMode::dmBurkes),
                          ReadableLinesOf(label, dotsPerMM));
      label.WidgetList().ComputeNextValue(1, static_cast<int>(labels.size()), 0);
    }
    plan.Advance(batch);
  }
  return labels;
}

std::vector<QImage> PrintComparison::PrintProgram(TzelDocument& document, TzelPrintQty qty) const {
  TzelDevices& devices = document.ObjectsDB().Devices();
  devices.SetCurrentDevice(
      devices.New(TzelDeviceType::zeldtDirectPrinter, FPrinters.DirectlyDriven));
  const TPrintingState printing(document.ObjectsDB());
  TQuillanExport program;
  Require(program.PrintDocument(nullptr, document, qty, nullptr) == kExportDone,
          "the label is not exported");
  QByteArray job;
  for (int i = 0; i < program.Count(); ++i) {
    const QString erase =
        program.GetPictureCacheDelete(i) + program.GetImageDelete(i) + program.GetFontDelete(i);
    job += erase.toUtf8() + program.GetFontStream(i).Memory() + program.GetImageStream(i).Memory() +
           program.GetQuillanText(i).toUtf8();
  }
  std::vector<QImage> labels;
  for (const PrintedLabel& label : DrawJob(job.toStdString(), {FPrinters.DotsPerInch}))
    labels.insert(labels.end(), static_cast<size_t>(label.Copies), label.Dots);
  return labels;
}

std::vector<QImage> PrintComparison::PrintWithDriver(TzelDocument& document, TzelPrintQty qty,
                                                     size_t labelCount) {
  const TzelLayoutProperties& layout = document.ObjectsDB().LayoutProperties();
  TzelDevices& devices = document.ObjectsDB().Devices();
  auto& device = dynamic_cast<TzelGDIPrinterDevice&>(*devices.New(TzelDeviceType::zeldtGDIPrinter));
  devices.SetCurrentDevice(&device);
  device.SetDeviceName(FInstalledPrinter.Name());
  const QSizeF paper = PaperOf(layout, 0);
  device.SetGDIPaperSize({.PaperWidth = paper.width(), .PaperHeight = paper.height()});
  const int result = FDriver.TranslateDocument(&document, device, qty, {});
  Require(result == kTranslated, "the driver refuses the label: " + qty.ErrorMessage);

  const int columns = std::max(layout.LayoutGrid().Columns(), 1);
  std::vector<QImage> labels;
  for (const PrintedLabel& page : FInstalledPrinter.TakeLabels()) {
    // The last page may have empty columns.
    for (int column = 0; column < columns && (column == 0 || labels.size() < labelCount); ++column)
      labels.push_back(page.Dots.copy(PlaceOf(layout, FPrinters.DotsPerMM(), column)));
  }
  return labels;
}

QImage PictureOf(const ComparedLabel& label) {
  constexpr int kGap = 20;
  const QSize size = label.Shown.size().expandedTo(label.Printed.size());
  QImage both(size, QImage::Format_RGB32);
  both.fill(Qt::white);
  const auto isInked = [](const QImage& picture, int x, int y) {
    return picture.valid(x, y) && picture.pixel(x, y) != qRgb(255, 255, 255);
  };
  for (int y = 0; y < size.height(); ++y) {
    for (int x = 0; x < size.width(); ++x) {
      const bool isShown = isInked(label.Shown, x, y);
      const bool isPrinted = isInked(label.Printed, x, y);
      if (isShown || isPrinted)
        both.setPixelColor(x, y, isShown && isPrinted ? Qt::gray : isShown ? Qt::blue : Qt::red);
    }
  }
  QImage picture(3 * size.width() + 2 * kGap, size.height(), QImage::Format_RGB32);
  picture.fill(Qt::darkGray);
  QPainter canvas(&picture);
  int x = 0;
  for (const QImage* const part : {&label.Shown, &label.Printed, &std::as_const(both)}) {
    canvas.drawImage(x, 0, *part);
    x += size.width() + kGap;
  }
  return picture;
}

}  // namespace orv::testing
