// The Advanced Setup pages of the families, and the windows that open from them.
#include "driver/resources/interface/setup_controls.h"
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

using namespace setup_page;

constexpr char kAdvancedSetup[] = "Advanced Setup";

Control LengthRow(const char* caption, int edit, int unit, int label = 0) {
  return Row({Label(label, caption), Edit(edit), Label(unit)});
}

Control Footnote() {
  return Note("** Only for labeling software.");
}

Template SubDialog(const char* caption, Controls content) {
  return {caption, std::move(content), Buttons::CloseThatStores};
}

Control CutterGroup() {
  return Group("Cutter", {Radio(kNever, "Never"),
                          Row({Radio(kEvery, "Every"), Edit(kCount), Label("Label(s)")}),
                          Radio(kAdvanced, "Advanced **")});
}

Template IndustrialPage() {
  using namespace industrial_page;
  return {
      kAdvancedSetup,
      {EvenGrid(
           {Row({Group("Label Sensor",
                       {Radio(kContinuous, "continuous"), Radio(kGap, "gap"),
                        Radio(kUpperMarker, "upper marker"), Radio(kLowerMarker, "lower marker"),
                        LengthRow("Gap height:", kGapHeight, kGapHeightUnit)}),
                 Group("Print Options",
                       {Check(kThermalTransfer, "thermal transfer"),
                        Check(kRibbonSaver, "ribbon saver"), Check(kSlashedZero, "slashed zero"),
                        Check(kMirror, "mirror"), Check(kSafeGraphics, "safe graphics printing **"),
                        Check(kInversePrinting, "Inverse printing")})}),
            Row({Group(
                     "Cutter",
                     {Radio(kNever, "never"), Radio(kBatch, "batch cut"),
                      Row({Radio(kEvery, "every"), Edit(kCount), Label(kCountUnit, "Label(s)")}),
                      Radio(kAdvanced, "advanced **"),
                      LengthRow("Cut Offset &1:", kCutOffset1, kCutOffset1Unit, kCutOffset1Label),
                      LengthRow("Cut Offset &2:", kCutOffset2, kCutOffset2Unit, kCutOffset2Label)}),
                 Group("Perforation",
                       {Row({Label("Perforation depth:"), Edit(kPerforationDepth)}),
                        Row({Check(kCutBefore, "cut before labels"), Edit(kCutBeforeOffset),
                             Label(kCutBeforeUnit)}),
                        Row({Check(kPerforateBefore, "perforate before labels"),
                             Edit(kPerforateBeforeOffset), Label(kPerforateBeforeUnit)}),
                        Row({Check(kPerforateAfter, "perforate after labels"),
                             Edit(kPerforateAfterOffset), Label(kPerforateAfterUnit)})})})}),
       Column({Row({Button(kOptionsButton, "Options"), Button(kExtraButton, "Colors"),
                    Button(kPrinterSettings, "Printer Settings")})}),
       Footnote()}};
}

Template IndustrialOptions() {
  using namespace industrial_options;
  return SubDialog(
      "Options",
      {SideBySide(
          {Column({Group("Operation Mode",
                         {Radio(kNormalMode, "Normal Mode"), Radio(kTearOffMode, "Tear Off Mode"),
                          Radio(kPeelOffMode, "Peel Off Mode")}),
                   Group("Backfeed",
                         {Row({Radio(kBackfeedNone, "None"), Radio(kBackfeedSmart, "Smart"),
                               Radio(kBackfeedAlways, "Always")})}),
                   Group("Adjustments",
                         {LengthRow("Peel Off Displacement:", kPeelOffLength, kPeelOffUnit),
                          LengthRow("Top of Form Adjustment:", kTopOfForm, kTopOfFormUnit),
                          LengthRow("Top to bottom offset", kTopToBottom, kTopToBottomUnit),
                          LengthRow("Barcode verification offset", kVerificationOffset,
                                    kVerificationUnit, kVerificationLabel)}),
                   Group("Graphics Format", {Row({Radio(kImg, "IMG"), Radio(kPcx, "PCX")})})}),
           Column({Group("Print Options", {Check(kIgnorePosition, "Ignore label position"),
                                           Check(kIgnorePaperEnd, "Ignore paper end"),
                                           Check(kSidesAreSame, "Top side same as bottom"),
                                           Check(kSingleBuffer, "Single buffer mode"),
                                           Check(kLegacyPageSize, "Legacy page size")}),
                   Group("Optimization",
                         {Radio(kOptimizeLabelPrograms, "Optimize for Labeling software only"),
                          Radio(kOptimizeAll, "Force optimization for all software"),
                          Radio(kOptimizeNone, "No optimization"),
                          Check(kOptimizeImages, "Force image optimization")}),
                   Group("Cancel Jobs", {Radio(kCancelNothing, "No"),
                                         Radio(kCancelCurrentJob, "Cancel current job"),
                                         Radio(kCancelAllJobs, "Cancel all jobs")})})})});
}

Template IndustrialColors() {
  using namespace industrial_colors;
  return SubDialog("Colors",
                   {Group("Ribbon", {Row({Label("One"), ColorButton(kRibbonOne), Label("X Offset"),
                                          Edit(kOffsetOne), Label(kOffsetOneUnit)}),
                                     Row({Label("Two"), ColorButton(kRibbonTwo), Label("X Offset"),
                                          Edit(kOffsetTwo), Label(kOffsetTwoUnit)})})});
}

Template CompactPage() {
  using namespace compact_page;
  return {kAdvancedSetup,
          {SideBySide({Group("Print Mode", {Radio(kDirectThermal, "&Direct thermal"),
                                            Radio(kThermalTransfer, "&Thermal transfer")}),
                       Group("Graphics", {Radio(kDirectPrint, "Direct print"),
                                          Radio(kStoreGraphics, "Store graphics")})}),
           Group("Media", {Row({Radio(kContinuous, "Continuous"), Label("Paper feed:"),
                                Edit(kPaperFeed), Label(kPaperFeedUnit)}),
                           Row({Radio(kGap, "&Labels with gap"), Label("Gap length:"),
                                Edit(kGapLength), Label(kGapLengthUnit)}),
                           Row({Radio(kBlackMark, "&Black mark label"), Label("Black mark width:"),
                                Edit(kMarkWidth), Label(kMarkWidthUnit)}),
                           Row({Label(""), Label("Black mark offset:"), Edit(kMarkOffset),
                                Label(kMarkOffsetUnit)})}),
           CutterGroup(), Button(kOptionsButton, "Other"), Footnote()}};
}

Template CompactOther() {
  using namespace compact_other;
  return SubDialog(
      "Other",
      {SideBySide(
          {Group("Operation Mode", {Radio(kNoMode, "None"), Radio(kPeelMode, "Peel/Strip mode"),
                                    Radio(kApplicator, "Applicator")}),
           Group("Adjustments",
                 {LengthRow("Stop position:", kStopPosition, kStopPositionUnit),
                  LengthRow("Forward paper:", kForwardFeed, kForwardFeedUnit),
                  LengthRow("Backward paper:", kBackwardFeed, kBackwardFeedUnit)})})});
}

Template PageWithMedia(Controls media) {
  using namespace mobile_page;
  return {kAdvancedSetup,
          {SideBySide({Group("Print Mode", {Radio(kDirectThermal, "Direct thermal"),
                                            Radio(kThermalTransfer, "Thermal transfer")}),
                       Group("Graphics", {Radio(kDirectPrint, "Direct Print"),
                                          Radio(kStoreGraphics, "Store Graphics")})}),
           Group("Media", std::move(media)),
           SideBySide({Group("Operation Mode", {Radio(kNoMode, "None"), Radio(kPeelOff, "Peel off"),
                                                Radio(kTearOff, "Tear off")}),
                       CutterGroup()}),
           Button(kOptionsButton, "Other"), Footnote()}};
}

Template MobilePage() {
  using namespace mobile_page;
  return PageWithMedia({Row({Label("Media type:"), DropDown(kMediaList, kWide)}),
                        LengthRow("Gap/Mark height:", kGapHeight, kGapHeightUnit),
                        LengthRow("Gap/Mark offset:", kGapOffset, kGapOffsetUnit)});
}

Template Page523() {
  return PageWithMedia(
      {Row({Label("Sensor type:"), DropDown(126, kWide)}), LengthRow("Vertical offset:", 125, 121),
       LengthRow("Horizontal offset:", 124, 120), LengthRow("Cut offset:", 123, 119),
       LengthRow("Tear off position:", 122, 118)});
}

Template Page228() {
  return {kAdvancedSetup,
          {SideBySide(
               {Group("Print Mode", {Radio(102, "Thermal Transfer"), Radio(101, "Thermal Direct")}),
                Group("Label Sensor", {Radio(103, "See-through"), Radio(104, "Reflective"),
                                       Radio(100, "No Sensor")})}),
           Group("Adjustments", {LengthRow("Vertical Print Offset:", 109, 108),
                                 LengthRow("Peel Off Distance:", 106, 107),
                                 Check(105, "Tear off/Cutter enabled")}),
           Button(kOptionsButton, "Immediate")}};
}

Template VariableBuilder() {
  return {"Variable Builder",
          {Group("Kind of Variable",
                 {DropDown(101), Row({Label(109), Column({Edit(104, kWide), DropDown(103)})}),
                  Row({Label(110), Edit(105)}), Row({Label(111), Edit(106)}),
                  Row({Label(112), Edit(107)}), Row({Label(113), Edit(108)})}),
           Group("Date and Time Format",
                 {Row({Label(119, "&Element"), DropDown(102, kWide)}),
                  Row({Label(120, "&Text"), Edit(118, kWide), Button(114, "&Add")})}),
           Group("Expression", {Edit(115, kWide | kReadOnly),
                                Row({Button(117, "&Copy"), Button(116, "C&lear")})})},
          Buttons::Close};
}

}  // namespace

void AddSetupWindows(TemplateTable& table) {
  table[kIndustrial] = IndustrialPage();
  table[kIndustrialOptions] = IndustrialOptions();
  table[kIndustrialColors] = IndustrialColors();
  table[kCompact] = CompactPage();
  table[kCompactOther] = CompactOther();
  table[kMobile] = MobilePage();
  table[523] = Page523();
  table[228] = Page228();
  table[294] = VariableBuilder();
}

}  // namespace thermui::templates
