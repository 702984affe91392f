#include "model/devices/system_printer/system_printer.h"

#include <QPageSetupDialog>
#include <QPrinter>
#include <QPrinterInfo>
#include <span>

#include "model/devices/system_printer/dev_mode.h"
#include "platform/printer_handle.h"

namespace orv {
namespace {

bool EditPageLayout(QWidget* parent, QPrinter& printer, QByteArray& devMode) {
  platform::DEVMODEW fields = PublicPartOf(devMode);
  SetUpPrinter(printer, fields);
  if (QPageSetupDialog(&printer, parent).exec() != QDialog::Accepted) return false;
  TakePageLayout(fields, printer);
  SetPublicPart(devMode, fields);
  return true;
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
    return FitDevMode(devMode, DefaultDevMode());
  }

  // The spooler has no way to the driver's own sheet, so this edits the public fields.
  bool Prompt(QWidget* parent, QByteArray& devMode) const override {
    QPrinter anyPaper;
    anyPaper.setOutputFormat(QPrinter::PdfFormat);
    return EditPageLayout(parent, anyPaper, devMode);
  }

 private:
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
  explicit TCupsPrinter(const QPrinterInfo& info) : FInfo(info) {}

  QByteArray DefaultDevMode() const override {
    QPrinter printer(FInfo, QPrinter::PrinterResolution);
    printer.setPageSize(FInfo.defaultPageSize());
    printer.setDuplex(FInfo.defaultDuplexMode());
    printer.setColorMode(FInfo.defaultColorMode());
    // Qt does not tell which of them is the queue's default.
    if (const QList<int> resolutions = FInfo.supportedResolutions(); !resolutions.isEmpty())
      printer.setResolution(std::ranges::max(resolutions));
    return DevModeOf(printer);
  }

  QByteArray Merge(const QByteArray& devMode) const override {
    return FitDevMode(devMode, DefaultDevMode());
  }

  bool Prompt(QWidget* parent, QByteArray& devMode) const override {
    QPrinter printer(FInfo);
    return EditPageLayout(parent, printer, devMode);
  }

 private:
  QPrinterInfo FInfo;
};

}  // namespace

std::unique_ptr<TSystemPrinter> TSystemPrinter::Open(const QString& name) {
  // With an empty name or a leading comma the spooler opens itself or a monitor.
  if (name.isEmpty() || name.startsWith(u',')) return nullptr;
  const std::u16string spoolerName = name.toStdU16String();
  if (platform::PrinterHandleGuard handle{spoolerName.c_str()})
    return std::make_unique<TSpoolerPrinter>(spoolerName, std::move(handle));
  const QPrinterInfo info = QPrinterInfo::printerInfo(name);
  return info.isNull() ? nullptr : std::make_unique<TCupsPrinter>(info);
}

}  // namespace orv
