#include "plugins/output/print_driver/printer_job.h"

#include <QPrintEngine>
#include <QPrinterInfo>
#include <QtConcurrentRun>

#include "common/app_name.h"
#include "common/printers/cups_client.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "common/text/translate.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "packages/framework/documents/document.h"
#include "platform/printer_handle.h"

namespace orv {
namespace {

constexpr int kPointsPerInch = 72;

bool IsOwnPrinter(const QString& name) {
  // The spooler interprets an empty name as itself, and a name with a leading comma as a monitor.
  return !name.isEmpty() && !name.startsWith(u',') &&
         platform::PrinterHandleGuard(name.toStdU16String().c_str());
}

// Changes a custom page size to slightly more than whole points. Qt rounds the size to whole
// points, but CUPS drops the fractions. If the two sizes differed, CUPS would print the middle of
// the page, and the bars of barcodes would lie between the printer's dots.
void UseWholePoints(QPrinter& queue) {
  const QPageSize size = queue.pageLayout().pageSize();
  if (!size.key().startsWith(QLatin1String("Custom"))) return;
  const auto inMillimetres = [](int points) {
    return std::round((points + 0.2) / kPointsPerInch * 2540) / 100;
  };
  queue.setPageSize(QPageSize(
      QSizeF(inMillimetres(size.sizePoints().width()), inMillimetres(size.sizePoints().height())),
      QPageSize::Millimeter, {}, QPageSize::ExactMatch));
}

// Returns the offset that aligns a landscape page with the printer's dots. CUPS rotates it
// clockwise, so its lower edge becomes the paper's first row of dots.
double ShareOfDotToLowerEdge(const QPrinter& queue) {
  const QPageLayout page = queue.pageLayout();
  if (page.orientation() == QPageLayout::Portrait) return 0;
  const double dots = 1.0 * page.fullRectPoints().height() * queue.resolution() / kPointsPerInch;
  return dots - std::floor(dots);
}

std::unique_ptr<QPrinter> OpenPrinter(const QString& name, const TzelGDIPrinterDevice& settings) {
  if (IsOwnPrinter(name)) return std::make_unique<TDriverPrinter>(name, settings.MergedDevMode());
  // Without this check, Qt would use the default printer instead.
  const QPrinterInfo queue = QPrinterInfo::printerInfo(name);
  if (queue.isNull()) throw EzelPrinter(Tr("The printer %1 is not installed.").arg(name));
  auto printer = std::make_unique<QPrinter>(queue, QPrinter::HighResolution);
  printer->setFullPage(true);
  settings.AssignDevMode(*printer);
  UseWholePoints(*printer);
  printer->setCollateCopies(false);  // all copies of a label are printed before the next label
  // By default, a queue may scale pages or put several on one sheet, but labels must keep their
  // size. Qt has no constant for this property.
  constexpr auto kCupsOptions = QPrintEngine::PrintEnginePropertyKey(0xfe00);
  printer->printEngine()->setProperty(kCupsOptions,
                                      QStringList{"number-up", "1", "print-scaling", "none"});
  return printer;
}

QString TitleOf(const TzelDocument& document, bool isForOwnPrinter) {
  // Our printers only show 31 characters of the title, so it is just the document's name. The port
  // monitor would interpret the text behind "|" as the job's destination.
  if (isForOwnPrinter) return document.DisplayName().replace(u'|', u'_');
  const QString program = TzelUtils::GetAppCommercialName(QStringLiteral("ORV"), false);
  return QString::asprintf(gettext("%s printing"), qUtf8Printable(program)) + ": " +
         document.GetFilename();
}

bool HasCupsFailed() {
  return cupsLastError() > IPP_STATUS_OK_CONFLICTING;
}

}  // namespace

TPrinterJob::TPrinterJob(const QString& printerName, const TzelGDIPrinterDevice& settings)
    : FName(printerName), FPrinter(OpenPrinter(printerName, settings)) {}

QPainter& TPrinterJob::Begin(const TzelDocument& document, int copies) {
  const auto* const own = dynamic_cast<const TDriverPrinter*>(FPrinter.get());
  FPrinter->setDocName(TitleOf(document, own));
  FPrinter->setCopyCount(std::max(copies, 1));
  Require(FCanvas.begin(FPrinter.get()));
  // Without this flag, CUPS receives pictures as JPEG, which blurs the bars of barcodes.
  FCanvas.setRenderHint(QPainter::LosslessImageRendering);
  if (own) {
    const platform::POINTL margin = own->Context()->Caps().PrintableOffset;
    FCanvas.translate(-margin.x, -margin.y);
  } else {
    FCanvas.translate(0, ShareOfDotToLowerEdge(*FPrinter));
  }
  return FCanvas;
}

void TPrinterJob::NewPage() {
  Require(FPrinter->newPage());
}

QFuture<QString> TPrinterJob::End() {
  if (dynamic_cast<const TDriverPrinter*>(FPrinter.get())) {
    Require(FCanvas.end());
    return QtFuture::makeReadyFuture(QString());
  }
  return QtConcurrent::run(
      [job = shared_from_this(), server = std::string(cupsServer()), port = ippPort()] {
        // CUPS stores its server and its last error separately for each thread.
        cupsSetServer(server.c_str());
        ippSetPort(port);
        try {
          // Qt does not report when CUPS refuses the job.
          job->Require(job->FCanvas.end() && !HasCupsFailed());
        } catch (const EzelPrinter& failure) {
          return failure.Message();
        }
        return QString();
      });
}

void TPrinterJob::Require(bool succeeded) const {
  if (succeeded) return;
  const auto* const own = dynamic_cast<const TDriverPrinter*>(FPrinter.get());
  const QString reason = own               ? Tr(own->ErrorText().toUtf8().constData())
                         : HasCupsFailed() ? QString::fromUtf8(cupsLastErrorString())
                                           : QString();
  throw EzelPrinter(Tr("The printer %1 does not take the job. %2").arg(FName, reason).trimmed());
}

}  // namespace orv
