#include "model/devices/system_printer/gdi_printer.h"

#include "model/devices/basics/published_settings.h"

namespace orv {
namespace {

// Returns the printer's default settings with this paper. The result is empty when the printer has
// no defaults.
QByteArray DefaultsWithPaper(const TSystemPrinter& printer, const TPaperSettings& paper) {
  QByteArray devMode = printer.DefaultDevMode();
  if (!devMode.isEmpty()) ApplyPaperSettings(devMode, paper);
  return devMode;
}

// Opens the dialog and stores only what the user has changed. If the paper is wider than the print
// head, a driver also increases the margins, and would keep them for narrower paper.
void Edit(const TSystemPrinter& printer, QWidget* parent, QByteArray& devMode) {
  const QByteArray merged = printer.Merge(devMode);
  QByteArray edited = merged;
  if (!printer.Prompt(parent, edited)) return;
  devMode = FitDevMode(devMode, printer.DefaultDevMode());
  if (devMode.size() != edited.size() || merged.size() != edited.size()) {
    devMode = edited;
    return;
  }
  const auto takeIfEdited = [&](qsizetype at, qsizetype size) {
    if (edited.sliced(at, size) != merged.sliced(at, size))
      devMode.replace(at, size, edited.sliced(at, size));
  };
  constexpr qsizetype kField = sizeof(int16_t);
  for (qsizetype at = 0; at + kField <= edited.size(); at += kField) takeIfEdited(at, kField);
  // The orientation, number, length and width only describe a paper together.
  takeIfEdited(offsetof(platform::DEVMODEW, dmOrientation), 4 * kField);
  if (!printer.Approve(devMode)) devMode = edited;
}

}  // namespace

const TzelDeviceClass TzelGDIPrinterDevice::kClass =
    TzelDeviceClass::Of<TzelGDIPrinterDevice>("TzelGDIPrinterDevice");

// Negative numbers stand for qualities such as "draft".
int TzelGDIPrinterDevice::GetResolutionX() const {
  return std::max<int>(PublicPartOf(MergedDevMode()).dmPrintQuality, 0);
}

int TzelGDIPrinterDevice::GetResolutionY() const {
  const platform::DEVMODEW fields = PublicPartOf(MergedDevMode());
  return fields.dmYResolution > 0 ? fields.dmYResolution : std::max<int>(fields.dmPrintQuality, 0);
}

int TzelGDIPrinterDevice::GetDeviceModeSize() const {
  const auto printer = GetHandle();
  return printer ? static_cast<int>(printer->DefaultDevMode().size()) : 0;
}

void TzelGDIPrinterDevice::SetDevMode(const QByteArray& devMode) {
  const auto printer = GetHandle();
  Store(printer ? FitDevMode(devMode, printer->DefaultDevMode()) : QByteArray());
}

void TzelGDIPrinterDevice::Store(const QByteArray& devMode) {
  // Compares papers without their orientation, since the label may have been turned.
  const auto paperOf = [](const QByteArray& block) {
    const platform::DEVMODEW fields = PublicPartOf(block);
    const auto [shorter, longer] = std::minmax({fields.dmPaperWidth, fields.dmPaperLength});
    return std::tuple(fields.dmPaperSize, shorter, longer);
  };
  FHasLabelsPaper = FHasLabelsPaper && (paperOf(devMode) == paperOf(FDevMode) ||
                                        paperOf(devMode) == paperOf(MergedDevMode()));
  FDevMode = devMode;
}

QByteArray TzelGDIPrinterDevice::MergedDevMode() const {
  const auto printer = GetHandle();
  return printer ? printer->Merge(FDevMode) : QByteArray();
}

QSizeF TzelGDIPrinterDevice::PageSize() const {
  const platform::DEVMODEW fields = PublicPartOf(MergedDevMode());
  // The fields are read as unsigned numbers, since long paper takes all 16 bits.
  const QSizeF paper(static_cast<uint16_t>(fields.dmPaperWidth) / 10.0,
                     static_cast<uint16_t>(fields.dmPaperLength) / 10.0);
  return fields.dmOrientation == kLandscape ? paper.transposed() : paper;
}

void TzelGDIPrinterDevice::AssignDevMode(QPrinter& printer) const {
  SetUpPrinter(printer, PublicPartOf(MergedDevMode()));
}

bool TzelGDIPrinterDevice::SetGDIPaperSize(const TPaperSettings& paper) {
  const auto printer = GetHandle();
  const QByteArray devMode = printer ? DefaultsWithPaper(*printer, paper) : QByteArray();
  if (devMode.isEmpty()) return false;
  FDevMode = devMode;
  FHasLabelsPaper = true;
  return true;
}

void TzelGDIPrinterDevice::FollowLabel(TPaperSettings paper) {
  if (!FHasLabelsPaper) return;
  paper.Orientation = PublicPartOf(FDevMode).dmOrientation;
  // The label is printed sideways on this paper, so width and height are exchanged.
  if (paper.Orientation == kLandscape) std::swap(paper.PaperWidth, paper.PaperHeight);
  ApplyPaperSettings(FDevMode, paper);
}

void TzelGDIPrinterDevice::ShowSetupDialog(QWidget* parent) {
  const auto printer = GetHandle();
  if (!printer) return;
  QByteArray devMode = FDevMode;
  Edit(*printer, parent, devMode);
  Store(devMode);
}

void TzelGDIPrinterDevice::Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) {
  const auto* const printer = dynamic_cast<const TzelGDIPrinterDevice*>(&source);
  TzelCustomDevice::Assign(source, statusCopy, printer && copyID);
  if (!printer) return;
  FDevMode = printer->FDevMode;
  FHasLabelsPaper = printer->FHasLabelsPaper;
  FRotation = printer->FRotation;
}

void TzelGDIPrinterDevice::LoadFromXML(pugi::xml_node node) {
  TzelCustomDevice::LoadFromXML(node);
  FRotation = xml::ReadInteger(node, "Rotation", FRotation);
  if (const pugi::xml_node stored = node.child("DevMode"))
    FDevMode = QByteArray::fromBase64(stored.text().get());
  FHasLabelsPaper = xml::ReadBool(node, "HasLabelsPaper", false);
}

void TzelGDIPrinterDevice::SaveToXML(pugi::xml_node node) const {
  TzelCustomDevice::SaveToXML(node);
  xml::Write(node, "Rotation", FRotation);
  xml::Write(node, "DevMode", QString::fromLatin1(FDevMode.toBase64()));
  xml::Write(node, "HasLabelsPaper", FHasLabelsPaper);
}

const TPropertyTable& TzelGDIPrinterDevice::Published() const {
  using T = TzelGDIPrinterDevice;
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::DisplayRefresh, &T::SetDisplayRefresh>("DisplayRefresh"),
      PublishSetting<&T::ForceTransparentDrawing, &T::SetForceTransparentDrawing>(
          "ForceTransparentDrawing"),
      PublishSetting<&T::Rotation, &T::SetRotation>("Rotation"),
  };
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomDevice::Published()};
  return kTable;
}

bool SetupGDIPrinter(QWidget* parent, const QString& printerName, QByteArray& devMode,
                     const TPaperSettings& paper) {
  const auto printer = TSystemPrinter::Open(printerName);
  if (!printer) return false;
  if (devMode.isEmpty()) devMode = DefaultsWithPaper(*printer, paper);
  Edit(*printer, parent, devMode);
  return true;
}

}  // namespace orv
