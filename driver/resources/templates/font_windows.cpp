// The pages of barcode fonts and command fonts, and the dialogs that define one.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

// Each kind of symbol has a hundred of control numbers, which the dialog shows or hides as a whole.
Control LinearSettings() {
  return Column({
      Group(
          200, "Dimensions",
          {Row({Label(201, "Y dimension:"), Edit(202), Label(203), Check(226, "Use Font Height")}),
           Row({Label(204, "X dimension:"), DropDown(205), Label(225)}),
           Row({Label(705, "Type:"), DropDown(706)}), Row({Label(206, "Ratio:"), DropDown(227)}),
           Row({Label(211, "Narrow bar:"), Edit(215), Label(212, "Wide bar:"), Edit(216)}),
           Row({Label(213, "Narrow space:"), Edit(217), Label(214, "Wide space:"), Edit(218)})}),
      Group(219, "Human readable",
            {Row({Radio(220, "None"), Radio(221, "Below"), Radio(222, "Above")})}),
  });
}

Control Pdf417Settings() {
  return Group(300, "PDF417",
               {Row({Label(301, "Narrow bar width:"), DropDown(302)}),
                Row({Label(303, "Symbol height:"), DropDown(304)}),
                Row({Label(305, "Security level:"), DropDown(306)}),
                Row({Label(307, "Columns:"), Edit(308)}), Row({Label(309, "Rows:"), Edit(310)})});
}

Control DataMatrixSettings() {
  return Group(
      400, "Data Matrix",
      {Row({Label(401, "Cell width:"), DropDown(402)}),
       Row({Label(403, "Symbol size:"), DropDown(404)}),
       Row({Label(405, "Format:"), DropDown(406)}), Row({Label(407, "ECC:"), DropDown(408)}),
       Row({Label(409, "Border:"), DropDown(410)}), Check(411, "Mirror")});
}

Control QrSettings() {
  return Column({
      Group(601, "Model",
            {Row({Radio(602, "Model 1"), Radio(603, "Model 2"), Radio(632, "Micro QR")}),
             Row({Label(630, "Expansion:"), DropDown(631)})}),
      Group(604, "Error correction",
            {Row({Radio(605, "High Density"), Radio(606, "Standard"), Radio(607, "High"),
                  Radio(608, "Ultra High")})}),
      Group(619, "Mask",
            {Row({Radio(620, "0"), Radio(621, "1"), Radio(622, "2"), Radio(623, "3"),
                  Radio(628, "No mask")}),
             Row({Radio(624, "4"), Radio(625, "5"), Radio(626, "6"), Radio(627, "7"),
                  Radio(629, "Auto")})}),
  });
}

Control MergeContents() {
  return Group("Merge contents",
               {Radio(112, "None"), Radio(113, "Horizontal"), Radio(114, "Label")});
}

Template DefineBarcodeFont() {
  return {
      "Define Barcode Font",
      {Row({Label("&Name:"), Edit(101, kWide)}), Row({Label("&Barcode:"), DropDown(102, kWide)}),
       LinearSettings(), Pdf417Settings(), DataMatrixSettings(),
       Group(500, "MaxiCode", {Row({Label(502, "Mode:"), DropDown(503)})}), QrSettings(),
       SideBySide({Group("Options", {Check(104, "Descender bars"), Check(105, "Check digit"),
                                     Check(115, "Strip trailing spaces")}),
                   Group("Rotation", {Row({Radio(106, "0°"), Radio(107, "90°")}),
                                      Row({Radio(108, "180°"), Radio(109, "270°")})}),
                   MergeContents()})}};
}

Template DefineVerifiedBarcodeFont() {
  Template dialog = DefineBarcodeFont();
  dialog.Content.push_back(
      Group("Barcode verification",
            {Row({Radio(118, "None"), Radio(116, "Verify"), Radio(117, "Readability")})}));
  return dialog;
}

Template DefineCommandFont() {
  return {
      "Define Command Font",
      {Row({Label("&Name:"), Edit(101, kWide)}), Row({Label("P&osition:"), DropDown(120, kWide)}),
       Row({Label("&Prefix:"), DropDown(122), Edit(126, kWide), Button(123, "...")}),
       Row({Label("&Suffix:"), DropDown(121), Edit(124, kWide), Button(125, "...")}),
       MergeContents()}};
}

}  // namespace

void AddFontWindows(TemplateTable& table) {
  table[108] = {
      "Barcode Fonts",
      ListPage("Defined fonts", "Font description",
               "Barcode fonts are for programs that were written for this driver. Text in "
               "one is printed as a barcode; the screen shows only the text.")};
  table[109] = DefineBarcodeFont();
  table[147] = DefineVerifiedBarcodeFont();
  table[145] = {
      "Command Fonts",
      ListPage("Defined fonts", "Font description",
               "Command fonts are for programs that were written for this driver. Text in "
               "one is not printed, but sent to the printer as commands.")};
  table[146] = DefineCommandFont();
}

}  // namespace thermui::templates
