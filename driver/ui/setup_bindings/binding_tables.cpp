#include "driver/ui/setup_bindings/binding_tables.h"

#include "driver/modeldb/parameters/vocabulary.h"
#include "driver/modeldb/shared_names.h"
#include "driver/resources/interface/setup_controls.h"

namespace thermui {
namespace {

using enum RangeKind;
using enum EnableRule::While;
using namespace setup_page;

// clang-format off
SetupBindings IndustrialPage() {
  using namespace industrial_page;
  return {
      .Lengths = {{kGapHeight, "PaperOut"_param, kGapHeightUnit, Tenths, 0, 10000},
                  {kCutOffset1, "GapLen"_param, kCutOffset1Unit, Tenths, -9999, 9999},
                  {kCutOffset2, "GapOffset"_param, kCutOffset2Unit, Tenths, 0, 9999},
                  {kCutBeforeOffset, "Unit4"_param, kCutBeforeUnit, Tenths, -99, 99},
                  {kPerforateBeforeOffset, "Unit3"_param, kPerforateBeforeUnit, Tenths, -99, 99},
                  {kPerforateAfterOffset, "Unit2"_param, kPerforateAfterUnit, Tenths, -99, 99}},
      .Ints = {{kPerforationDepth, "Switch4"_param, true, 0, 10}},
      .Buttons = {{kContinuous, "SensorType"_param, 0}, {kGap, "SensorType"_param, 2},
                  {kUpperMarker, "SensorType"_param, 1}, {kLowerMarker, "SensorType"_param, 3},
                  {kThermalTransfer, "PrintMode"_param}, {kRibbonSaver, "RibbonSaver"_param},
                  {kSlashedZero, "SlashedZero"_param}, {kMirror, "PauseLabel"_param},
                  {kSafeGraphics, "DrawMode"_param, 3}, {kInversePrinting, "Switch3"_param},
                  {kNever, "CutEnabled"_param, 0}, {kEvery, "CutEnabled"_param, 1},
                  {kCutBefore, "Switch11"_param}, {kPerforateBefore, "Switch6"_param},
                  {kPerforateAfter, "Switch5"_param}},
      .EnableRules = {{kGapHeight, Unchecked, kContinuous},
                      {kPerforateAfterOffset, Checked, kPerforateAfter},
                      {kPerforateBeforeOffset, Checked, kPerforateBefore},
                      {kCutBeforeOffset, Checked, kCutBefore}},
      .DisableRules = {{{kRibbonSaver}, "UseRibbonSaver"_param, 0},
                       {{kBatch, kEvery, kCount, kCutOffset1, kCutOffset2, kCutOffset1Unit,
                         kCutOffset2Unit, kCountUnit, kCutOffset1Label, kCutOffset2Label},
                        "CutValue"_param, 0},
                       {{kUpperMarker}, "PrinterSpecifics"_param, 1},
                       {{kThermalTransfer, kUpperMarker, kLowerMarker, kGap}, "ConstPar8"_param, 1},
                       {{kPerforationDepth, kPerforateAfter, kPerforateBefore, kCutBefore},
                        "ConstPar7"_param, 0}}};
}

SetupBindings IndustrialOptions() {
  using namespace industrial_options;
  return {
      .Lengths = {{kPeelOffLength, "PeelOff"_param, kPeelOffUnit, Tenths, -250, 250},
                  {kTopOfForm, "FormEdge"_param, kTopOfFormUnit, Tenths, -99, 990},
                  {kTopToBottom, "Unit1"_param, kTopToBottomUnit, Tenths, -99, 99},
                  {kVerificationOffset, "Unit6"_param, kVerificationUnit, Tenths, 0, 20000}},
      .Buttons = {{kImg, "NativeGr"_param, 1}, {kPcx, "NativeGr"_param, 0},
                  {kBackfeedNone, "Switch2"_param, 0}, {kBackfeedSmart, "Switch2"_param, 1},
                  {kBackfeedAlways, "Switch2"_param, 2},
                  {kNormalMode, "Switch1"_param, 0}, {kTearOffMode, "Switch1"_param, 1},
                  {kPeelOffMode, "Switch1"_param, 2},
                  {kIgnorePosition, "Switch9"_param}, {kIgnorePaperEnd, "Switch10"_param},
                  {kSidesAreSame, "Switch8"_param}, {kSingleBuffer, "Switch7"_param},
                  {kLegacyPageSize, "Switch16"_param}, {kOptimizeImages, "Switch13"_param},
                  {kOptimizeLabelPrograms, "DualBuffer"_param, 0},
                  {kOptimizeAll, "DualBuffer"_param, 1}, {kOptimizeNone, "DualBuffer"_param, 2},
                  {kCancelNothing, "Switch14"_param, 0}, {kCancelCurrentJob, "Switch14"_param, 1},
                  {kCancelAllJobs, "Switch14"_param, 2}},
      .EnableRules = {{kPeelOffLength, Checked, kPeelOffMode}},
      .DisableRules = {{{kIgnorePaperEnd, kBackfeedSmart, kBackfeedAlways}, "ConstPar8"_param, 1},
                       {{kIgnorePosition}, "Pause"_param, 0},
                       {{kBackfeedNone, kBackfeedAlways}, "ConstPar9"_param, 1},
                       {{kTearOffMode}, "ConstPar5"_param, 1},
                       {{kPeelOffMode}, "ConstPar3"_param, 1},
                       {{kSingleBuffer}, "ConstPar2"_param, 1},
                       {{kSidesAreSame}, "ConstPar6"_param, 1},
                       {{kTopToBottom, kTopToBottomUnit}, "ConstPar4"_param, 0},
                       {{kVerificationOffset, kVerificationLabel, kVerificationUnit},
                        "ConstPar10"_param, 0},
                       {{kOptimizeAll, kOptimizeLabelPrograms}, "Switch12"_param, 1},
                       {{kOptimizeNone}, "Switch15"_param, 1}}};
}

SetupBindings IndustrialColors() {
  using namespace industrial_colors;
  return {.Lengths = {{kOffsetOne, "Unit5"_param, kOffsetOneUnit, Tenths, -10, 10},
                      {kOffsetTwo, "Unit7"_param, kOffsetTwoUnit, Tenths, -10, 10}}};
}

SetupBindings CompactPage() {
  using namespace compact_page;
  return {
      .Lengths = {{kPaperFeed, "PaperOut"_param, kPaperFeedUnit, Tenths, -999, 999},
                  {kGapLength, "GapOffset"_param, kGapLengthUnit, Tenths, -999, 999},
                  {kMarkWidth, "FormLength"_param, kMarkWidthUnit, Tenths, -999, 999},
                  {kMarkOffset, "FormEdge"_param, kMarkOffsetUnit, Tenths, -999, 999}},
      .Ints = {{kCount, "Cutter"_param}},
      .Buttons = {{kDirectThermal, "PrintMode"_param, 0}, {kThermalTransfer, "PrintMode"_param, 1},
                  {kContinuous, "MediaType"_param, 0}, {kGap, "MediaType"_param, 1},
                  {kBlackMark, "MediaType"_param, 2},
                  {kDirectPrint, "ImmediatePrint"_param, 1},
                  {kStoreGraphics, "ImmediatePrint"_param, 0}},
      .DisableRules = {{{kDirectThermal, kThermalTransfer}, "FontBuffer"_param, 0},
                       {{kContinuous, kThermalTransfer}, "ConstPar1"_param, 1}}};
}

SetupBindings CompactOther() {
  using namespace compact_other;
  return {
      .Lengths = {{kStopPosition, "PeelOff"_param, kStopPositionUnit, Tenths, 0, 800},
                  {kForwardFeed, "GapLen"_param, kForwardFeedUnit, Tenths, 0, 999},
                  {kBackwardFeed, "Unit1"_param, kBackwardFeedUnit, Tenths, 0, 999}},
      .Buttons = {{kNoMode, "PauseLabel"_param, 0}, {kPeelMode, "PauseLabel"_param, 1},
                  {kApplicator, "PauseLabel"_param, 2}},
      .DisableRules = {{{kApplicator}, "ConstPar2"_param, 0}}};
}

SetupBindings MobilePage() {
  using namespace mobile_page;
  return {
      .Lengths = {{kGapHeight, "GapLen"_param, kGapHeightUnit},
                  {kGapOffset, "GapOffset"_param, kGapOffsetUnit}},
      .Ints = {{kCount, "Switch4"_param}},
      .Buttons = {{kDirectThermal, "MediaType"_param, 0}, {kThermalTransfer, "MediaType"_param, 1},
                  {kNoMode, "GroupCount"_param, 0}, {kPeelOff, "GroupCount"_param, 1},
                  {kTearOff, "GroupCount"_param, 2},
                  {kDirectPrint, "ImmediatePrint"_param, 1},
                  {kStoreGraphics, "ImmediatePrint"_param, 0},
                  {kNever, "Switch5"_param, 0}, {kEvery, "Switch5"_param, 1}},
      .Lists = {{kMediaList, "SensorType"_param, 1}}};
}

SetupBindings Page523() {
  SetupBindings page = MobilePage();
  page.Lists.clear();
  page.Lengths = {{125, "Unit1"_param, 121, DotsAcross, -999, 1000},
                  {124, "Unit2"_param, 120, DotsAcross, -300, 1000},
                  {123, "Unit3"_param, 119, DotsAcross, -999, 1000},
                  {122, "Unit4"_param, 118, DotsAcross, -300, 1000}};
  return page;
}

SetupBindings Page228() {
  return {
      .Lengths = {{109, "GapOffset"_param, 108, Tenths, -60, 250},
                  {106, "PeelOff"_param, 107, DotsDown, -127, 127}},
      .Buttons = {{105, "PrintMode"_param},
                  {103, "SensorType"_param, 0}, {104, "SensorType"_param, 1},
                  {100, "SensorType"_param, 2},
                  {102, "MediaType"_param, 1}, {101, "MediaType"_param, 0}},
      .DisableRules = {{{104}, "PrinterSpecifics"_param, 1}}};
}

SetupBindings PrinterSetup() {
  return {
      .Lengths = {{175, "Unit5"_param, 127, DotsAcross, -299, 299},
                  {174, "Unit6"_param, 128, DotsDown, -999, 999},
                  {209, "Unit7"_param, 129, DotsDown, 0, 64},
                  {171, "Unit1"_param, 130, DotsDown, -99, 99},
                  {173, "Unit2"_param, 131, DotsDown, -99, 99},
                  {172, "Unit3"_param, 112, DotsDown, -99, 99},
                  {210, "Unit4"_param, 114, DotsDown, -99, 99}},
      .Ints = {{110, "Switch10"_param, true, 0, 999}, {213, "Switch14"_param, true, 5, 200}},
      .Lists = {{200, "SensorType"_param, 5}, {115, "Switch5"_param, 7},
                {202, "Switch15"_param, 12}, {205, "Switch7"_param, 8}, {206, "Switch8"_param, 9},
                {207, "Switch9"_param, 11}, {113, "PauseLabel"_param, 10}}};
}

SetupBindings PrinterSetupVariant16() {
  return {
      .Lengths = {{332, "XOffset"_param, 0, DotsAcross, -792, 792},
                  {334, "YOffset"_param, 0, DotsDown, -792, 792},
                  {336, "GapLen"_param, 0, DotsAcross, -792, 792},
                  {338, "FormEdge"_param, 0, DotsDown, -792, 792}},
      .Lists = {{200, "SensorType"_param, 5}, {326, "Switch8"_param, 3}, {330, "Switch9"_param, 3},
                {324, "Switch10"_param, 4}, {328, "Switch11"_param, 4}}};
}
// clang-format on

}  // namespace

void SetupBindings::SetLengthRange(int control, int32_t minimum, int32_t maximum) {
  for (LengthBinding& row : Lengths) {
    if (row.Control != control) continue;
    row.Minimum = minimum;
    row.Maximum = maximum;
  }
}

void SetupBindings::SetIntMaximum(int control, int32_t maximum) {
  for (IntBinding& row : Ints)
    if (row.Control == control) row.Maximum = maximum;
}

SetupBindings BindingsOf(int templateNumber) {
  switch (templateNumber) {
    case kIndustrial:
      return IndustrialPage();
    case kIndustrialOptions:
      return IndustrialOptions();
    case kIndustrialColors:
      return IndustrialColors();
    case kCompact:
      return CompactPage();
    case kCompactOther:
      return CompactOther();
    case kMobile:
      return MobilePage();
    case 523:
      return Page523();
    case 228:
      return Page228();
    case 255:
      return PrinterSetup();
    case 305:
      return PrinterSetupVariant16();
    case 202:
    case 518:
      return {.EnableRules = {{128, ItemIsNot, 146, 2}, {128, ItemIsNot, 146, 3}}};
    case 206:
      return {.Scrolls = {{113, "RibbonSaver"_param, 0, 400}, {114, "DualBuffer"_param, 0, 6000}}};
    case 273:
      return {.Scrolls = {{502, "Switch6"_param, 0, 255}}};
    default:
      return {};
  }
}

}  // namespace thermui
