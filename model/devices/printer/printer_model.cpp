#include "model/devices/printer/printer_model.h"

namespace orv {
namespace {

using enum TzelOpenDatasetKind;

// Returns whether the board has a Chinese and a Thai font.
bool HasAsianFonts(TzelDeviceElectronic board) {
  return board > TzelDeviceElectronic::zeleBoard7;
}

}  // namespace

TzelDeviceElectronic TPrinterModelDevice::GetCPUType() const {
  return Rows(zelodsElectronic)->First().Ordinal<TzelDeviceElectronic>("ELECTRONIC_ID");
}

QString TPrinterModelDevice::CPUName() const {
  return Rows(zelodsElectronic)->First().Text("BOARD_NAME");
}

TzelDeviceOrientation TPrinterModelDevice::Orientation() const {
  return Rows(zelodsOrientation)->First().Ordinal<TzelDeviceOrientation>("ORIENTATION_ID");
}

bool TPrinterModelDevice::IsColorPrinter() const {
  const QString generation = GetDeviceFamily();
  return generation == u"KT Series" || generation == u"Vantor T Series";
}

bool TPrinterModelDevice::IsDoublesidePrinter() const {
  return GetDeviceFamily() == u"KV Series";
}

bool TPrinterModelDevice::IsTextilePrinter() const {
  constexpr int kTextileModels[] = {154, 155};
  return std::ranges::count(kTextileModels, ModelID()) > 0;
}

QStringList TPrinterModelDevice::GetInternalFontList() const {
  QStringList fonts{QStringLiteral("Monospace 821=596"), QStringLiteral("Swiss 721 Bold=5"),
                    QStringLiteral("Swiss 721=3")};
  if (!HasAsianFonts(GetCPUType())) return fonts;
  return QStringList{QStringLiteral("AR Heiti Medium GB-Mono=1000"),
                     QStringLiteral("Garuda=1010")} +
         fonts;
}

bool TPrinterModelDevice::IsChineseFontAvailable() const {
  return ModelFlag("CHINESE_FONT") || HasAsianFonts(GetCPUType());
}

bool TPrinterModelDevice::IsThaiFontAvailable() const {
  return ModelFlag("THAI_FONT") || HasAsianFonts(GetCPUType());
}

bool TPrinterModelDevice::IsRibbonSaverAvailable() const {
  return IsOptionAvailable(TzelDeviceOptionFamily::zeloRibbonSaver);
}

bool TPrinterModelDevice::IsPrintModeAvailable(TzelDevicePrintMode value) const {
  return Rows(zelodsPrintModes)->Locate("PRINTMODE_ID", value).Flag("ENABLED");
}

bool TPrinterModelDevice::IsLabelSensorAvailable(TzelDeviceLabelSensor value) const {
  return bool(Rows(zelodsLabelSensors)->Locate("SENSOR_ID", value));
}

TzelDeviceBackFeed TPrinterModelDevice::GetBackfeedDefault() const {
  using enum TzelDeviceBackFeed;
  return ModelFlag("BACKFEED_BYDEFAULT") ? zelbfAlways : zelbfSmart;
}

TzelDevicePrintMode TPrinterModelDevice::GetDefaultPrintMode() const {
  const auto modes = Rows(zelodsPrintModes);
  const TCatalogueRows::TRow mode = modes->Locate("BYDEFAULT", true);
  return mode ? mode.Ordinal<TzelDevicePrintMode>("PRINTMODE_ID")
              : TzelDevicePrintMode::zelpmThermalTransfer;
}

TzelDeviceLabelSensor TPrinterModelDevice::GetDefaultLabelSensor() const {
  const auto sensors = Rows(zelodsLabelSensors);
  const TCatalogueRows::TRow sensor = sensors->Locate("BYDEFAULT", true);
  return sensor ? sensor.Ordinal<TzelDeviceLabelSensor>("SENSOR_ID")
                : TzelDeviceLabelSensor::zellsGap;
}

double TPrinterModelDevice::HeadsOffsetLimit(std::string_view column) const {
  return IsHeadsOffsetAvailable() ? ModelValue(column) : 0;
}

TNearestValueList TPrinterModelDevice::GetPrintSpeedList() const {
  const auto rows = Rows(zelodsPrintSpeeds);
  TNearestValueList speeds;
  for (const TCatalogueRows::TRow& row : rows->All()) speeds.Add(row.Integer("PRINTSPEED_VALUE"));
  speeds.Sort();
  return speeds;
}

TNearestValueList TPrinterModelDevice::GetBackfeedSpeedList() const {
  TNearestValueList speeds = GetPrintSpeedList();
  speeds.Add(0);
  speeds.Sort();
  return speeds;
}

int TPrinterModelDevice::SpeedLevel(std::string_view column) const {
  return IsPrintSpeedLevelAvailable() ? Rows(zelodsPrintSpeedsLevel)->First().Integer(column) : 0;
}

}  // namespace orv
