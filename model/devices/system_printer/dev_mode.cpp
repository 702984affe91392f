#include "model/devices/system_printer/dev_mode.h"

#include <QPrinter>
#include <cmath>
#include <cstring>

namespace orv {
namespace {

using namespace platform;

constexpr int16_t kMonochrome = 1, kColor = 2;
constexpr int16_t kSimplex = 1, kDuplexLongSide = 2, kDuplexShortSide = 3;
constexpr uint32_t kPaperFields = DM_ORIENTATION | DM_PAPERSIZE | DM_PAPERLENGTH | DM_PAPERWIDTH;

constexpr std::pair<DevModeField, int16_t DEVMODEW::*> kPublicFields[] = {
    {DM_ORIENTATION, &DEVMODEW::dmOrientation},
    {DM_PAPERSIZE, &DEVMODEW::dmPaperSize},
    {DM_PAPERLENGTH, &DEVMODEW::dmPaperLength},
    {DM_PAPERWIDTH, &DEVMODEW::dmPaperWidth},
    {DM_SCALE, &DEVMODEW::dmScale},
    {DM_COPIES, &DEVMODEW::dmCopies},
    {DM_COLOR, &DEVMODEW::dmColor},
    {DM_DUPLEX, &DEVMODEW::dmDuplex},
    {DM_COLLATE, &DEVMODEW::dmCollate}};

// Converts millimetres to tenths of a millimetre. Halves are rounded to the even neighbour.
int16_t Tenths(double millimetres) {
  const double tenths = std::nearbyint(millimetres * 10);
  return tenths > 0 ? static_cast<int16_t>(std::min<double>(tenths, INT16_MAX)) : 0;
}

void SetPaper(DEVMODEW& fields, const TPaperSettings& paper) {
  fields.dmFields |= kPaperFields;
  fields.dmOrientation = paper.Orientation;
  fields.dmPaperSize = paper.PaperSize;
  fields.dmPaperWidth = Tenths(paper.PaperWidth);
  fields.dmPaperLength = Tenths(paper.PaperHeight);
}

QPrinter::DuplexMode DuplexModeOf(int16_t duplex) {
  if (duplex == kDuplexLongSide) return QPrinter::DuplexLongSide;
  return duplex == kDuplexShortSide ? QPrinter::DuplexShortSide : QPrinter::DuplexNone;
}

int16_t DuplexOf(QPrinter::DuplexMode mode) {
  if (mode == QPrinter::DuplexNone) return kSimplex;
  return mode == QPrinter::DuplexShortSide ? kDuplexShortSide : kDuplexLongSide;
}

}  // namespace

DEVMODEW PublicPartOf(const QByteArray& devMode) {
  DEVMODEW fields{};
  std::memcpy(&fields, devMode.constData(), std::min<size_t>(devMode.size(), sizeof fields));
  return fields;
}

void SetPublicPart(QByteArray& devMode, const DEVMODEW& fields) {
  devMode = QByteArray(reinterpret_cast<const char*>(&fields), sizeof fields) +
            devMode.mid(sizeof fields);
}

void ApplyPaperSettings(QByteArray& devMode, const TPaperSettings& paper) {
  DEVMODEW fields = PublicPartOf(devMode);
  SetPaper(fields, paper);
  SetPublicPart(devMode, fields);
}

QByteArray FitDevMode(const QByteArray& stored, const QByteArray& defaults) {
  const DEVMODEW wanted = PublicPartOf(stored);
  DEVMODEW fields = PublicPartOf(defaults);
  if (stored.size() == defaults.size() && wanted.dmSize == fields.dmSize &&
      wanted.dmDriverExtra == fields.dmDriverExtra &&
      wanted.dmDriverVersion == fields.dmDriverVersion &&
      std::ranges::equal(wanted.dmDeviceName, fields.dmDeviceName))
    return stored;
  for (const auto& [flag, member] : kPublicFields) {
    if (!(wanted.dmFields & flag)) continue;
    fields.dmFields |= flag;
    fields.*member = wanted.*member;
  }
  // Higher numbers refer to the other printer's own list of papers.
  if (wanted.dmFields & DM_PAPERSIZE) fields.dmPaperSize = std::min(fields.dmPaperSize, kUserPaper);
  QByteArray fitted = defaults;
  SetPublicPart(fitted, fields);
  return fitted;
}

QPageSize PageSizeOf(const DEVMODEW& fields) {
  const QPageSize::PageSizeId id =
      fields.dmFields & DM_PAPERSIZE ? QPageSize::id(int{fields.dmPaperSize}) : QPageSize::Custom;
  if (id != QPageSize::Custom) return QPageSize(id);
  const bool hasSize = (fields.dmFields & DM_PAPERWIDTH) && (fields.dmFields & DM_PAPERLENGTH);
  if (!hasSize || fields.dmPaperWidth <= 0 || fields.dmPaperLength <= 0) return {};
  return QPageSize(QSizeF(fields.dmPaperWidth, fields.dmPaperLength) / 10, QPageSize::Millimeter,
                   {}, QPageSize::ExactMatch);
}

void SetUpPrinter(QPrinter& printer, const DEVMODEW& fields) {
  const auto has = [&](DevModeField field) { return (fields.dmFields & field) != 0; };
  if (const QPageSize size = PageSizeOf(fields); size.isValid()) printer.setPageSize(size);
  if (has(DM_ORIENTATION))
    printer.setPageOrientation(fields.dmOrientation == kLandscape ? QPageLayout::Landscape
                                                                  : QPageLayout::Portrait);
  if (has(DM_COPIES) && fields.dmCopies > 0) printer.setCopyCount(fields.dmCopies);
  if (has(DM_COLLATE)) printer.setCollateCopies(fields.dmCollate != 0);
  if (has(DM_COLOR))
    printer.setColorMode(fields.dmColor == kColor ? QPrinter::Color : QPrinter::GrayScale);
  if (has(DM_DUPLEX)) printer.setDuplex(DuplexModeOf(fields.dmDuplex));
  if (has(DM_PRINTQUALITY) && fields.dmPrintQuality > 0)
    printer.setResolution(fields.dmPrintQuality);
}

void TakePageLayout(DEVMODEW& fields, const QPageLayout& layout) {
  const int number = layout.pageSize().windowsId();
  const QSizeF size = layout.pageSize().size(QPageSize::Millimeter);
  SetPaper(
      fields,
      {.PaperSize = number > 0 && number < kUserPaper ? static_cast<int16_t>(number) : kUserPaper,
       .PaperWidth = size.width(),
       .PaperHeight = size.height(),
       .Orientation = layout.orientation() == QPageLayout::Landscape ? kLandscape : kPortrait});
}

QByteArray DevModeOf(const QPrinter& printer) {
  constexpr uint16_t kSpecVersion = 0x401;
  DEVMODEW fields{.dmSpecVersion = kSpecVersion, .dmSize = sizeof(DEVMODEW)};
  printer.printerName().toStdU16String().copy(fields.dmDeviceName,
                                              std::size(fields.dmDeviceName) - 1);
  fields.dmFields =
      DM_COPIES | DM_COLLATE | DM_COLOR | DM_DUPLEX | DM_PRINTQUALITY | DM_YRESOLUTION;
  fields.dmCopies = static_cast<int16_t>(printer.copyCount());
  fields.dmCollate = printer.collateCopies();
  fields.dmColor = printer.colorMode() == QPrinter::Color ? kColor : kMonochrome;
  fields.dmDuplex = DuplexOf(printer.duplex());
  fields.dmPrintQuality = fields.dmYResolution = static_cast<int16_t>(printer.resolution());
  TakePageLayout(fields, printer.pageLayout());
  QByteArray devMode;
  SetPublicPart(devMode, fields);
  return devMode;
}

}  // namespace orv
