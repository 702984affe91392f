// The Printer Memory page and the windows for the images of memory cards.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

Control Slot(int slot) {
  return Group(
      260 + slot, "",
      {Row({DropDown(210 + slot), Label(250 + slot, "Size"), Edit(240 + slot), Label(280 + slot)}),
       Column({Row({Label(230 + slot, "Connected File"), DropDown(220 + slot),
                    Button(270 + slot, "...")})}),
       Note(290 + slot)});
}

Template PrinterMemory() {
  return {
      "Printer Memory",
      {Slot(0), Slot(1), Slot(2), Slot(3), Check(201, "Use printer default for production memory"),
       Column({Row({Button(200, "Memory Cards..."), Button(202, "Font Downloader", kHidden)})})}};
}

Template Organizer() {
  return {"Memory Cards Organizer",
          {Group("Memory Cards",
                 {Row({List(105, kSorted),
                       Column({Button(107, "&Install...", kWide), Button(111, "&Update", kWide),
                               Button(108, "U&ninstall", kWide), Button(112, "D&etails...", kWide),
                               Stretch()})})}),
           Group("Card", {Row({Label("Status:"), Note(104)}), Row({Label("Source:"), Note(110)})})},
          Buttons::Close};
}

Template Details() {
  constexpr unsigned kShown = kWide | kReadOnly;
  return {
      "Memory Card Details",
      {Group("Card",
             {Row({Label("File:"), Edit(104, kShown)}), Row({Label("Source:"), Edit(111, kShown)}),
              Row({Label("Size:"), Label(112)}), Row({Label("Description:"), Edit(113, kShown)})}),
       SideBySide({Group("Fonts", {List(101), Row({Label("Downloaded:"), Label(107)}),
                                   Row({Label("&Sample text:"), Edit(105, kWide)}), Note(103)}),
                   Group("Graphics", {List(102), Row({Label("Downloaded:"), Label(108)}),
                                      Row({Label("File:"), Edit(106, kShown)}),
                                      Row({Label("Width:"), Label(110)}),
                                      Row({Label("Height:"), Label(109)})})})},
      Buttons::Close};
}

}  // namespace

void AddMemoryWindows(TemplateTable& table) {
  table[107] = PrinterMemory();
  table[111] = Organizer();
  table[112] = Details();
}

}  // namespace thermui::templates
