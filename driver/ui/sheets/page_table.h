// Which pages the two sheets have.
#pragma once

#include <vector>

#include "driver/ui/frame/page.h"

namespace thermui {

// The templates of the sheet's pages, in their order.
std::vector<int> SheetPages(const PageData& data);

// Any page of either sheet; null for another template.
std::unique_ptr<Page> MakePage(PageData& data, int templateNumber);

}  // namespace thermui
