#include "driver/ui/memory_cards/font_downloader.h"

#include "base/text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/outside_programs/outside_program.h"
#include "platform/files.h"

namespace thermui {
namespace {

// Values of the build setting for the brand.
enum Brand { kZebra = 323, kBixolon = 326 };

int32_t DriverBrand() {
  return GetInstallNumber(107);
}

std::string BrandSetting(const PageData& data, std::string_view key) {
  if (DriverBrand() != kZebra && DriverBrand() != kBixolon) return {};
  const std::string file = std::string(FolderPart(data.Model->DataFilePath)) +
                           (DriverBrand() == kZebra ? "Zebra.ini" : "Bixolon.ini");
  return ReadIniString("FONTDOWNLOADER", key, file, 101);
}

std::filesystem::path HandBackFile(const PageData& data) {
  const auto dataFile = platform::NativePath(base::ToUtf16(data.Model->DataFilePath));
  return std::filesystem::path(dataFile).replace_extension("ini");
}

}  // namespace

bool HasFontDownloader(const PageData& data) {
  const auto takesCards = [](const MemoryCardSlot& slot) { return (slot.Flags & kCardSlot) != 0; };
  return std::ranges::any_of(data.Model->MemoryCards, takesCards) &&
         !(BrandSetting(data, "FontDownloaderPath") + BrandSetting(data, "FontDownloaderFile"))
              .empty();
}

std::optional<std::shared_future<void>> StartFontDownloader(const PageData& data) {
  const std::string printer = base::ToUtf8(data.PrinterName);
  // The 0 means that the program sends no message to a window when it ends. Instead, the driver
  // waits for its end.
  std::vector<std::string> arguments{printer, "0", HandBackFile(data)};
  if (DriverBrand() == kZebra) arguments = {"/PrinterName=" + printer};
  const std::u16string folder = base::ToUtf16(BrandSetting(data, "FontDownloaderPath"));
  return StartProgram(
      folder.empty() ? DriverFolderOf(data.Model->DataFilePath) : platform::NativePath(folder),
      BrandSetting(data, "FontDownloaderFile"), std::move(arguments));
}

std::array<std::string, 4> TakeAssignedCards(const PageData& data) {
  const std::filesystem::path file = HandBackFile(data);
  std::array<std::string, 4> cards;
  FreeIniCache();
  for (int n = 0; std::string & card : cards)
    card = NamePart(ReadIniString("Memory Card", AppendNumber("Filename", n++), file.native()));
  std::error_code ignored;
  std::filesystem::remove(file, ignored);
  FreeIniCache();
  return cards;
}

}  // namespace thermui
