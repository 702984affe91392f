#include <filesystem>

#include "base/fixed_text.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/loading/card_images.h"
#include "driver/modeldb/text/driver_file.h"
#include "platform/files.h"

namespace thermdrv {

std::string GetFontDownloaderFolder() {
  const std::filesystem::path folder =
      platform::GetKnownFolder(platform::KnownFolder::CommonAppData) / "Font Downloader";
  std::error_code error;
  return std::filesystem::is_directory(folder, error) ? folder.string() : std::string();
}

std::optional<std::string> MakeMemoryCardPath(std::string_view folder, std::string& name) {
  const bool elsewhere = name.ends_with("(0)");
  const bool there = name.ends_with("(1)");
  if (elsewhere || there) name.resize(name.size() - 3);
  if (elsewhere) return std::nullopt;
  std::string path = std::string(folder) + "\\" + name + ".MMF";
  if (!there && !DriverFileExists(path)) return std::nullopt;
  return path;
}

std::string MakeMmfPathBeside(std::string_view dataFile, std::string_view name) {
  const std::string_view folder = FolderPart(dataFile);
  return folder.empty() ? std::string() : std::string(folder).append(name).append(".MMF");
}

std::string GetSlotImagePath(const DriverDevMode& devMode, int slot, std::string_view dataFile) {
  if (slot < 0 || slot >= static_cast<int>(std::size(devMode.Private.CardImages))) return {};
  // The name comes from whoever made the DEVMODE and must not lead into other folders.
  std::string name(NamePart(base::TextOf(devMode.Private.CardImages[slot])));
  if (name.empty()) return {};
  const std::string folder = GetFontDownloaderFolder();
  const auto path = MakeMemoryCardPath(folder, name);  // the name loses its mark in any case
  return path && !folder.empty() ? *path : MakeMmfPathBeside(dataFile, name);
}

}  // namespace thermdrv
