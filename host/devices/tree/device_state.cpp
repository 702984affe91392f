#include "host/devices/tree/device_state.h"

#include <QPainter>

#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/look/icons.h"

namespace orv {

TDeviceState StateOf(const TzelDirectPrinterDevice& printer) {
  using enum TDeviceState;
  const TzelDirectPrinterDeviceStatus& status = *printer.GetDeviceStatus();
  if (status.GetCommunicationError()) return CommunicationError;
  if (status.GetError() > kNoPrinterError) return Error;
  if (!printer.Enabled()) return Disabled;
  if (printer.GetPaused()) return Paused;
  if (status.GetOnline()) return Ready;  // including printers that are printing
  if (status.GetHasJob()) return Printing;
  return printer.Bidir() ? Offline : Ready;
}

QIcon StateIcon(TDeviceState state) {
  static constexpr const char* kEmblems[] = {
      "emblem-success", "emblem-unavailable", "emblem-error",      "emblem-warning",
      "emblem-remove",  "emblem-pause",       "emblem-information"};
  constexpr int kSize = 22;
  constexpr int kEmblemSize = 12;
  QIcon icon;
  for (const int scale : {1, 2}) {
    QPixmap picture(kSize * scale, kSize * scale);
    picture.setDevicePixelRatio(scale);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    Icon("document-print").paint(&painter, 0, 0, kSize, kSize);
    Icon(kEmblems[static_cast<int>(state)])
        .paint(&painter, kSize - kEmblemSize, kSize - kEmblemSize, kEmblemSize, kEmblemSize);
    painter.end();
    // The selected row must show the same icon, because Qt's tint would hide the colour of the
    // emblem.
    for (const auto mode : {QIcon::Normal, QIcon::Selected}) icon.addPixmap(picture, mode);
  }
  return icon;
}

IZelPlugin* PrintersKernel() {
  const auto* const services = Service<IZelBaseCommKernelServices>();
  if (!services) return nullptr;
  return qobject_cast<IZelPlugin*>(
      services->GetCommKernelByDeviceType(TzelDeviceType::zeldtDirectPrinter));
}

void TakeStatus(TzelCustomDevice& copy) {
  auto* const services = Service<IZelBaseCommKernelServices>();
  const TzelCustomDevice* const original =
      services ? services->GetDevicesList().FindDeviceByID(copy.ID()) : nullptr;
  TzelDeviceStatus* const status = copy.GetDeviceStatus();
  if (!original || !status) return;
  const TzelDeviceStatus& reported = *original->GetDeviceStatus();
  status->Assign(reported);
  copy.SetPaused(original->GetPaused());
  // The status shows a communication error only after two failures in a row, so it is set twice.
  for (int report = 0; report < 2; ++report)
    status->SetCommunicationError(reported.GetCommunicationError());
}

}  // namespace orv
