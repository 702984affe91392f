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
  // With an empty name or a leading comma the spooler opens itself or a monitor.
  return !name.isEmpty() && !name.startsWith(u',') &&
         platform::PrinterHandleGuard(name.toStdU16String().c_str());
}

// Qt rounds a size of the user's own to whole points, and CUPS drops their fractions. It then
// prints the middle of the page, and the bars of barcodes lie between the printer's dots. A little
// more than whole points is the same to both.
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

// CUPS turns a landscape page clockwise, so that its lower edge begins at the paper's first dot.
// This share of a dot brings the others onto those of the printer.
double ShareOfDotToLowerEdge(const QPrinter& queue) {
  const QPageLayout page = queue.pageLayout();
  if (page.orientation() == QPageLayout::Portrait) return 0;
  const double dots = 1.0 * page.fullRectPoints().height() * queue.resolution() / kPointsPerInch;
  return dots - std::floor(dots);
}

std::unique_ptr<QPrinter> OpenPrinter(const QString& name, const TzelGDIPrinterDevice& settings) {
  if (IsOwnPrinter(name)) return std::make_unique<TDriverPrinter>(name, settings.MergedDevMode());
  // Qt would take the default printer in its place.
  const QPrinterInfo queue = QPrinterInfo::printerInfo(name);
  if (queue.isNull()) throw EzelPrinter(Tr("The printer %1 is not installed.").arg(name));
  auto printer = std::make_unique<QPrinter>(queue, QPrinter::HighResolution);
  printer->setFullPage(true);
  settings.AssignDevMode(*printer);
  UseWholePoints(*printer);
  printer->setCollateCopies(false);  // a label's copies follow each other
  // A queue may join or shrink its pages by default, but labels keep their size. Qt names no
  // constant for this property.
  constexpr auto kCupsOptions = QPrintEngine::PrintEnginePropertyKey(0xfe00);
  printer->printEngine()->setProperty(kCupsOptions,
                                      QStringList{"number-up", "1", "print-scaling", "none"});
  return printer;
}

QString TitleOf(const TzelDocument& document, bool isForOwnPrinter) {
  // Our printers show only 31 characters of the title. The port monitor would take what follows a
  // bar for an address to send the job to.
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
  // Otherwise pictures go to CUPS as JPEG, which blurs the bars of a barcode.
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
        // CUPS keeps its server and its last error for each thread.
        cupsSetServer(server.c_str());
        ippSetPort(port);
        try {
          // Qt does not tell when the job is refused.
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
