#include "driver/ui/frame/file_errors.h"

#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "platform/types.h"

namespace thermui {
namespace {

std::u16string FileErrorText(uint32_t error, std::string_view task) {
  if (error == platform::ERROR_ACCESS_DENIED)
    return FillIn(Translate("Access denied !!\nYou need administrative privileges (Run as "
                            "administrator...) for %s.\n "),
                  {Translate(task)});
  if (error == platform::ERROR_FILE_NOT_FOUND) return Translate("File not found !!\n");
  return FillIn(Translate("Error: %ld !!"), {Decimal(error)}) + u'\n' +
         Translate(platform::ErrorText(error));
}

}  // namespace

void ShowFileError(Window& window, uint32_t result, std::string_view task) {
  if (result == platform::ERROR_SUCCESS) return;
  window.ShowMessage(FileErrorText(result, task), Translate("Warning"), MessageIcon::Warning);
}

}  // namespace thermui
