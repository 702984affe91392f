#include "driver/modeldb/storage/companion_files.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/ini_reader.h"

namespace thermdrv {
namespace {

struct Entry {
  const char* Section;
  const char* Key;
};

std::string OrSecondFile(std::string path, std::initializer_list<Entry> entries) {
  for (const Entry& entry : entries)
    if (!ReadIniString(entry.Section, entry.Key, path).empty()) return path;
  if (!path.empty()) path.back() = '0';
  return path;
}

}  // namespace

std::string MakeCompanionPath(std::string_view dataFile, std::string_view extension) {
  constexpr int kOneNameForAll = 2;
  if (GetInstallNumber(103) == kOneNameForAll) {
    const std::string_view folder = FolderPart(dataFile);
    if (folder.empty()) return {};
    return std::string(folder).append(GetInstallDefine(108)).append(extension);
  }
  const size_t dot = dataFile.rfind('.');
  if (dot == std::string_view::npos) return {};
  return std::string(dataFile.substr(0, dot)).append(extension);
}

std::string MakePaperFilePath(std::string_view dataFile) {
  return OrSecondFile(MakeCompanionPath(dataFile, ".PPR"),
                      {{"PAPER0", "ID"}, {"PaperKinds", "KIND0"}, {"NULL", "ID"}});
}

std::string MakeBarFontFilePath(std::string_view dataFile) {
  return OrSecondFile(MakeCompanionPath(dataFile, ".BAR"), {{"BARFONT0", "ID"}, {"NULL", "ID"}});
}

}  // namespace thermdrv
