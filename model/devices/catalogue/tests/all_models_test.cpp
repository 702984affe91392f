// Tests every model in the built catalogue with all its options, and compares it with the driver's
// model.
#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/loading/load_model.h"
#include "model/devices/device/option_registry.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using enum TzelDeviceOptionFamily;
using thermdrv::operator""_param;

class AllModels : public DevicesFixture {
 protected:
  AllModels() {
    QSqlQuery models(
        "SELECT MODEL.ID, DEVICECLASS.DEVICECLASS_ID FROM MODEL JOIN DEVICECLASS ON "
        "MODEL.DEVICECLASS_ID = DEVICECLASS.ID",
        QSqlDatabase::database(kDevicesConnection));
    while (models.next())
      FDevices.New(TzelDeviceType(models.value(1).toInt()), models.value(0).toInt());
  }
};

template <typename T>
void ExpectUsable(const TOptionRange<T>& range, bool hasStep = true) {
  EXPECT_LT(range.Min, range.Max);
  EXPECT_EQ(range.Clamp(range.Default), range.Default);
  EXPECT_EQ(range.Step > 0, hasStep);
}

void ExpectUsableSettings(const TzelCustomDevice& device, TzelDeviceOptionFamily family) {
  if (TSet{zeloCutter, zeloPerforator, zeloLaserPeripheral}.Contains(family))
    for (const auto& range : {device.CutterOffset1(), device.CutterOffset2()}) ExpectUsable(range);
  const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(&device);
  if (!printer) return;
  if (family == zeloTearOff) ExpectUsable(printer->TearOffOffset());
  if (family == zeloPerforator) ExpectUsable(printer->PerforatorDepth());
  if (kPeelOffFamilies.Contains(family)) {
    EXPECT_TRUE(printer->IsOptionAvailable(zeloPeelOff));
    ExpectUsable(printer->PeelOffOffset());
  }
  if (family == zeloApplicator)
    for (const auto& range : {printer->ApplicatorBlowTime(), printer->ApplicatorLockTime(),
                              printer->ApplicatorStartDelayAir(), printer->ApplicatorStopDelayAir(),
                              printer->ApplicatorStartDelayPrint()})
      ExpectUsable(range);
  if (family == zeloBeltApplicator) {
    ExpectUsable(printer->ApplicatorStartDelayPrint());
    ExpectUsable(printer->BeltApplicatorApplyRunning());
    ExpectUsable(printer->BeltApplicatorLabelPosition());
    ExpectUsable(printer->BeltApplicatorConveyorSpeed(), false);
  }
}

TEST_F(AllModels, EachOptionFitsAndHasRoomForItsSettings) {
  TzelDeviceOptionsFamilies seen;
  for (const auto& device : FDevices.List()) {
    for (const TAvailableOption& offered : device->GetAvailableOptions()) {
      SCOPED_TRACE((device->GetDeviceModel() + ", " + offered.Name).toStdString());
      device->Options().Clear();
      ASSERT_EQ(
          device->Options().Add(TzelRegisterDevicesOptions::FindOption(offered.ID), offered.ID), 0);
      const TzelCustomDeviceOption& option = *device->Options().GetOption(0);
      EXPECT_EQ(option.OptionFamilyID(), device->GetDeviceOptionFamilyID(offered.ID));
      EXPECT_TRUE(option.DeviceTypesSupported().Contains(device->DeviceType()));
      EXPECT_TRUE(option.OptionPicture());
      ExpectUsableSettings(*device, option.OptionFamilyID());
      seen.Include(option.OptionFamilyID());
    }
  }
  // These two families have no option class.
  EXPECT_EQ((seen + TSet{zeloFLLaserPeripheral, zeloDPLLaserPeripheral}).Size(), 16);
}

TEST_F(AllModels, EachHasAPictureLimitsAndPortsThatCanBeCreated) {
  for (const auto& device : FDevices.List()) {
    SCOPED_TRACE(device->ModelID());
    TPicture picture;
    EXPECT_TRUE(device->GetDevicePicture(picture) && picture.Width() > 100);
    EXPECT_LT(device->GetLabelWidthMin(), device->GetPrintWidth());
    EXPECT_LE(device->GetPrintWidth(), device->GetLabelWidthMax());
    EXPECT_LT(device->GetLabelHeightMin(), device->GetLabelHeightMax());
    EXPECT_FALSE(device->GetAllowedPorts().IsEmpty());
    for (const TzelDevicePortType type : device->GetAllowedPorts()) {
      device->CreateDevicePortType(type);
      EXPECT_TRUE(device->Port()->PortPicture());
    }
  }
}

QString ModelText(const thermdrv::PrinterModel& model, std::string_view name) {
  const auto names = thermdrv::kStringParams.Names;
  return QString::fromStdString(model.Strings.at(std::ranges::find(names, name) - names.begin()));
}

void ExpectSameModel(const TzelDirectPrinterDevice& printer, const thermdrv::PrinterModel& model) {
  const int sides = model.Capabilities["NumColorsSide2"_param] > 0 ? 2 : 1;
  EXPECT_EQ(printer.GetResolutionX(), model.JobDefaults["HDPI"_param]);
  EXPECT_EQ(printer.GetResolutionY(), model.JobDefaults["VDPI"_param]);
  EXPECT_EQ(printer.GetPrintWidth() * 10 * sides, model.Capabilities["MaxWidth"_param]);
  EXPECT_EQ(printer.GetLabelHeightMax() * 10, model.Capabilities["MaxHeight"_param]);
  EXPECT_EQ(printer.IsDoublesidePrinter(), sides == 2);
  EXPECT_EQ(printer.IsColorPrinter(), model.Capabilities["GDIColors"_param] > 2);

  QStringList speeds;
  const TNearestValueList list = printer.GetPrintSpeedList();
  for (const int64_t speed : list.Values()) speeds += QString::number(speed);
  EXPECT_EQ(speeds.join(','), ModelText(model, "SpeedLimits"));
  EXPECT_EQ(QString("%1..%2").arg(printer.TemperatureMin()).arg(printer.TemperatureMax()),
            ModelText(model, "DarknessLimits"));
}

TEST_F(AllModels, PrintersAreThoseOfTheDriver) {
  std::map<std::string, thermdrv::compiler::TableRow> rows;
  for (const auto& row : thermdrv::compiler::ReadTable(PRINTER_MODELS_TABLE))
    rows[row.at("name")] = row;
  ASSERT_EQ(FDevices.CountByClass(TzelDeviceType::zeldtDirectPrinter), std::ssize(rows));

  for (const auto* const device : FDevices.FindDevicesByClass(TzelDeviceType::zeldtDirectPrinter)) {
    const auto& printer = static_cast<const TzelDirectPrinterDevice&>(*device);
    const QString name = printer.GetDeviceModel();
    SCOPED_TRACE(name.toStdString());
    const QString dataFile = QString(name).remove(' ').remove('/') + ".DAT";
    const auto model = thermdrv::LoadPrinterModel(nullptr, dataFile.toStdU16String(), nullptr);
    ASSERT_TRUE(model);
    ASSERT_EQ(ModelText(*model, "DeviceName"), name);
    ExpectSameModel(printer, *model);

    const auto& row = rows.at(name.toStdString());
    using enum TzelDeviceOrientation;
    EXPECT_EQ(printer.Orientation(),
              (std::array{zeloCenter, zeloLeft, zeloRight}.at(std::stoi(row.at("edge")))));
    EXPECT_EQ(printer.PrintMode() == TzelDevicePrintMode::zelpmThermalTransfer,
              row.at("ribbon") != "0");
    EXPECT_EQ(printer.IsRibbonSaverAvailable(), row.at("ribbon") == "2");
    EXPECT_EQ(printer.IsOptionAvailable(zeloCutter), row.at("cutter") != "0");
    EXPECT_EQ(printer.IsOptionAvailable(zeloPeelOff), row.at("peel") == "1");
    EXPECT_EQ(printer.IsTextilePrinter(), name == "ORV F104/300");

    EXPECT_GE(printer.GetCPUType(), TzelDeviceElectronic::zeleBoard8);
    EXPECT_TRUE(printer.IsLabelSensorAvailable(printer.GetLabelSensor()));
    EXPECT_TRUE(printer.IsPrintModeAvailable(printer.PrintMode()));
    ExpectUsable<int>(
        {printer.Temperature(), printer.TemperatureMin(), printer.TemperatureMax(), 1});
    ExpectUsable<double>({printer.OffsetX(), printer.OffsetXMin(), printer.OffsetXMax(), 1});
    ExpectUsable<double>({printer.OffsetY(), printer.OffsetYMin(), printer.OffsetYMax(), 1});
    EXPECT_EQ(printer.HeadsOffsetYMin() < printer.HeadsOffsetYMax(), printer.IsKSeries());
  }
}

}  // namespace
}  // namespace orv
