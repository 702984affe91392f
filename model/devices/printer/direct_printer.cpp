#include "model/devices/printer/direct_printer.h"

namespace orv {
namespace {

template <typename T>
T Within(T value, T min, T max) {
  return TOptionRange<T>{.Min = min, .Max = max}.Clamp(value);
}

int Nearest(const TNearestValueList& speeds, int value) {
  return static_cast<int>(speeds.FindNearest(value));
}

}  // namespace

const TzelDeviceClass TzelDirectPrinterDevice::kClass =
    TzelDeviceClass::Of<TzelDirectPrinterDevice>("TzelDirectPrinterDevice");

bool TzelDirectPrinterDevice::GetPaused() const {
  return TzelCustomDevice::GetPaused() || FDeviceStatus.PadPaused() ||
         FDeviceStatus.ExternalPause();
}

void TzelDirectPrinterDevice::SetPrintSpeed(int value) {
  SetChecked(FSettings.PrintSpeed, value,
             IsPrintSpeedLevelAvailable() ? value : Nearest(GetPrintSpeedList(), value));
}

void TzelDirectPrinterDevice::SetTemperature(int value) {
  SetChecked(FSettings.Temperature, value, Within(value, TemperatureMin(), TemperatureMax()));
}

TzelDevicePrintMode TzelDirectPrinterDevice::PrintMode() const {
  if (FSettings.PrintMode == TzelDevicePrintMode::zelpmDefault)
    FSettings.PrintMode = GetDefaultPrintMode();
  return FSettings.PrintMode;
}

void TzelDirectPrinterDevice::SetPrintMode(TzelDevicePrintMode value) {
  SetChecked(FSettings.PrintMode, value,
             IsPrintModeAvailable(value) ? value : GetDefaultPrintMode());
}

void TzelDirectPrinterDevice::SetBackfeed(TzelDeviceBackFeed value) {
  SetChecked(FSettings.Backfeed, value, IsBackFeedAvailable() ? value : GetBackfeedDefault());
}

void TzelDirectPrinterDevice::SetBackfeedSpeed(int value) {
  SetChecked(FSettings.BackfeedSpeed, value, Nearest(GetBackfeedSpeedList(), value));
}

void TzelDirectPrinterDevice::SetOffsetX(double value) {
  SetChecked(FSettings.OffsetX, value, Within(value, OffsetXMin(), OffsetXMax()));
}

void TzelDirectPrinterDevice::SetOffsetY(double value) {
  SetChecked(FSettings.OffsetY, value, Within(value, OffsetYMin(), OffsetYMax()));
}

void TzelDirectPrinterDevice::SetHeadsOffsetX(double value) {
  SetChecked(FSettings.HeadsOffsetX, value, IsHeadsOffsetAvailable() ? value : 0.0);
}

void TzelDirectPrinterDevice::SetHeadsOffsetY(double value) {
  SetChecked(FSettings.HeadsOffsetY, value, Within(value, HeadsOffsetYMin(), HeadsOffsetYMax()));
}

void TzelDirectPrinterDevice::SetGraphicsBrightness(int value) {
  constexpr int kBrightest = 20;
  SetChecked(FSettings.GraphicsBrightness, value, Within(value, -kBrightest, kBrightest));
}

void TzelDirectPrinterDevice::InitDefaultDBValues() {
  if (FSettings.InitDBValuesDone) return;
  FSettings.Backfeed = GetBackfeedDefault();
  FSettings.DiscardLabelPosition = GetDiscardLabelPositionDefault();
  FSettings.IgnorePaperEnd = GetIgnorePaperEndDefault();
  FSettings.Mirrored = GetMirroredDefault();
  FSettings.Negative = GetNegativeDefault();
  FSettings.Rotate180 = GetRotate180Default();
  FSettings.SingleBuffer = GetSingleBufferDefault();
  FSettings.SlashedZero = GetSlashedZeroDefault();
  FSettings.TopSameAsBottom = GetTopSameAsBottomDefault();
  FSettings.UniqueLabel = GetUniqueLabelDefault();
  FSettings.InitDBValuesDone = true;
}

// Updates the status when Bidir has changed. A printer whose answers are not read counts as ready.
void TzelDirectPrinterDevice::DoBiDir(bool value) {
  if (value) return;
  FDeviceStatus.SetError(kNoPrinterError);
  FDeviceStatus.SetOnline(true);
  FDeviceStatus.SetApplicatorReady(true);
  FDeviceStatus.SetMemoryCardType(TzelDeviceMemory::zelmNoCard);
}

void TzelDirectPrinterDevice::Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) {
  TzelCustomDevice::Assign(source, statusCopy, copyID);
  const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(&source);
  if (!printer) return;
  FSettings = printer->FSettings;
  AssignBidir(source);
  if (!statusCopy) return;
  FDeviceStatus.Assign(printer->FDeviceStatus);
  AssignPaused(source);
}

}  // namespace orv
