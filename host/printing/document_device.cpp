#include "host/printing/document_device.h"

#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/objects_db.h"
#include "model/document/settings/label_paper.h"

namespace orv {
namespace {

// Returns the document's device with this name. A device of another kind with the same name is
// deleted, for example a native printer that was replaced by an installed one.
TzelCustomDevice* FindDevice(TzelDevices& devices, const QString& name,
                             const TzelDeviceClass& deviceClass) {
  const int index = devices.ExistDeviceName(name);
  if (index < 0) return nullptr;
  if (&devices.GetDevice(index)->GetDeviceClass() == &deviceClass) return devices.GetDevice(index);
  devices.Delete(index);
  return nullptr;
}

void ChooseSensor(TzelCustomDevice& printer, const TzelLayoutProperties& layout) {
  if (layout.Media().LabelID() == 0) return;
  const TzelDeviceLabelSensor sensor = layout.MediaType() == TzelMediaType::zelmtGap
                                           ? TzelDeviceLabelSensor::zellsGap
                                           : TzelDeviceLabelSensor::zellsContinuous;
  if (printer.IsLabelSensorAvailable(sensor)) printer.SetLabelSensor(sensor);
}

}  // namespace

TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const TzelCustomDevice& nativeDevice) {
  TzelDevices& devices = document.Devices();
  const TzelDeviceClass& deviceClass = nativeDevice.GetDeviceClass();
  TzelCustomDevice* device = FindDevice(devices, nativeDevice.DeviceName(), deviceClass);
  // If the printer was replaced by another model, the document gets a new copy of it. Otherwise
  // pictures would have the wrong size.
  if (device && device->ModelID() != nativeDevice.ModelID()) {
    devices.Delete(device);
    device = nullptr;
  }
  if (!device) {
    device = devices.New(&deviceClass);
    device->Assign(nativeDevice, true, false);
    if (&deviceClass == &TzelDirectPrinterDevice::kClass)
      ChooseSensor(*device, document.LayoutProperties());
  }
  device->SetComKernelTicket(nativeDevice.ComKernelTicket());
  return *device;
}

TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const QString& printerName,
                                    const QByteArray& devMode, int devModeRotation, int rotation) {
  TzelDevices& devices = document.Devices();
  TzelCustomDevice* const known = FindDevice(devices, printerName, TzelGDIPrinterDevice::kClass);
  auto& printer = static_cast<TzelGDIPrinterDevice&>(
      known ? *known : *devices.New(&TzelGDIPrinterDevice::kClass));
  if (printer.Rotation() != rotation) {
    printer.SetRotation(rotation);
    devices.SetCurrentDevice(&printer);  // marks the document as modified
  }
  const auto paperFor = [&](int turn) {
    const QSizeF size = PaperOf(document.LayoutProperties(), turn);
    return TPaperSettings{.PaperWidth = size.width(), .PaperHeight = size.height()};
  };
  if (!known) {
    printer.SetDeviceName(printerName);
    printer.SetGDIPaperSize(paperFor(devModeRotation));
    if (!devMode.isEmpty()) printer.SetDevMode(devMode);
  }
  printer.FollowLabel(paperFor(rotation));
  return printer;
}

}  // namespace orv
