// The pages that hold the settings of a job.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

Template Options() {
  return {
      "Options",
      {
          Group("Settings", {Row({Label("&No. Of Copies:"), Edit(100)}),
                             Row({Label(1106, "&Speed:"), DropDown(103), Label(115)}),
                             Row({Label(1104, "&Darkness:"), DropDown(104)}),
                             Row({Label("S&tocks:"), DropDown(134, kWide)})}),
          SideBySide({
              Group("Paper Format", {Radio(138, "&cm"), Radio(140, "&mm"), Radio(139, "&inch")}),
              Group("Orientation", {Row({Column({Radio(105, "&portrait"), Radio(106, "&landscape"),
                                                 Check(120, "&rotate 180°")}),
                                         PictureBox(121)})}),
          }),
          SideBySide({
              Column(
                  {Heading(147, "Paper Size", kHidden),
                   Group(107, "Size",
                         {Row({Label("&Width:"), Edit(108)}), Row({Label("&Height:"), Edit(109)}),
                          Row({Label(0, "Hori&zontal:", kHidden), Edit(110, kHidden)}),
                          Row({Label(0, "&Vertical:", kHidden), Edit(111, kHidden)})})}),
              Group("Unprintable Area",
                    {Row({Label("L&eft:"), Edit(142)}), Row({Label("Ri&ght:"), Edit(145)}),
                     Row({Label("T&op:"), Edit(143)}), Row({Label("&Bottom:"), Edit(144)})}),
          }),
      }};
}

Template Dithering() {
  return {
      "Dithering",
      {Group("Dithering type", {Row({Column({Radio(101, "Smooth"), Radio(102, "Scanned"),
                                             Radio(103, "Detail"), Radio(104, "None"), Stretch()}),
                                     PictureBox(121, kWide)})})}};
}

Template International() {
  return {"International",
          {Group("Codepage Settings", {Label("Default Codepage"), DropDown(102, kWide),
                                       Label("Additional Codepages"), MultiList(101)}),
           Group("Description",
                 {Note("To use international characters with your printer select appropriate "
                       "codepage here. Select the default codepage and optionally additional if "
                       "needed. Your printer has to have a support for different codepages built "
                       "in the firmware.")})}};
}

Template CustomCommands() {
  return {
      "Custom Commands",
      {Group("Command Files/Text",
             {Row({Label("Position"), DropDown(102, kWide)}),
              Row({Label("Start"), DropDown(109), Edit(100, kWide), Button(104, "...")}),
              Row({Label("End"), DropDown(110), Edit(101, kWide), Button(105, "...")})}),
       Group("Comments",
             {Note("Empty: This selection clears the field of any printer commands or filepath "
                   "name."),
              Note("File: The text in the edit box represents the path to the file containing the "
                   "printer commands."),
              Note("Text: Printer commands are taken directly from the editbox.")})}};
}

}  // namespace

void AddJobPages(TemplateTable& table) {
  table[100] = Options();
  table[131] = International();
  table[132] = Dithering();
  table[142] = CustomCommands();
  table[143] = {"Custom Command Text", {TextArea(101)}};
}

}  // namespace thermui::templates
