#include "model/devices/options/peel_off.h"

#include "model/devices/options/printer_of.h"

namespace orv {

const TzelDeviceOptionClass TzelOptionPeelOff::kClass =
    TzelDeviceOptionClass::Of<TzelOptionPeelOff>("TzelOptionPeelOff");

void TzelOptionPeelOff::SetPeelOff(bool value) {
  const bool available = PrinterOf(Device()).IsOptionAvailable(TzelDeviceOptionFamily::zeloPeelOff);
  SetOnDevice(FSettings.PeelOff, value, value && available);
}

void TzelOptionPeelOff::SetPeelOffOffset(double value) {
  SetWithin(FSettings.PeelOffOffset, value, PrinterOf(Device()).PeelOffOffset());
}

void TzelOptionPeelOff::InitDefaultValues() {
  FSettings.PeelOffOffset = PrinterOf(Device()).PeelOffOffset().Default;
}

const TzelDeviceOptionClass TzelOptionApplicator::kClass =
    TzelDeviceOptionClass::Of<TzelOptionApplicator>("TzelOptionApplicator");

void TzelOptionApplicator::SetStartDelayPrint(int value) {
  SetWithin(FSettings.StartDelayPrint, value, PrinterOf(Device()).ApplicatorStartDelayPrint());
}

void TzelOptionApplicator::SetLockTime(int value) {
  SetWithin(FSettings.LockTime, value, PrinterOf(Device()).ApplicatorLockTime());
}

void TzelOptionApplicator::SetStopDelaySupportAir(int value) {
  SetWithin(FSettings.StopDelaySupportAir, value, PrinterOf(Device()).ApplicatorStopDelayAir());
}

void TzelOptionApplicator::SetStartDelaySupportAir(int value) {
  SetWithin(FSettings.StartDelaySupportAir, value, PrinterOf(Device()).ApplicatorStartDelayAir());
}

void TzelOptionApplicator::SetBlowTime(int value) {
  SetWithin(FSettings.BlowTime, value, PrinterOf(Device()).ApplicatorBlowTime());
}

void TzelOptionApplicator::InitDefaultValues() {
  TzelOptionPeelOff::InitDefaultValues();
  FSettings.StartDelayPrint = PrinterOf(Device()).ApplicatorStartDelayPrint().Default;
  FSettings.LockTime = PrinterOf(Device()).ApplicatorLockTime().Default;
  FSettings.StopDelaySupportAir = PrinterOf(Device()).ApplicatorStopDelayAir().Default;
  FSettings.StartDelaySupportAir = PrinterOf(Device()).ApplicatorStartDelayAir().Default;
  FSettings.BlowTime = PrinterOf(Device()).ApplicatorBlowTime().Default;
}

const TzelDeviceOptionClass TzelOptionBeltApplicator::kClass =
    TzelDeviceOptionClass::Of<TzelOptionBeltApplicator>("TzelOptionBeltApplicator");

void TzelOptionBeltApplicator::SetStartDelayPrint(int value) {
  SetWithin(FSettings.StartDelayPrint, value, PrinterOf(Device()).ApplicatorStartDelayPrint());
}

void TzelOptionBeltApplicator::SetConveyorSpeed(int value) {
  SetWithin(FSettings.ConveyorSpeed, value, PrinterOf(Device()).BeltApplicatorConveyorSpeed());
}

void TzelOptionBeltApplicator::SetApplyRunning(double value) {
  SetWithin(FSettings.ApplyRunning, value, PrinterOf(Device()).BeltApplicatorApplyRunning());
}

void TzelOptionBeltApplicator::SetLabelPosition(double value) {
  SetWithin(FSettings.LabelPosition, value, PrinterOf(Device()).BeltApplicatorLabelPosition());
}

void TzelOptionBeltApplicator::InitDefaultValues() {
  TzelOptionPeelOff::InitDefaultValues();
  FSettings.StartDelayPrint = PrinterOf(Device()).ApplicatorStartDelayPrint().Default;
  FSettings.ConveyorSpeed = PrinterOf(Device()).BeltApplicatorConveyorSpeed().Default;
  FSettings.ApplyRunning = PrinterOf(Device()).BeltApplicatorApplyRunning().Default;
  FSettings.LabelPosition = PrinterOf(Device()).BeltApplicatorLabelPosition().Default;
}

const TzelDeviceOptionClass TzelOptionVerifier::kClass =
    TzelDeviceOptionClass::Of<TzelOptionVerifier>("TzelOptionVerifier");

}  // namespace orv
