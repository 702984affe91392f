#include "driver/ui/printer/language_choice.h"

#include <cstdlib>

#include "base/little_endian.h"
#include "base/safe_file.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/resources/texts/languages.h"

namespace thermui {
namespace {

constexpr size_t kFileSize = 4;  // the word 1, then the language's index

std::filesystem::path LanguageFile(const PrinterModel& model) {
  return DriverFolderOf(model.DataFilePath) / "EPLANG.DAT";
}

int LanguageOfUser() {
  constexpr std::string_view kByIndex[] = {"en", "sl", "hr", "de", "da", "fr", "es", "it", "fi",
                                           "nl", "pt", "cs", "pl", "hu", "ru", "el", "tr", "sv"};
  // The variables are read in the same order as by gettext. Our own programs set the first one to
  // the language of their windows.
  for (const char* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* const value = std::getenv(variable);
    if (!value || !*value) continue;
    const std::string_view locale = value;
    const auto found = std::ranges::find(kByIndex, locale.substr(0, locale.find_first_of("_.@:")));
    if (found == std::end(kByIndex)) break;
    return LanguageNumberOf(static_cast<int>(found - kByIndex) + 1);
  }
  return kEnglish;
}

}  // namespace

int ReadUiLanguage(const PrinterModel& model) {
  const std::string file = ReadDriverFile(LanguageFile(model).native()).value_or("");
  const int index = file.size() >= kFileSize ? base::LoadLe<int16_t>(&file[2]) : 0;
  return index > 0 ? LanguageNumberOf(index) : LanguageOfUser();
}

int ChooseUiLanguage(const PrinterModel& model, const DriverDevMode& devMode) {
  constexpr int kFirstVersionWithLanguage = 7;
  const DriverPrivatePart& own = devMode.Private;
  if (own.CreatorVersion % 100 >= kFirstVersionWithLanguage && own.LanguageIndex > 0)
    return LanguageNumberOf(own.LanguageIndex);
  return ReadUiLanguage(model);
}

uint32_t WriteLanguageFile(const PrinterModel& model, int number) {
  std::string file(kFileSize, '\0');
  base::StoreLe<uint16_t>(&file[0], 1);
  base::StoreLe<uint16_t>(&file[2], static_cast<uint16_t>(LanguageIndexOf(number)));
  try {
    base::WriteFileSafely(LanguageFile(model), file);
    return platform::ERROR_SUCCESS;
  } catch (const std::system_error& failure) {
    return platform::ErrorOf(failure);
  }
}

}  // namespace thermui
