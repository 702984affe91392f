#include "driver/ui/memory_cards/card_files.h"

#include "base/text.h"
#include "driver/modeldb/loading/card_images.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"
#include "platform/files.h"
#include "platform/profile.h"

namespace thermui {
namespace {

namespace fs = std::filesystem;

fs::path Native(std::string_view path) {
  return platform::NativePath(base::ToUtf16(path));
}

std::vector<std::string> NamesIn(const fs::path& folder) {
  std::vector<std::string> names;
  std::error_code error;
  for (const fs::directory_entry& file : fs::directory_iterator(folder, error))
    if (CompareNoCase(file.path().extension().native(), ".MMF") == 0 && file.is_regular_file(error))
      names.push_back(file.path().stem());
  std::ranges::sort(names);
  return names;
}

std::optional<fs::file_time_type> WriteTime(std::string_view path) {
  std::error_code error;
  const auto time = fs::last_write_time(Native(path), error);
  return path.empty() || error ? std::nullopt : std::optional(time);
}

}  // namespace

std::vector<std::string> ListCardNames(const PageData& data) {
  const std::vector<std::string> folders[] = {NamesIn(DriverFolderOf(data.Model->DataFilePath)),
                                              NamesIn(GetFontDownloaderFolder())};
  std::vector<std::string> names;
  for (const int folder : {0, 1})
    for (const std::string& name : folders[folder]) {
      const bool isInBoth = std::ranges::any_of(folders[1 - folder], [&](const std::string& other) {
        return CompareNoCase(name, other) == 0;
      });
      names.push_back(isInBoth ? name + (folder == 0 ? "(0)" : "(1)") : name);
    }
  return names;
}

std::string ResolveCardImage(const PageData& data, std::string_view listed) {
  std::string name(NamePart(listed));  // the name may come from a foreign DEVMODE
  const std::string folder = GetFontDownloaderFolder();
  const std::optional<std::string> path = MakeMemoryCardPath(folder, name);
  return Native(path && !folder.empty() ? *path
                                        : MakeMmfPathBeside(data.Model->DataFilePath, name));
}

std::string ReadCardValue(std::string_view image, std::string_view key) {
  FreeIniCache();  // other programs write images too, so the cache may be outdated
  return ReadIniString("CARD", key, image);
}

uint32_t CardKilobytes(std::string_view image) {
  return static_cast<uint32_t>(ParseDecimal(ReadCardValue(image, "CARDSIZE"))) / 1024;
}

CardStatus GetCardStatus(const PageData& data, std::string_view name) {
  if (name.empty() || name.front() == ' ') return CardStatus::NoCard;
  const std::string image = ResolveCardImage(data, name);
  const auto installed = WriteTime(image);
  if (!installed) return CardStatus::Missing;
  const auto source = WriteTime(ReadCardValue(image, "ORGNAME"));
  if (!source) return CardStatus::SourceMissing;
  return *installed < *source ? CardStatus::SourceNewer : CardStatus::Ok;
}

std::string CardNameOf(std::string_view source) {
  const std::string_view file = NamePart(source);
  return std::string(file.substr(0, file.rfind('.')));
}

uint32_t InstallCardImage(const PageData& data, const std::string& source) {
  const fs::path target = Native(MakeMmfPathBeside(data.Model->DataFilePath, CardNameOf(source)));
  std::error_code error;
  if (fs::equivalent(Native(source), target, error)) return platform::ERROR_SUCCESS;
  if (!DriverFileExists(source)) return platform::ERROR_FILE_NOT_FOUND;
  // Also returned for a file that is far too large.
  if (!ReadDriverFile(source)) return platform::ERROR_READ_FAULT;
  try {
    platform::ProfileFile image(Native(source));
    image.Set("CARD", "ORGNAME", source);
    image.Save(target);
  } catch (const std::system_error& failure) {
    return platform::ErrorOf(failure);
  }
  FreeIniCache();
  return platform::ERROR_SUCCESS;
}

uint32_t DeleteCardImage(const PageData& data, std::string_view name) {
  std::error_code error;
  const bool isRemoved = fs::remove(ResolveCardImage(data, name), error);
  FreeIniCache();
  if (error) return platform::ErrorFromErrno(error.value());
  return isRemoved ? platform::ERROR_SUCCESS : platform::ERROR_FILE_NOT_FOUND;
}

}  // namespace thermui
