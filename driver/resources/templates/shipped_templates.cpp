#include "driver/resources/templates/shipped_templates.h"

namespace thermui::templates {

TemplateTable& Templates() {
  static TemplateTable table = [] {
    TemplateTable shipped;
    AddJobPages(shipped);
    AddPrinterPages(shipped);
    AddStockWindows(shipped);
    AddFontWindows(shipped);
    AddSetupWindows(shipped);
    AddMemoryWindows(shipped);
    return shipped;
  }();
  return table;
}

Controls ListPage(const char* listCaption, const char* itemCaption, const char* description) {
  return {
      Group(
          listCaption,
          {Row({List(105), Column({Button(101, "&New...", kWide), Button(104, "&Change...", kWide),
                                   Button(103, "&Delete", kWide), Stretch()})})}),
      Group(itemCaption, {Note(111)}),
      Group("Description", {Note(112, description)}),
  };
}

}  // namespace thermui::templates
