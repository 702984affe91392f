#include "driver/ui/printer_pages/language_page.h"

#include <utility>

#include "driver/resources/texts/languages.h"
#include "driver/ui/frame/file_errors.h"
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
  ShowFileError(Controls(), WriteLanguageFile(Model(), chosen), "setting language");
}

}  // namespace thermui
