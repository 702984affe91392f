// The pages that concern the printer and its driver as a whole.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

Template PrinterSettings() {
  return {
      "Printer Settings",
      {Note(65532,
            "Use these settings with caution - please read driver documentation for a detailed "
            "explanation. Also, some applications must be restarted for the changes to take "
            "effect."),
       Group(101, " Printer Fonts ",
             {Note("This setting determines how the printer fonts are presented to the "
                   "applications."),
              Row({Radio(102, "Printer default"), Radio(103, "Raster fonts"),
                   Radio(104, "Vector fonts")}),
              Check(118, "Merged characters")}),
       Group(105, " Line Substitution ",
             {Note(65534,
                   "Should the driver try to replace lines and rectangles in the drawing with "
                   "internal elements?"),
              Row({Radio(106, "Printer default"), Radio(107, "Enabled"), Radio(108, "Disabled")})}),
       Group(109, " Spool Format ",
             {Note(65533, "A spool format of the print job is defined here. "),
              Row({Radio(110, "Printer default"), Radio(111, "Raw"),
                   Radio(112, "Enhanced metafile")})}),
       Group(113, " Command Separation ",
             {Note(117,
                   "Some printers require a pause between commands. Define it here as a number "
                   "between 1 and 2048."),
              Row({Radio(114, "Printer default"), Radio(115, "Number of zeros:"), Edit(116)})}),
       Group(119, " Override Application Default Settings",
             {Check(120, "Always use drivers settings")})}};
}

Template Language() {
  return {"Language",
          {Group(101, "Dialog box language", {DropDown(100)}),
           Group(102, "Warning:",
                 {Note(103,
                       "Language setting applies to printer properties dialogs only! This setting "
                       "does not apply to printer language selection in any way.\nYou have to exit "
                       "the printer properties dialog for changes to take effect!")})}};
}

Template ImportExport() {
  return {
      "Import/Export settings",
      {Group("Export Settings",
             {Note("Save all settings of this printer to a file."), Button(102, "Export...")}),
       Group("Import Settings",
             {Note("Load the settings that were saved from a printer of the same type."),
              Button(101, "Import...")}),
       Group("Import/Export Description",
             {Note("A settings file holds the document defaults, stocks, barcode fonts, command "
                   "fonts, memory cards and custom commands. Importing replaces the printer's "
                   "stocks and fonts at once; Cancel does not bring them back.")})}};
}

Template Tools() {
  return {"Tools",
          {Group("Printer Commands",
                 {SideBySide({Column({Label("Command type:"), List(112, kSorted)}),
                              Column({Label("Command name:"), List(113, kSorted)})})}),
           Group("Description",
                 {Note(115), Row({Edit(116, kWide | kHidden), Button(118, "...", kHidden)})}),
           Row({Stretch(), Button(117, "Send", kDefault)})}};
}

Template About() {
  return {"About",
          {PictureBox(121, kWide), Note(103, "Driver for", kCentered), Note(101, "", kCentered),
           Note(102, "", kCentered), Link(108)},
          Buttons::Close};
}

}  // namespace

void AddPrinterPages(TemplateTable& table) {
  table[110] = PrinterSettings();
  table[113] = Language();
  table[117] = Tools();
  table[133] = ImportExport();
  table[300] = About();
}

}  // namespace thermui::templates
