// Lists and creates the pages of the document sheet and of the printer's sheet.
#pragma once

#include <vector>

#include "driver/ui/frame/page.h"

namespace thermui {

// Returns the template numbers of the sheet's pages, in the order of the pages.
std::vector<int> SheetPages(const PageData& data);

// Creates a page of either sheet. Returns null for an unknown template.
std::unique_ptr<Page> MakePage(PageData& data, int templateNumber);

}  // namespace thermui
