// The windows in which users set up the printers of the shipped families, and the numbers of their
// controls. templates/setup_windows.cpp has the captions, and binding_tables.cpp the settings that
// the controls change. Resource sets from elsewhere use the same numbers, so they never change.
#pragma once

#include "driver/modeldb/parameters/families.h"

namespace thermui {

using thermdrv::kCompact, thermdrv::kIndustrial, thermdrv::kMobile;

// Template numbers. That of the page Advanced Setup is the family. Its button for further options
// opens the family plus 50, its extra button the family plus 100.
inline constexpr int kIndustrialOptions = 263;
inline constexpr int kIndustrialColors = 313;
inline constexpr int kCompactOther = 282;

// Controls on the page Advanced Setup of most families.
namespace setup_page {
inline constexpr int kBatch = 301, kEvery = 302, kNever = 303, kCount = 304;  // see cutter_group.h
inline constexpr int kAdvanced = 312;  // only a label program can choose it
inline constexpr int kOptionsButton = 306, kExtraButton = 314;
}  // namespace setup_page

// In the windows below, a length is an edit field and a label for its unit. Where the caption is
// disabled with them, it has a number too.

namespace industrial_page {
inline constexpr int kContinuous = 100, kGap = 103, kUpperMarker = 101, kLowerMarker = 102;
inline constexpr int kGapHeight = 124, kGapHeightUnit = 123;

inline constexpr int kThermalTransfer = 105, kRibbonSaver = 106;
inline constexpr int kSlashedZero = 109, kMirror = 108, kInversePrinting = 128;
inline constexpr int kSafeGraphics = 104;

inline constexpr int kCountUnit = 129;
inline constexpr int kCutOffset1 = 111, kCutOffset1Unit = 113, kCutOffset1Label = 130;
inline constexpr int kCutOffset2 = 112, kCutOffset2Unit = 114, kCutOffset2Label = 131;

inline constexpr int kPerforationDepth = 132;
inline constexpr int kCutBefore = 141, kCutBeforeOffset = 144, kCutBeforeUnit = 145;
inline constexpr int kPerforateBefore = 133, kPerforateBeforeOffset = 143,
                     kPerforateBeforeUnit = 146;
inline constexpr int kPerforateAfter = 134, kPerforateAfterOffset = 142, kPerforateAfterUnit = 147;

inline constexpr int kPrinterSettings = 127;  // starts the printer maker's set-up program
}  // namespace industrial_page

namespace industrial_options {
inline constexpr int kNormalMode = 116, kTearOffMode = 118, kPeelOffMode = 122;
inline constexpr int kBackfeedNone = 110, kBackfeedSmart = 117, kBackfeedAlways = 121;

inline constexpr int kPeelOffLength = 107, kPeelOffUnit = 115;
inline constexpr int kTopOfForm = 119, kTopOfFormUnit = 120;
inline constexpr int kTopToBottom = 135, kTopToBottomUnit = 140;
inline constexpr int kVerificationOffset = 155, kVerificationUnit = 156, kVerificationLabel = 154;

inline constexpr int kImg = 125, kPcx = 126;
inline constexpr int kIgnorePosition = 138, kIgnorePaperEnd = 139;
inline constexpr int kSidesAreSame = 137, kSingleBuffer = 136, kLegacyPageSize = 161;

inline constexpr int kOptimizeLabelPrograms = 150, kOptimizeAll = 148, kOptimizeNone = 149;
inline constexpr int kOptimizeImages = 153;

inline constexpr int kCancelNothing = 157, kCancelCurrentJob = 158, kCancelAllJobs = 159;
}  // namespace industrial_options

namespace industrial_colors {
inline constexpr int kRibbonOne = 138, kRibbonTwo = 139;  // see SetupWindow::ChooseColor
inline constexpr int kOffsetOne = 151, kOffsetOneUnit = 152;
inline constexpr int kOffsetTwo = 160, kOffsetTwoUnit = 156;
}  // namespace industrial_colors

namespace compact_page {
inline constexpr int kDirectThermal = 101, kThermalTransfer = 108;
inline constexpr int kDirectPrint = 125, kStoreGraphics = 126;

inline constexpr int kContinuous = 109, kPaperFeed = 110, kPaperFeedUnit = 107;
inline constexpr int kGap = 112, kGapLength = 102, kGapLengthUnit = 103;
inline constexpr int kBlackMark = 113;
inline constexpr int kMarkWidth = 114, kMarkWidthUnit = 123;
inline constexpr int kMarkOffset = 115, kMarkOffsetUnit = 122;
}  // namespace compact_page

namespace compact_other {
inline constexpr int kNoMode = 127, kPeelMode = 105, kApplicator = 106;
inline constexpr int kStopPosition = 124, kStopPositionUnit = 117;
inline constexpr int kForwardFeed = 121, kForwardFeedUnit = 118;
inline constexpr int kBackwardFeed = 119, kBackwardFeedUnit = 120;
}  // namespace compact_other

namespace mobile_page {
inline constexpr int kDirectThermal = 101, kThermalTransfer = 102;
inline constexpr int kDirectPrint = 115, kStoreGraphics = 116;

inline constexpr int kMediaList = 103;
inline constexpr int kGapHeight = 107, kGapHeightUnit = 108;
inline constexpr int kGapOffset = 109, kGapOffsetUnit = 110;

inline constexpr int kNoMode = 104, kPeelOff = 105, kTearOff = 106;
}  // namespace mobile_page

}  // namespace thermui
