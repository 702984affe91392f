#include "driver/ui/printer_pages/language_page.h"

#include <utility>

#include "driver/resources/texts/languages.h"
#include "driver/ui/printer/language_choice.h"

namespace thermui {
namespace {

constexpr int kLanguageList = 100;
constexpr int kLanguageNames = 400;

}  // namespace

void LanguagePage::Init() {
  Controls().ClearItems(kLanguageList);
  for (const Language& language : kLanguages)
    Controls().AddItem(kLanguageList, LoadResString(kLanguageNames + language.Number),
                       language.Number);
  SelectItemData(Controls(), kLanguageList, FindLanguage(UiLanguage::Current()).Number);
}

void LanguagePage::Apply() {
  const int chosen = SelectedItemData(Controls(), kLanguageList, FWritten);
  if (std::exchange(FWritten, chosen) == chosen) return;
  const uint32_t result = WriteLanguageFile(Model(), chosen);
  if (result != platform::ERROR_ACCESS_DENIED) {
    CheckStored(result);
    return;
  }
  Controls().ShowMessage(Translate("Access denied !!\nYou need administrative privileges (Run as "
                                   "administrator...) for setting language.\n"),
                         LoadResString(254), MessageIcon::Warning);
}

}  // namespace thermui
