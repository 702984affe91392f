// Each source file with templates adds them to the table.
#pragma once

#include "driver/resources/templates/template.h"

namespace thermui::templates {

using TemplateTable = std::map<int, Template>;

void AddJobPages(TemplateTable& table);
void AddPrinterPages(TemplateTable& table);
void AddStockWindows(TemplateTable& table);
void AddFontWindows(TemplateTable& table);
void AddSetupWindows(TemplateTable& table);
void AddMemoryWindows(TemplateTable& table);

// The controls of a page with a list and the buttons New, Change and Delete, for stocks and fonts.
Controls ListPage(const char* listCaption, const char* itemCaption, const char* description);

}  // namespace thermui::templates
