#include "model/devices/system_printer/system_printer.h"

#include <QComboBox>
#include <QDoubleSpinBox>
#include <QPageSetupDialog>
#include <QPrinter>
#include <QPrinterInfo>
#include <span>

#include "common/printers/cups_queue.h"
#include "common/units.h"
#include "model/devices/system_printer/dev_mode.h"
#include "platform/driver_ui.h"
#include "platform/printer_handle.h"

namespace orv {
namespace {

// CUPS assumes this resolution for a queue that reports none.
constexpr int kUsualResolution = 300;

// In millimetres. CUPS considers two papers equal if they differ by less. A page that only fits
// when it is turned has to be nearer.
constexpr double kSimilar = 1.75, kSimilarWhenTurned = 0.5;

// In millimetres. Drivers report the width of the print head, but labels may be wider by this much.
constexpr double kBesideHead = 6;
// Labels that are wider than the print head of a tape printer lie along the tape, unless they are
// higher than wide. The heads for tapes of up to 24 mm are narrower than this.
constexpr double kWidestTape = 25;

// Returns the paper that is nearest to this size in millimetres, or an invalid one if none is as
// near as `tolerance`.
QPageSize PaperOfSize(QSizeF size, const QList<QPageSize>& papers, double tolerance) {
  const auto distance = [&](const QPageSize& paper) {
    const QSizeF difference = paper.size(QPageSize::Millimeter) - size;
    return std::max(std::abs(difference.width()), std::abs(difference.height()));
  };
  const auto nearest = std::ranges::min_element(papers, {}, distance);
  return nearest != papers.end() && distance(*nearest) < tolerance ? *nearest : QPageSize();
}

QPageSize ExactPaper(QSizeF millimetres) {
  return QPageSize(millimetres, QPageSize::Millimeter, {}, QPageSize::ExactMatch);
}

// Makes the dialog show a custom paper size. Without this, Qt's dialog would select the first paper
// in its list, and OK would store that paper. "Custom" is its last entry, and millimetres are its
// first unit.
void ShowCustomSize(QPageSetupDialog& dialog, const QPageLayout& layout) {
  auto* const papers = dialog.findChild<QComboBox*>(QStringLiteral("pageSizeCombo"));
  auto* const units = dialog.findChild<QComboBox*>(QStringLiteral("unitCombo"));
  auto* const width = dialog.findChild<QDoubleSpinBox*>(QStringLiteral("pageWidth"));
  auto* const height = dialog.findChild<QDoubleSpinBox*>(QStringLiteral("pageHeight"));
  if (!papers || !units || !width || !height) return;
  if (papers->currentData().value<QPageSize>().isEquivalentTo(layout.pageSize())) return;
  papers->setCurrentIndex(papers->count() - 1);
  const auto showUnit = [&](int index) {
    units->setCurrentIndex(index);
    emit units->activated(index);
  };
  const int usersUnit = units->currentIndex();
  showUnit(0);
  const QRectF page = layout.fullRect(QPageLayout::Millimeter);
  width->setValue(page.width());
  height->setValue(page.height());
  showUnit(usersUnit);
}

class TSpoolerPrinter : public TSystemPrinter {
 public:
  TSpoolerPrinter(std::u16string name, platform::PrinterHandleGuard handle)
      : FName(std::move(name)), FHandle(std::move(handle)) {}

  QByteArray DefaultDevMode() const override {
    QByteArray devMode(std::max(DocumentProperties({}, 0), 0), '\0');
    return DocumentProperties(devMode, platform::DM_OUT_BUFFER) < 0 ? QByteArray() : devMode;
  }

  QByteArray Merge(const QByteArray& devMode) const override {
    // The size is adapted first, because the driver reads as many bytes as the DEVMODE states.
    QByteArray merged = FitDevMode(devMode, DefaultDevMode());
    AskDriver(nullptr, merged, 0);
    return merged;
  }

  bool Prompt(QWidget* parent, QByteArray& devMode) const override {
    QByteArray edited = FitDevMode(devMode, DefaultDevMode());
    if (!AskDriver(parent, edited, platform::DM_IN_PROMPT)) return false;
    devMode = edited;
    return true;
  }

  bool Approve(QByteArray& devMode) const override {
    return platform::QueryPrint(FHandle.Get(),
                                reinterpret_cast<platform::DEVMODEW*>(devMode.data()));
  }

 private:
  // Shows the driver's dialog. Returns false and changes nothing when the user cancels or the
  // driver has no user interface.
  bool AskDriver(QWidget* parent, QByteArray& devMode, uint32_t mode) const {
    using namespace platform;
    const int32_t size = DocumentPropertiesW(nullptr, FHandle.Get(), nullptr, 0, nullptr, 0);
    if (size <= 0 || devMode.isEmpty()) return false;
    QByteArray result(size, '\0');
    if (DocumentPropertiesW(parent, FHandle.Get(), reinterpret_cast<DEVMODEW*>(result.data()), size,
                            reinterpret_cast<const DEVMODEW*>(devMode.constData()),
                            mode | DM_IN_BUFFER | DM_OUT_BUFFER) != IDOK)
      return false;
    devMode = result;
    return true;
  }

  int32_t DocumentProperties(std::span<char> output, uint32_t mode) const {
    return platform::DocumentPropertiesW(FHandle.Get(), FName.c_str(),
                                         reinterpret_cast<platform::DEVMODEW*>(output.data()),
                                         static_cast<uint32_t>(output.size()), mode);
  }

  std::u16string FName;
  platform::PrinterHandleGuard FHandle;
};

class TCupsPrinter : public TSystemPrinter {
 public:
  explicit TCupsPrinter(const QPrinterInfo& info)
      : FInfo(info), FQueue(AskForQueue(info.printerName())) {}

  QByteArray DefaultDevMode() const override {
    QPrinter printer(FInfo);
    printer.setPageSize(FInfo.defaultPageSize());
    printer.setDuplex(FInfo.defaultDuplexMode());
    printer.setColorMode(ColorMode());
    printer.setResolution(FQueue.DotsPerInch.value_or(kUsualResolution));
    return DevModeOf(printer);
  }

  QByteArray Merge(const QByteArray& devMode) const override {
    const QByteArray defaults = DefaultDevMode();
    QByteArray merged = FitDevMode(devMode, defaults);
    platform::DEVMODEW fields = PublicPartOf(merged);
    // These settings are always taken from the queue, whatever is stored in the label.
    const platform::DEVMODEW own = PublicPartOf(defaults);
    fields.dmPrintQuality = own.dmPrintQuality;
    fields.dmYResolution = own.dmYResolution;
    fields.dmColor = own.dmColor;
    TakePaper(fields);
    SetPublicPart(merged, fields);
    return merged;
  }

  bool Prompt(QWidget* parent, QByteArray& devMode) const override {
    QPrinter printer(FInfo);
    platform::DEVMODEW fields = PublicPartOf(devMode);
    SetUpPrinter(printer, fields);
    QPageSetupDialog dialog(&printer, parent);
    if (FInfo.supportsCustomPageSizes()) ShowCustomSize(dialog, printer.pageLayout());
    if (dialog.exec() != QDialog::Accepted) return false;
    TakePageLayout(fields, printer.pageLayout());
    SetPublicPart(devMode, fields);
    return true;
  }

  // These settings have no private part, and so no checksum.
  bool Approve(QByteArray&) const override { return true; }

 private:
  // Returns the colour mode. Qt assumes black for a queue without a driver, but its printer
  // receives the job unchanged.
  QPrinter::ColorMode ColorMode() const {
    return FQueue.TellsColors ? FInfo.defaultColorMode() : QPrinter::Color;
  }

  // Sets the paper that holds the page. On any other paper, CUPS would print only the middle of the
  // page.
  void TakePaper(platform::DEVMODEW& fields) const {
    struct TChoice {
      QPageSize Paper;
      bool IsTurned = false;
    };
    const QList<QPageSize> papers = FInfo.supportedPageSizes();
    if (papers.isEmpty()) return;
    const bool takesAnySize = FInfo.supportsCustomPageSizes();
    const auto own = [&](QSizeF size, double mostLost) {
      const QSizeF cut = WithinLimits(size);
      const bool fits = size.width() - cut.width() <= mostLost && size.height() == cut.height();
      return takesAnySize && fits ? ExactPaper(cut) : QPageSize();
    };
    const QSizeF page = PageSizeOf(fields).size(QPageSize::Millimeter);
    const QSizeF turned = page.transposed();
    const bool isOnTape = page.width() > page.height() && WithinLimits(page).width() < kWidestTape;
    const TChoice choices[] = {
        {PaperOfSize(page, papers, kSimilar)},
        {PaperOfSize(turned, papers, kSimilarWhenTurned), true},
        {own(page, isOnTape ? 0 : kBesideHead)},
        {PaperOfSize(turned, papers, kSimilar), true},
        {own(turned, kBesideHead), true},
        {takesAnySize ? ExactPaper(WithinLimits(page)) : FInfo.defaultPageSize()}};
    const auto* const best = std::ranges::find_if(choices, &QPageSize::isValid, &TChoice::Paper);
    if (best == std::end(choices)) return;
    const bool isLandscape = (fields.dmOrientation == kLandscape) != best->IsTurned;
    TakePageLayout(fields,
                   {best->Paper, isLandscape ? QPageLayout::Landscape : QPageLayout::Portrait, {}});
  }

  // Cuts a size in millimetres to the largest that the printer takes.
  QSizeF WithinLimits(QSizeF size) const {
    QSize most = FInfo.maximumPhysicalPageSize().sizePoints();
    // CUPS turns a page that is as wide as the limit, unless it is even higher.
    if (size.height() * PtMMConvertValue < most.width()) --most.rwidth();
    const auto cut = [](double length, int points) {
      // Qt rounds pages to whole points too. A limit of 0 means that there is none.
      const bool isTooLong = points > 0 && qRound(length * PtMMConvertValue) > points;
      return isTooLong ? points / PtMMConvertValue : length;
    };
    return {cut(size.width(), most.width()), cut(size.height(), most.height())};
  }

  QPrinterInfo FInfo;
  TCupsQueue FQueue;
};

}  // namespace

std::unique_ptr<TSystemPrinter> TSystemPrinter::Open(const QString& name) {
  // The spooler interprets an empty name as itself, and a name with a leading comma as a monitor.
  if (name.isEmpty() || name.startsWith(u',')) return nullptr;
  const std::u16string spoolerName = name.toStdU16String();
  if (platform::PrinterHandleGuard handle{spoolerName.c_str()})
    return std::make_unique<TSpoolerPrinter>(spoolerName, std::move(handle));
  const QPrinterInfo info = QPrinterInfo::printerInfo(name);
  return info.isNull() ? nullptr : std::make_unique<TCupsPrinter>(info);
}

}  // namespace orv
