// The abilities and limits of a printer's model. They are read from the catalogue (see
// TCatalogueDevice).
#pragma once

#include "common/lists/nearest_value_list.h"
#include "model/devices/device/custom_device.h"

namespace orv {

enum class TzelDeviceBackFeed { zelbfAlways, zelbfSmart };
enum class TzelDevicePrintMode { zelpmDefault, zelpmThermalTransfer, zelpmDirectThermal };

class ZELOBJECTSDB_EXPORT TPrinterModelDevice : public TzelCustomDevice {
 public:
  TzelDeviceElectronic GetCPUType() const;
  QString CPUName() const;
  TzelDeviceOrientation Orientation() const;
  double FirstPrintDot() const { return ModelValue("FIRST_PRINTDOT"); }
  bool IsColorPrinter() const;
  bool IsDoublesidePrinter() const;
  bool IsKSeries() const { return IsColorPrinter() || IsDoublesidePrinter(); }
  bool IsTextilePrinter() const;

  QStringList GetInternalFontList() const override;
  bool IsChineseFontAvailable() const;
  bool IsThaiFontAvailable() const;

  bool IsRuvoAvailable() const { return ModelFlag("RUVO"); }
  bool IsDBCAvailable() const { return ModelFlag("DBC"); }
  bool IsPPPAvailable() const { return ModelFlag("PPP"); }
  bool IsDisplayAvailable() const { return ModelFlag("DISPLAY"); }
  bool IsStandaloneAvailable() const { return ModelFlag("STANDALONE"); }
  bool IsHeadsOffsetAvailable() const { return ModelFlag("HEADS_OFFSET"); }
  bool IsBackFeedAvailable() const { return ModelFlag("BACKFEED_ENABLED"); }
  bool IsDiscardLabelPositionAvailable() const {
    return ModelFlag("DISCARD_LABELPOSITION_ENABLED");
  }
  bool IsIgnorePaperEndAvailable() const { return ModelFlag("IGNORE_PAPER_END_ENABLED"); }
  bool IsMirrorLabelAvailable() const { return ModelFlag("MIRROR_LABEL_ENABLED"); }
  bool IsNegativeLabelAvailable() const { return ModelFlag("NEGATIVE_LABEL_ENABLED"); }
  bool IsRotateLabelAvailable() const { return ModelFlag("ROTATE_LABEL_ENABLED"); }
  bool IsSingleBufferAvailable() const { return ModelFlag("SINGLE_BUFFER_ENABLED"); }
  bool IsSlashedZeroAvailable() const { return ModelFlag("SLASHED_ZERO_ENABLED"); }
  bool IsTopSameAsBottomAvailable() const { return ModelFlag("TOP_SAMEAS_BOTTOM_ENABLED"); }
  bool IsUniqueLabelAvailable() const { return ModelFlag("UNIQUE_LABEL_ENABLED"); }
  bool IsRibbonSaverAvailable() const;
  bool IsPrintModeAvailable(TzelDevicePrintMode value) const;
  bool IsLabelSensorAvailable(TzelDeviceLabelSensor value) const override;

  bool GetDiscardLabelPositionDefault() const {
    return ModelFlag("DISCARD_LABELPOSITION_BYDEFAULT");
  }
  bool GetIgnorePaperEndDefault() const { return ModelFlag("IGNORE_PAPER_END_BYDEFAULT"); }
  bool GetMirroredDefault() const { return ModelFlag("MIRROR_LABEL_BYDEFAULT"); }
  bool GetNegativeDefault() const { return ModelFlag("NEGATIVE_LABEL_BYDEFAULT"); }
  bool GetRotate180Default() const { return ModelFlag("ROTATE_LABEL_BYDEFAULT"); }
  bool GetSingleBufferDefault() const { return ModelFlag("SINGLE_BUFFER_BYDEFAULT"); }
  bool GetSlashedZeroDefault() const { return ModelFlag("SLASHED_ZERO_BYDEFAULT"); }
  bool GetTopSameAsBottomDefault() const { return ModelFlag("TOP_SAMEAS_BOTTOM_BYDEFAULT"); }
  bool GetUniqueLabelDefault() const { return ModelFlag("UNIQUE_LABEL_BYDEFAULT"); }
  TzelDeviceBackFeed GetBackfeedDefault() const;
  TzelDevicePrintMode GetDefaultPrintMode() const;
  TzelDeviceLabelSensor GetDefaultLabelSensor() const override;

  double OffsetXMin() const { return ModelValue("GLOBAL_OFFSET_X_MIN"); }
  double OffsetXMax() const { return ModelValue("GLOBAL_OFFSET_X_MAX"); }
  double OffsetYMin() const { return ModelValue("GLOBAL_OFFSET_Y_MIN"); }
  double OffsetYMax() const { return ModelValue("GLOBAL_OFFSET_Y_MAX"); }
  int TemperatureMin() const { return qRound(ModelValue("DARKNESS_MIN")); }
  int TemperatureMax() const { return qRound(ModelValue("DARKNESS_MAX")); }
  double HeadsOffsetXMin() const { return -1; }
  double HeadsOffsetXMax() const { return 1; }
  double HeadsOffsetYMin() const { return HeadsOffsetLimit("HEADS_OFFSET_MIN"); }
  double HeadsOffsetYMax() const { return HeadsOffsetLimit("HEADS_OFFSET_MAX"); }

  // A model has either a list of speeds or a range of speed levels.
  TNearestValueList GetPrintSpeedList() const;
  TNearestValueList GetBackfeedSpeedList() const;  // the print speeds, and 0
  bool IsPrintSpeedLevelAvailable() const { return ModelFlag("PRINTSPEED_LEVEL"); }
  int PrintSpeedLevelMin() const { return SpeedLevel("PRINTSPEED_MIN"); }
  int PrintSpeedLevelMax() const { return SpeedLevel("PRINTSPEED_MAX"); }
  int PrintSpeedLevelStep() const { return SpeedLevel("PRINTSPEED_STEP"); }
  int PrintSpeedLevelDefault() const { return SpeedLevel("PRINTSPEED_DEFAULT"); }

  // The limits of options' settings, each as a range and as separate numbers. They are all 0 if the
  // model has no such option. PeelOffOffset depends on the first option that is fitted, so call it
  // only on the thread that changes the options.
  TOptionRange<double> TearOffOffset() const;
  double TearOffOffsetDefault() const { return TearOffOffset().Default; }
  double TearOffOffsetMin() const { return TearOffOffset().Min; }
  double TearOffOffsetMax() const { return TearOffOffset().Max; }
  double TearOffOffsetStep() const { return TearOffOffset().Step; }

  TOptionRange<double> PeelOffOffset() const;
  double PeelOffOffsetDefault() const { return PeelOffOffset().Default; }
  double PeelOffOffsetMin() const { return PeelOffOffset().Min; }
  double PeelOffOffsetMax() const { return PeelOffOffset().Max; }
  double PeelOffOffsetStep() const { return PeelOffOffset().Step; }

  TOptionRange<int> ApplicatorBlowTime() const;
  int ApplicatorBlowTimeDefault() const { return ApplicatorBlowTime().Default; }
  int ApplicatorBlowTimeMin() const { return ApplicatorBlowTime().Min; }
  int ApplicatorBlowTimeMax() const { return ApplicatorBlowTime().Max; }
  int ApplicatorBlowTimeStep() const { return ApplicatorBlowTime().Step; }

  TOptionRange<int> ApplicatorLockTime() const;
  int ApplicatorLockTimeDefault() const { return ApplicatorLockTime().Default; }
  int ApplicatorLockTimeMin() const { return ApplicatorLockTime().Min; }
  int ApplicatorLockTimeMax() const { return ApplicatorLockTime().Max; }
  int ApplicatorLockTimeStep() const { return ApplicatorLockTime().Step; }

  TOptionRange<int> ApplicatorStartDelayAir() const;
  int ApplicatorStartDelayAirDefault() const { return ApplicatorStartDelayAir().Default; }
  int ApplicatorStartDelayAirMin() const { return ApplicatorStartDelayAir().Min; }
  int ApplicatorStartDelayAirMax() const { return ApplicatorStartDelayAir().Max; }
  int ApplicatorStartDelayAirStep() const { return ApplicatorStartDelayAir().Step; }

  TOptionRange<int> ApplicatorStopDelayAir() const;
  int ApplicatorStopDelayAirDefault() const { return ApplicatorStopDelayAir().Default; }
  int ApplicatorStopDelayAirMin() const { return ApplicatorStopDelayAir().Min; }
  int ApplicatorStopDelayAirMax() const { return ApplicatorStopDelayAir().Max; }
  int ApplicatorStopDelayAirStep() const { return ApplicatorStopDelayAir().Step; }

  TOptionRange<int> ApplicatorStartDelayPrint() const;
  int ApplicatorStartDelayPrintDefault() const { return ApplicatorStartDelayPrint().Default; }
  int ApplicatorStartDelayPrintMin() const { return ApplicatorStartDelayPrint().Min; }
  int ApplicatorStartDelayPrintMax() const { return ApplicatorStartDelayPrint().Max; }
  int ApplicatorStartDelayPrintStep() const { return ApplicatorStartDelayPrint().Step; }

  TOptionRange<double> BeltApplicatorApplyRunning() const;
  double BeltApplicatorApplyRunningDefault() const { return BeltApplicatorApplyRunning().Default; }
  double BeltApplicatorApplyRunningMin() const { return BeltApplicatorApplyRunning().Min; }
  double BeltApplicatorApplyRunningMax() const { return BeltApplicatorApplyRunning().Max; }
  int BeltApplicatorApplyRunningStep() const { return qRound(BeltApplicatorApplyRunning().Step); }

  TOptionRange<double> BeltApplicatorLabelPosition() const;
  double BeltApplicatorLabelPositionDefault() const {
    return BeltApplicatorLabelPosition().Default;
  }
  double BeltApplicatorLabelPositionMin() const { return BeltApplicatorLabelPosition().Min; }
  double BeltApplicatorLabelPositionMax() const { return BeltApplicatorLabelPosition().Max; }
  int BeltApplicatorLabelPositionStep() const { return qRound(BeltApplicatorLabelPosition().Step); }

  TOptionRange<int> BeltApplicatorConveyorSpeed() const;
  int BeltApplicatorConveyorSpeedDefault() const { return BeltApplicatorConveyorSpeed().Default; }
  int BeltApplicatorConveyorSpeedMin() const { return BeltApplicatorConveyorSpeed().Min; }
  int BeltApplicatorConveyorSpeedMax() const { return BeltApplicatorConveyorSpeed().Max; }

  TOptionRange<int> PerforatorDepth() const;
  int PerforatorDepthDefault() const { return PerforatorDepth().Default; }
  int PerforatorDepthMin() const { return PerforatorDepth().Min; }
  int PerforatorDepthMax() const { return PerforatorDepth().Max; }
  int PerforatorDepthStep() const { return PerforatorDepth().Step; }

 protected:
  using TzelCustomDevice::TzelCustomDevice;

 private:
  double HeadsOffsetLimit(std::string_view column) const;
  int SpeedLevel(std::string_view column) const;
};

}  // namespace orv
