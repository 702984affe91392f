#include "driver/ui/job_pages/international_page.h"

#include <algorithm>

#include "base/fixed_text.h"

namespace thermui {
namespace {

constexpr int kAdditional = 101, kDefault = 102;
constexpr int32_t kOnlyDefault = 1;

}  // namespace

void InternationalPage::Init() {
  Window& window = Controls();
  window.ClearItems(kDefault);
  window.ClearItems(kAdditional);
  window.Enable(kAdditional, Capability("CPSupport"_param) != kOnlyDefault);
  for (int page = 0; page < std::ssize(Model().CodePages); ++page) {
    const CodePageEntry& entry = Model().CodePages[page];
    if (base::TextOf(entry.Text).empty()) continue;  // the printer has no command for it
    const std::u16string name = TranslateModelText(base::TextOf(entry.Name));
    window.AddItem(kDefault, name, page);
    window.SelectItem(kAdditional, window.AddItem(kAdditional, name, page),
                      Param("CPSel0"_param + page) != 0);
  }
  SelectItemData(window, kDefault, Param("CPDefault"_param));
}

void InternationalPage::Apply() {
  const Window& window = Controls();
  SetParam("CPDefault"_param, window.ItemData(kDefault, std::max(window.Selection(kDefault), 0)));
  for (int item = 0; item < window.ItemCount(kAdditional); ++item)
    SetParam("CPSel0"_param + window.ItemData(kAdditional, item),
             window.IsItemSelected(kAdditional, item));
}

}  // namespace thermui
