// The Advanced Setup pages of the families, and the windows that open from them.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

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
  return Group("Cutter",
               {Radio(303, "Never"), Row({Radio(302, "Every"), Edit(304), Label("Label(s)")}),
                Radio(312, "Advanced **")});
}

Template IndustrialPage() {
  return {
      kAdvancedSetup,
      {EvenGrid(
           {Row({Group("Label Sensor",
                       {Radio(100, "continuous"), Radio(103, "gap"), Radio(101, "upper marker"),
                        Radio(102, "lower marker"), LengthRow("Gap height:", 124, 123)}),
                 Group("Print Options",
                       {Check(105, "thermal transfer"), Check(106, "ribbon saver"),
                        Check(109, "slashed zero"), Check(108, "mirror"),
                        Check(104, "safe graphics printing **"), Check(128, "Inverse printing")})}),
            Row({Group("Cutter",
                       {Radio(303, "never"), Radio(301, "batch cut"),
                        Row({Radio(302, "every"), Edit(304), Label(129, "Label(s)")}),
                        Radio(312, "advanced **"), LengthRow("Cut Offset &1:", 111, 113, 130),
                        LengthRow("Cut Offset &2:", 112, 114, 131)}),
                 Group("Perforation",
                       {Row({Label("Perforation depth:"), Edit(132)}),
                        Row({Check(141, "cut before labels"), Edit(144), Label(145)}),
                        Row({Check(133, "perforate before labels"), Edit(143), Label(146)}),
                        Row({Check(134, "perforate after labels"), Edit(142), Label(147)})})})}),
       Column(
           {Row({Button(306, "Options"), Button(314, "Colors"), Button(127, "Printer Settings")})}),
       Footnote()}};
}

Template IndustrialOptions() {
  return SubDialog(
      "Options",
      {SideBySide(
          {Column({Group("Operation Mode", {Radio(116, "Normal Mode"), Radio(118, "Tear Off Mode"),
                                            Radio(122, "Peel Off Mode")}),
                   Group("Backfeed",
                         {Row({Radio(110, "None"), Radio(117, "Smart"), Radio(121, "Always")})}),
                   Group("Adjustments", {LengthRow("Peel Off Displacement:", 107, 115),
                                         LengthRow("Top of Form Adjustment:", 119, 120),
                                         LengthRow("Top to bottom offset", 135, 140),
                                         LengthRow("Barcode verification offset", 155, 156, 154)}),
                   Group("Graphics Format", {Row({Radio(125, "IMG"), Radio(126, "PCX")})})}),
           Column({Group("Print Options",
                         {Check(138, "Ignore label position"), Check(139, "Ignore paper end"),
                          Check(137, "Top side same as bottom"), Check(136, "Single buffer mode"),
                          Check(161, "Legacy page size")}),
                   Group("Optimization",
                         {Radio(150, "Optimize for Labeling software only"),
                          Radio(148, "Force optimization for all software"),
                          Radio(149, "No optimization"), Check(153, "Force image optimization")}),
                   Group("Cancel Jobs", {Radio(157, "No"), Radio(158, "Cancel current job"),
                                         Radio(159, "Cancel all jobs")})})})});
}

Template IndustrialColors() {
  return SubDialog(
      "Colors",
      {Group("Ribbon",
             {Row({Label("One"), ColorButton(138), Label("X Offset"), Edit(151), Label(152)}),
              Row({Label("Two"), ColorButton(139), Label("X Offset"), Edit(160), Label(156)})})});
}

Template CompactPage() {
  return {
      kAdvancedSetup,
      {SideBySide(
           {Group("Print Mode", {Radio(101, "&Direct thermal"), Radio(108, "&Thermal transfer")}),
            Group("Graphics", {Radio(125, "Direct print"), Radio(126, "Store graphics")})}),
       Group("Media",
             {Row({Radio(109, "Continuous"), Label("Paper feed:"), Edit(110), Label(107)}),
              Row({Radio(112, "&Labels with gap"), Label("Gap length:"), Edit(102), Label(103)}),
              Row({Radio(113, "&Black mark label"), Label("Black mark width:"), Edit(114),
                   Label(123)}),
              Row({Label(""), Label("Black mark offset:"), Edit(115), Label(122)})}),
       CutterGroup(), Button(306, "Other"), Footnote()}};
}

Template CompactOther() {
  return SubDialog(
      "Other",
      {SideBySide({Group("Operation Mode", {Radio(127, "None"), Radio(105, "Peel/Strip mode"),
                                            Radio(106, "Applicator")}),
                   Group("Adjustments", {LengthRow("Stop position:", 124, 117),
                                         LengthRow("Forward paper:", 121, 118),
                                         LengthRow("Backward paper:", 119, 120)})})});
}

Template PageWithMedia(Controls media) {
  return {kAdvancedSetup,
          {SideBySide(
               {Group("Print Mode", {Radio(101, "Direct thermal"), Radio(102, "Thermal transfer")}),
                Group("Graphics", {Radio(115, "Direct Print"), Radio(116, "Store Graphics")})}),
           Group("Media", std::move(media)),
           SideBySide({Group("Operation Mode",
                             {Radio(104, "None"), Radio(105, "Peel off"), Radio(106, "Tear off")}),
                       CutterGroup()}),
           Button(306, "Other"), Footnote()}};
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
           Button(306, "Immediate")}};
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
  table[213] = IndustrialPage();
  table[263] = IndustrialOptions();
  table[313] = IndustrialColors();
  table[232] = CompactPage();
  table[282] = CompactOther();
  table[506] = PageWithMedia({Row({Label("Media type:"), DropDown(103, kWide)}),
                              LengthRow("Gap/Mark height:", 107, 108),
                              LengthRow("Gap/Mark offset:", 109, 110)});
  table[523] = PageWithMedia(
      {Row({Label("Sensor type:"), DropDown(126, kWide)}), LengthRow("Vertical offset:", 125, 121),
       LengthRow("Horizontal offset:", 124, 120), LengthRow("Cut offset:", 123, 119),
       LengthRow("Tear off position:", 122, 118)});
  table[228] = Page228();
  table[294] = VariableBuilder();
}

}  // namespace thermui::templates
