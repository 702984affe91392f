#include "model/devices/printer/direct_printer.h"

namespace orv {
namespace {

void Fields(auto& settings, auto field) {
  field("BackFeed", settings.Backfeed, TzelDeviceBackFeed::zelbfSmart);
  field("BackfeedSpeed", settings.BackfeedSpeed);
  field("TopSameAsBottom", settings.TopSameAsBottom);
  field("DiscardLabelPosition", settings.DiscardLabelPosition);
  field("HeadsOffsetX", settings.HeadsOffsetX);
  field("HeadsOffsetY", settings.HeadsOffsetY);
  field("IgnorePaperEnd", settings.IgnorePaperEnd);
  field("Mirrored", settings.Mirrored);
  field("Negative", settings.Negative);
  field("OffsetX", settings.OffsetX);
  field("OffsetY", settings.OffsetY);
  field("RibbonSaver", settings.RibbonSaver);
  field("Rotated180", settings.Rotate180);
  field("SetDateTime", settings.SetDateTime);
  field("SingleBuffer", settings.SingleBuffer);
  field("SlashedZero", settings.SlashedZero);
  field("Speed", settings.PrintSpeed);
  field("Standalone", settings.Standalone);
  field("PrintMode", settings.PrintMode, TzelDevicePrintMode::zelpmDirectThermal);
  field("Temperature", settings.Temperature);
  field("UniqueLabel", settings.UniqueLabel);
  field("PrintOutRot", settings.PrintImageRotation, TzelDevicesRotations::zelPRot270degrees);
  field("ImgColor", settings.ImageColor, TzelDirectDeviceImageColor::zelPIFGrayScale);
  field("PictFormat", settings.PictureFormat, TzelDirectDevicePictureFormat::zeldpfPCX);
  field("GraphBright", settings.GraphicsBrightness);
}

}  // namespace

void TzelDirectPrinterDevice::LoadFromXML(pugi::xml_node node) {
  TzelCustomDevice::LoadFromXML(node);
  FSettings.InitDBValuesDone = true;
  // These settings have a fixed value when their element is missing. Other settings stay as they
  // are.
  FSettings.Backfeed = TzelDeviceBackFeed::zelbfSmart;
  FSettings.PrintMode = TzelDevicePrintMode::zelpmThermalTransfer;
  FSettings.PrintImageRotation = TzelDevicesRotations::zelPRot0degrees;
  FSettings.ImageColor = TzelDirectDeviceImageColor::zelPIFGrayScale;
  FSettings.PictureFormat = TzelDirectDevicePictureFormat::zeldpfIMG;
  Fields(FSettings, xml::TReader{node});
  if (SaveDeviceSettings()) FDeviceStatus.GetCGIConfig()->LoadFromXML(node);
}

void TzelDirectPrinterDevice::SaveToXML(pugi::xml_node node) const {
  TzelCustomDevice::SaveToXML(node);
  Fields(FSettings, xml::TWriter{node});
  if (SaveDeviceSettings()) FDeviceStatus.GetCGIConfig()->SaveToXML(node);
}

}  // namespace orv
