#include "model/devices/basics/published_settings.h"
#include "model/devices/printer/direct_printer.h"

namespace orv {

const TPropertyTable& TzelDirectPrinterDevice::Published() const {
  using T = TzelDirectPrinterDevice;
  static constexpr const char* kBackFeeds[] = {"zelbfAlways", "zelbfSmart"};
  static constexpr const char* kPrintModes[] = {"zelpmDefault", "zelpmThermalTransfer",
                                                "zelpmDirectThermal"};
  static constexpr const char* kSensors[] = {"zellsDefault", "zellsContinuous", "zellsReflexTop",
                                             "zellsGap", "zellsReflexBottom"};
  static constexpr const char* kImageColors[] = {"zelPIFBW", "zelPIFGrayScale"};
  static constexpr const char* kPictureFormats[] = {"zeldpfIMG", "zeldpfIMGASCII", "zeldpfPNG",
                                                    "zeldpfPCX"};
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::AllowComments, &T::SetAllowComments>("AllowComments"),
      PublishSetting<&T::BackfeedSpeed, &T::SetBackfeedSpeed>("BackfeedSpeed"),
      PublishSetting<&T::Bidir, &T::SetBidir>("Bidir"),
      PublishSetting<&T::DiscardLabelPosition, &T::SetDiscardLabelPosition>("DiscardLabelPosition"),
      PublishSetting<&T::GraphicsBrightness, &T::SetGraphicsBrightness>("GraphicsBrightness"),
      PublishSetting<&T::HeadsOffsetX, &T::SetHeadsOffsetX>("HeadsOffsetX"),
      PublishSetting<&T::HeadsOffsetY, &T::SetHeadsOffsetY>("HeadsOffsetY"),
      PublishSetting<&T::IgnorePaperEnd, &T::SetIgnorePaperEnd>("IgnorePaperEnd"),
      PublishSetting<&T::Mirrored, &T::SetMirrored>("Mirrored"),
      PublishSetting<&T::Negative, &T::SetNegative>("Negative"),
      PublishSetting<&T::OffsetX, &T::SetOffsetX>("OffsetX"),
      PublishSetting<&T::OffsetY, &T::SetOffsetY>("OffsetY"),
      PublishSetting<&T::PrintSpeed, &T::SetPrintSpeed>("PrintSpeed"),
      PublishSetting<&T::RibbonSaver, &T::SetRibbonSaver>("RibbonSaver"),
      PublishSetting<&T::Rotate180, &T::SetRotate180>("Rotated180"),
      PublishSetting<&T::SaveDeviceSettings, &T::SetSaveDeviceSettings>("SaveDeviceSettings"),
      PublishSetting<&T::SetDateTime, &T::SetSetDateTime>("SetDateTime"),
      PublishSetting<&T::SingleBuffer, &T::SetSingleBuffer>("SingleBuffer"),
      PublishSetting<&T::SlashedZero, &T::SetSlashedZero>("SlashedZero"),
      PublishSetting<&T::Standalone, &T::SetStandalone>("Standalone"),
      PublishSetting<&T::Temperature, &T::SetTemperature>("Temperature"),
      PublishSetting<&T::TopSameAsBottom, &T::SetTopSameAsBottom>("TopSameAsBottom"),
      PublishSetting<&T::UniqueLabel, &T::SetUniqueLabel>("UniqueLabel"),
      Publish<&T::Backfeed, &T::SetBackfeed>("BackFeed", "TzelDeviceBackFeed", "", kBackFeeds),
      Publish<&T::PrintMode, &T::SetPrintMode>("PrintMode", "TzelDevicePrintMode", "", kPrintModes),
      Publish<&T::GetLabelSensor, &T::SetLabelSensor>("LabelSensor", "TzelDeviceLabelSensor", "",
                                                      kSensors),
      Publish<&T::PrintImageRotation, &T::SetPrintImageRotation>(
          "PrintImageRotation", "TzelDevicesRotations", "", kDevicesRotationNames),
      Publish<&T::ImageFormat, &T::SetImageFormat>("ImageFormat", "TzelDirectDeviceImageColor", "",
                                                   kImageColors),
      Publish<&T::PictureFormat, &T::SetPictureFormat>(
          "PictureFormat", "TzelDirectDevicePictureFormat", "", kPictureFormats)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomDevice::Published()};
  return kTable;
}

}  // namespace orv
