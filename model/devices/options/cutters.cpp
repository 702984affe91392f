#include "model/devices/options/cutters.h"

#include "model/devices/options/printer_of.h"

namespace orv {

const TzelDeviceOptionClass TzelOptionCutter::kClass =
    TzelDeviceOptionClass::Of<TzelOptionCutter>("TzelOptionCutter");

void TzelOptionCutter::SetCutterDisp1(double value) {
  SetWithin(FSettings.CutterDisp1, value, Device().CutterOffset1());
}

void TzelOptionCutter::SetCutterDisp2(double value) {
  SetWithin(FSettings.CutterDisp2, value, Device().CutterOffset2());
}

void TzelOptionCutter::SetCutBeforeJobOffset(double value) {
  SetWithin(FSettings.CutBeforeJobOffset, value, Device().CutterOffset1());
}

void TzelOptionCutter::InitDefaultValues() {
  FSettings.CutterDisp1 = Device().CutterOffset1().Default;
  FSettings.CutterDisp2 = Device().CutterOffset2().Default;
  FSettings.CutBeforeJobOffset = Device().CutterOffset1().Default;
}

const TzelDeviceOptionClass TzelOptionPerforator::kClass =
    TzelDeviceOptionClass::Of<TzelOptionPerforator>("TzelOptionPerforator");

void TzelOptionPerforator::SetPerforatingDepth(int value) {
  SetWithin(FSettings.PerforatingDepth, value, PrinterOf(Device()).PerforatorDepth());
}

void TzelOptionPerforator::SetPerforateBeforeJobOffset(double value) {
  SetWithin(FSettings.PerforateBeforeJobOffset, value, PrinterOf(Device()).CutterOffset1());
}

void TzelOptionPerforator::SetPerforatorDisp1(double value) {
  SetWithin(FSettings.PerforatorDisp1, value, PrinterOf(Device()).CutterOffset1());
}

void TzelOptionPerforator::InitDefaultValues() {
  TzelOptionCutter::InitDefaultValues();
  FSettings.PerforatingDepth = PrinterOf(Device()).PerforatorDepth().Default;
  FSettings.PerforateBeforeJobOffset = PrinterOf(Device()).CutterOffset1().Default;
}

const TzelDeviceOptionClass TzelOptionLabelMarker::kClass =
    TzelDeviceOptionClass::Of<TzelOptionLabelMarker>("TzelOptionLabelMarker");

}  // namespace orv
