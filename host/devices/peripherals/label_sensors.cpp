#include "host/devices/peripherals/label_sensors.h"

#include "common/text/translate.h"
#include "host/controls/choices.h"
#include "model/devices/device/custom_device.h"

namespace orv {

TControlMaker LabelSensorList(const TzelCustomDevice& device) {
  using enum TzelDeviceLabelSensor;
  static constexpr std::pair<TzelDeviceLabelSensor, const char*> kSensors[] = {
      {zellsContinuous, N_("zellsContinuous")},
      {zellsReflexTop, N_("zellsReflexTop")},
      {zellsGap, N_("zellsGap")},
      {zellsReflexBottom, N_("zellsReflexBottom")}};
  std::vector<TListItem> items;
  for (const auto& [sensor, name] : kSensors) {
    if (device.IsLabelSensorAvailable(sensor))
      items.push_back({Tr(name), static_cast<qlonglong>(sensor)});
  }
  return controls::ValueList(std::move(items));
}

}  // namespace orv
