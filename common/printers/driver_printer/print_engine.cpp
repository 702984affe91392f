#include "common/printers/driver_printer/print_engine.h"

#include <QPageLayout>
#include <cstring>

#include "base/little_endian.h"
#include "platform/devmode.h"
#include "platform/types.h"

namespace orv {
namespace {

constexpr double kMillimetersPerInch = 25.4;

// Returns the public part of the DEVMODE. Without a DEVMODE, the part contains no settings.
platform::DEVMODEW PublicPartOf(std::span<const uint8_t> devMode) {
  platform::DEVMODEW head{.dmSize = sizeof head};
  if (!devMode.empty()) std::memcpy(&head, devMode.data(), sizeof head);
  return head;
}

QRect RectOf(platform::POINTL corner, platform::SIZEL size) {
  return {corner.x, corner.y, size.cx, size.cy};
}

QPageLayout LayoutOf(const platform::DeviceCaps& caps) {
  const QTransform toMillimeters = QTransform::fromScale(kMillimetersPerInch / caps.DotsPerInch.cx,
                                                         kMillimetersPerInch / caps.DotsPerInch.cy);
  const QRectF label = toMillimeters.mapRect(QRectF(RectOf({}, caps.Label)));
  const QRectF printable =
      toMillimeters.mapRect(QRectF(RectOf(caps.PrintableOffset, caps.Printable)));
  return {QPageSize(label.size(), QPageSize::Millimeter, {}, QPageSize::ExactMatch),
          QPageLayout::Portrait,
          {printable.left(), printable.top(), label.right() - printable.right(),
           label.bottom() - printable.bottom()},
          QPageLayout::Millimeter};
}

// Returns the printer's capabilities. For a printer that could not be opened they are invented, so
// that no caller divides by zero.
const platform::DeviceCaps& CapsOf(const platform::DeviceContext* context) {
  static const platform::DeviceCaps kNone{.DotsPerInch = {72, 72}, .BitsPerDot = 1};
  return context ? context->Caps() : kNone;
}

}  // namespace

TDriverPrintEngine::TDriverPrintEngine(const QString& printerName, const QByteArray& devMode,
                                       platform::DeviceContext::DriverEntry driver)
    : TDriverPaintEngine(platform::DeviceContext::Open(
          printerName.toStdU16String(),
          {reinterpret_cast<const uint8_t*>(devMode.constData()), size_t(devMode.size())}, driver)),
      FPrinterName(printerName) {
  Check(Context());
}

bool TDriverPrintEngine::Check(bool succeeded) {
  if (!succeeded) {
    FState = QPrinter::Error;
    FError = platform::GetLastError();
  }
  return succeeded;
}

int TDriverPrintEngine::Copies() const {
  if (FCopies || !Context()) return FCopies.value_or(1);
  const platform::DEVMODEW head = PublicPartOf(Context()->DevMode());
  return head.dmFields & platform::DM_COPIES ? std::max<int>(head.dmCopies, 1) : 1;
}

bool TDriverPrintEngine::ApplyCopies() {
  constexpr uint32_t kSetCopyCount = 17;
  if (!FCopies) return true;
  platform::DEVMODEW head = PublicPartOf(Context()->DevMode());
  head.dmFields |= platform::DM_COPIES;
  head.dmCopies = int16_t(std::min(*FCopies, INT16_MAX));
  std::vector<uint8_t> devMode(Context()->DevMode().begin(), Context()->DevMode().end());
  devMode.resize(std::max(devMode.size(), sizeof head));
  std::memcpy(devMode.data(), &head, sizeof head);
  if (!Context()->Reset(devMode)) return false;

  // The number is sent separately, because it may be too large for the DEVMODE's field. The driver
  // returns how many copies the printer supports.
  uint8_t count[sizeof(int32_t)], granted[sizeof(int32_t)]{};
  base::StoreLe<int32_t>(count, *FCopies);
  return (Context()->Escape(kSetCopyCount, count, granted) > 0 &&
          base::LoadLe<int32_t>(granted) == *FCopies) ||
         platform::Fail(platform::ERROR_NOT_SUPPORTED);
}

bool TDriverPrintEngine::begin(QPaintDevice*) {
  if (!Context()) return false;
  FState = QPrinter::Active;
  FError = 0;
  BeginPainting();
  return Check(ApplyCopies() && Context()->StartDoc(FDocumentName.toStdU16String()) &&
               Context()->StartPage());
}

bool TDriverPrintEngine::newPage() {
  if (FState != QPrinter::Active) return false;
  FinishPage();
  return Check(Context()->EndPage() && Context()->StartPage());
}

bool TDriverPrintEngine::end() {
  if (FState == QPrinter::Active) {
    FinishPage();
    if (Check(Context()->EndDoc())) FState = QPrinter::Idle;
  }
  return FState != QPrinter::Error;
}

bool TDriverPrintEngine::abort() {
  if (FState != QPrinter::Active) return false;
  Context()->AbortDoc();
  FState = QPrinter::Aborted;
  return true;
}

int TDriverPrintEngine::metric(QPaintDevice::PaintDeviceMetric metric) const {
  const platform::DeviceCaps& caps = CapsOf(Context());
  switch (metric) {
    case QPaintDevice::PdmWidth:
      return caps.Printable.cx;
    case QPaintDevice::PdmHeight:
      return caps.Printable.cy;
    case QPaintDevice::PdmWidthMM:
      return qRound(caps.PrintableMicrometers.cx / 1000.0);
    case QPaintDevice::PdmHeightMM:
      return qRound(caps.PrintableMicrometers.cy / 1000.0);
    case QPaintDevice::PdmNumColors:
      return int(caps.Inks.size()) + 1;
    case QPaintDevice::PdmDepth:
      return caps.BitsPerDot;
    case QPaintDevice::PdmDpiX:
    case QPaintDevice::PdmPhysicalDpiX:
      return caps.DotsPerInch.cx;
    case QPaintDevice::PdmDpiY:
    case QPaintDevice::PdmPhysicalDpiY:
      return caps.DotsPerInch.cy;
    case QPaintDevice::PdmDevicePixelRatioScaled:
      return int(QPaintDevice::devicePixelRatioFScale());
    default:
      return 1;
  }
}

void TDriverPrintEngine::setProperty(PrintEnginePropertyKey key, const QVariant& value) {
  if (key == PPK_DocumentName) FDocumentName = value.toString();
  if (key == PPK_CopyCount || key == PPK_NumberOfCopies) FCopies = std::max(value.toInt(), 1);
}

QVariant TDriverPrintEngine::property(PrintEnginePropertyKey key) const {
  const platform::DeviceCaps& caps = CapsOf(Context());
  switch (key) {
    case PPK_PrinterName:
      return FPrinterName;
    case PPK_DocumentName:
      return FDocumentName;
    case PPK_CopyCount:
      return Copies();
    case PPK_NumberOfCopies:  // the copies that the program itself has to print
      return 1;
    case PPK_SupportsMultipleCopies:
      return true;
    case PPK_ColorMode:
      return caps.Inks.size() > 1 ? QPrinter::Color : QPrinter::GrayScale;
    case PPK_Resolution:
      return caps.DotsPerInch.cy;
    case PPK_SupportedResolutions:
      return QVariantList{caps.DotsPerInch.cy};
    case PPK_PaperRect:
      return RectOf({}, caps.Label);
    case PPK_PageRect:
      return RectOf(caps.PrintableOffset, caps.Printable);
    case PPK_QPageSize:
      return QVariant::fromValue(LayoutOf(caps).pageSize());
    case PPK_QPageLayout:
      return QVariant::fromValue(LayoutOf(caps));
    default:
      return {};
  }
}

}  // namespace orv
