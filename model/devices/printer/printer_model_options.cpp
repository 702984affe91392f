#include "model/devices/printer/printer_model.h"

namespace orv {

using enum TzelDeviceOptionFamily;

TOptionRange<double> TPrinterModelDevice::PeelOffOffset() const {
  const TzelCustomDeviceOption* const first = Options().GetOption(0);
  const bool peelsOff = first && kPeelOffFamilies.Contains(first->OptionFamilyID());
  return OptionRange<double>(peelsOff ? first->OptionFamilyID() : zeloPeelOff, "Offset");
}

TOptionRange<double> TPrinterModelDevice::TearOffOffset() const {
  return OptionRange<double>(zeloTearOff, "Offset");
}

TOptionRange<int> TPrinterModelDevice::ApplicatorBlowTime() const {
  return OptionRange<int>(zeloApplicator, "Blow time");
}

TOptionRange<int> TPrinterModelDevice::ApplicatorLockTime() const {
  return OptionRange<int>(zeloApplicator, "Lock time");
}

TOptionRange<int> TPrinterModelDevice::ApplicatorStartDelayAir() const {
  return OptionRange<int>(zeloApplicator, "Start delay supporting air");
}

TOptionRange<int> TPrinterModelDevice::ApplicatorStopDelayAir() const {
  return OptionRange<int>(zeloApplicator, "Stop delay supporting air");
}

TOptionRange<int> TPrinterModelDevice::ApplicatorStartDelayPrint() const {
  return OptionRange<int>(zeloApplicator, "Start delay print");
}

TOptionRange<double> TPrinterModelDevice::BeltApplicatorApplyRunning() const {
  return OptionRange<double>(zeloBeltApplicator, "Apply running");
}

TOptionRange<double> TPrinterModelDevice::BeltApplicatorLabelPosition() const {
  return OptionRange<double>(zeloBeltApplicator, "Label position");
}

TOptionRange<int> TPrinterModelDevice::BeltApplicatorConveyorSpeed() const {
  return OptionRange<int>(zeloBeltApplicator, "Conveyor speed");
}

TOptionRange<int> TPrinterModelDevice::PerforatorDepth() const {
  return OptionRange<int>(zeloPerforator, "Perforator deepness");
}

}  // namespace orv
