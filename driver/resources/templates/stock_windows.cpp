// The Stocks page and the dialog that defines a stock.
#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {
namespace {

Template DefineStock() {
  return {
      "Define Stock",
      {Group("Name", {Edit(1101, kWide)}),
       Group("Options", {Row({Label(1104, "&Darkness"), DropDown(104)}),
                         Row({Label(1106, "&Speed"), DropDown(103), Label(115)})}),
       Group("Dimensions", {Row({Label("Label Width"), Edit(108), Label(1113)}),
                            Row({Label("Label Height"), Edit(109), Label(1116)})}),
       Group("Unprintable Area", {Row({Label("Left:"), Edit(142), Label("Right:"), Edit(145)}),
                                  Row({Label("Top:"), Edit(143), Label("Bottom:"), Edit(144)})})}};
}

Template DefineStockWithMedia() {
  Template dialog = DefineStock();
  dialog.Content.push_back(
      Group("Paper Type", {Row({Radio(153, "Die-cut"), Radio(130, "Blow-hole"),
                                Radio(107, "Black line"), Radio(152, "Continuous")})}));
  dialog.Content.push_back(Group(
      "Media Settings", {Row({Label(154, "Gap Length:"), Edit(106), Label(118)}),
                         Row({Label(151, "Black line/blow-hole length:"), Edit(150), Label(141)}),
                         Row({Label(155, "Registration offset:"), Edit(131), Label(127)})}));
  return dialog;
}

}  // namespace

void AddStockWindows(TemplateTable& table) {
  table[114] = {"Stocks",
                ListPage("Defined stocks", "Stock description",
                         "Define your own label stock here and save it for future use. "
                         "Each stock stores label dimensions and some printer settings.")};
  table[115] = DefineStock();
  table[116] = DefineStockWithMedia();
}

}  // namespace thermui::templates
