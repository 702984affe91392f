// One of our label printers, which receives its jobs in its own language and not through a driver.
// The object contains the settings that the export writes into each job.
//
// The setters check the values against the model: a switch that the model lacks stays off, numbers
// are limited, and speeds are rounded to supported ones. Each setter calls OnParamChanged. Loaded
// values are not checked.
#pragma once

#include "model/devices/printer/printer_model.h"
#include "model/devices/printer/printer_status.h"

namespace orv {

enum class TzelDirectDeviceImageColor { zelPIFBW, zelPIFGrayScale };
enum class TzelDirectDevicePictureFormat { zeldpfIMG, zeldpfIMGASCII, zeldpfPNG, zeldpfPCX };

class ZELOBJECTSDB_EXPORT TzelDirectPrinterDevice : public TPrinterModelDevice {
 public:
  static const TzelDeviceClass kClass;

  TzelDirectPrinterDevice() : TPrinterModelDevice(TzelDeviceType::zeldtDirectPrinter) {}
  const TzelDeviceClass& GetDeviceClass() const override { return kClass; }

  TzelDirectPrinterDeviceStatus* GetDeviceStatus() const override { return &FDeviceStatus; }
  bool GetOnline() const override { return FDeviceStatus.GetOnline() || !Bidir(); }
  // Also returns true until the printer has reported for the first time that there is no error.
  bool GetInError() const override { return FDeviceStatus.GetError() != kNoPrinterError; }
  bool GetPaused() const override;

  int PrintSpeed() const { return FSettings.PrintSpeed; }
  void SetPrintSpeed(int value);
  int Temperature() const { return FSettings.Temperature; }
  void SetTemperature(int value);
  TzelDevicePrintMode PrintMode() const;
  void SetPrintMode(TzelDevicePrintMode value);
  TzelDeviceBackFeed Backfeed() const { return FSettings.Backfeed; }
  void SetBackfeed(TzelDeviceBackFeed value);
  int BackfeedSpeed() const { return FSettings.BackfeedSpeed; }
  void SetBackfeedSpeed(int value);

  // The offsets are in millimetres. The offsets between two print heads are 0 if the model only has
  // one. HeadsOffsetX is not limited.
  double OffsetX() const { return FSettings.OffsetX; }
  void SetOffsetX(double value);
  double OffsetY() const { return FSettings.OffsetY; }
  void SetOffsetY(double value);
  double HeadsOffsetX() const { return FSettings.HeadsOffsetX; }
  void SetHeadsOffsetX(double value);
  double HeadsOffsetY() const { return FSettings.HeadsOffsetY; }
  void SetHeadsOffsetY(double value);

  // If the model does not have one of the following switches, its getter returns the fixed value of
  // the model.
  bool DiscardLabelPosition() const {
    return IsDiscardLabelPositionAvailable() ? FSettings.DiscardLabelPosition
                                             : GetDiscardLabelPositionDefault();
  }
  void SetDiscardLabelPosition(bool value) {
    SetSwitch(FSettings.DiscardLabelPosition, value, IsDiscardLabelPositionAvailable());
  }
  bool IgnorePaperEnd() const {
    return IsIgnorePaperEndAvailable() ? FSettings.IgnorePaperEnd : GetIgnorePaperEndDefault();
  }
  void SetIgnorePaperEnd(bool value) {
    SetSwitch(FSettings.IgnorePaperEnd, value, IsIgnorePaperEndAvailable());
  }
  bool Mirrored() const {
    return IsMirrorLabelAvailable() ? FSettings.Mirrored : GetMirroredDefault();
  }
  void SetMirrored(bool value) { SetSwitch(FSettings.Mirrored, value, IsMirrorLabelAvailable()); }
  bool Negative() const {
    return IsNegativeLabelAvailable() ? FSettings.Negative : GetNegativeDefault();
  }
  void SetNegative(bool value) { SetSwitch(FSettings.Negative, value, IsNegativeLabelAvailable()); }
  bool Rotate180() const {
    return IsRotateLabelAvailable() ? FSettings.Rotate180 : GetRotate180Default();
  }
  void SetRotate180(bool value) { SetSwitch(FSettings.Rotate180, value, IsRotateLabelAvailable()); }
  bool SingleBuffer() const {
    return IsSingleBufferAvailable() ? FSettings.SingleBuffer : GetSingleBufferDefault();
  }
  void SetSingleBuffer(bool value) {
    SetSwitch(FSettings.SingleBuffer, value, IsSingleBufferAvailable());
  }
  bool SlashedZero() const {
    return IsSlashedZeroAvailable() ? FSettings.SlashedZero : GetSlashedZeroDefault();
  }
  void SetSlashedZero(bool value) {
    SetSwitch(FSettings.SlashedZero, value, IsSlashedZeroAvailable());
  }
  bool TopSameAsBottom() const {
    return IsTopSameAsBottomAvailable() ? FSettings.TopSameAsBottom : GetTopSameAsBottomDefault();
  }
  void SetTopSameAsBottom(bool value) {
    SetSwitch(FSettings.TopSameAsBottom, value, IsTopSameAsBottomAvailable());
  }
  bool UniqueLabel() const {
    return IsUniqueLabelAvailable() ? FSettings.UniqueLabel : GetUniqueLabelDefault();
  }
  void SetUniqueLabel(bool value) {
    SetSwitch(FSettings.UniqueLabel, value, IsUniqueLabelAvailable());
  }
  bool Standalone() const { return IsStandaloneAvailable() && FSettings.Standalone; }
  void SetStandalone(bool value) {
    SetSwitch(FSettings.Standalone, value, IsStandaloneAvailable());
  }

  bool RibbonSaver() const { return FSettings.RibbonSaver; }
  void SetRibbonSaver(bool value) {
    SetSwitch(FSettings.RibbonSaver, value, IsRibbonSaverAvailable());
  }
  // Whether a job sets the printer's clock. Changing this does not trigger an event.
  bool SetDateTime() const { return FSettings.SetDateTime; }
  void SetSetDateTime(bool value) { FSettings.SetDateTime = value; }

  TzelDevicesRotations PrintImageRotation() const { return FSettings.PrintImageRotation; }
  void SetPrintImageRotation(TzelDevicesRotations value) {
    Set(FSettings.PrintImageRotation, value);
  }
  TzelDirectDeviceImageColor ImageFormat() const { return FSettings.ImageColor; }
  void SetImageFormat(TzelDirectDeviceImageColor value) { Set(FSettings.ImageColor, value); }
  TzelDirectDevicePictureFormat PictureFormat() const { return FSettings.PictureFormat; }
  void SetPictureFormat(TzelDirectDevicePictureFormat value) {
    Set(FSettings.PictureFormat, value);
  }
  // The brightness of printed pictures, from -20 to 20.
  int GraphicsBrightness() const { return FSettings.GraphicsBrightness; }
  void SetGraphicsBrightness(int value);

  void Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  void InitDefaultDBValues() override;
  void DoBiDir(bool value) override;

 private:
  struct TSettings {
    // Whether the device already has the model's defaults, or its stored settings.
    bool InitDBValuesDone = false;
    int PrintSpeed = 0;
    int Temperature = 0;
    // Holds zelpmDefault until PrintMode replaces it by the model's default mode.
    mutable TzelDevicePrintMode PrintMode = TzelDevicePrintMode::zelpmDefault;
    TzelDeviceBackFeed Backfeed = TzelDeviceBackFeed::zelbfAlways;
    int BackfeedSpeed = 0;
    double OffsetX = 0;
    double OffsetY = 0;
    double HeadsOffsetX = 0;
    double HeadsOffsetY = 0;
    bool DiscardLabelPosition = false;
    bool IgnorePaperEnd = false;
    bool Mirrored = false;
    bool Negative = false;
    bool Rotate180 = false;
    bool SingleBuffer = false;
    bool SlashedZero = false;
    bool TopSameAsBottom = false;
    bool UniqueLabel = false;
    bool Standalone = false;
    bool RibbonSaver = false;
    bool SetDateTime = true;
    TzelDevicesRotations PrintImageRotation = TzelDevicesRotations::zelPRot0degrees;
    TzelDirectDeviceImageColor ImageColor = TzelDirectDeviceImageColor::zelPIFGrayScale;
    TzelDirectDevicePictureFormat PictureFormat = TzelDirectDevicePictureFormat::zeldpfIMG;
    int GraphicsBrightness = 0;
  };

  void SetSwitch(bool& field, bool value, bool available) {
    SetChecked(field, value, value && available);
  }

  TSettings FSettings;
  mutable TzelDirectPrinterDeviceStatus FDeviceStatus{this};
};

}  // namespace orv
