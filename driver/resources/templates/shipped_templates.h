// Each file of templates enters its own into the table.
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

// A list with New, Change and Delete, as stocks and fonts have it.
Controls ListPage(const char* listCaption, const char* itemCaption, const char* description);

}  // namespace thermui::templates
