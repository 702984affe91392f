#include "container/engine/file_system/container_files.h"

#include <filesystem>
#include <optional>

#include "container/engine/pages/page_file.h"

namespace orv {
namespace {

std::optional<TSingleFileHeader> HeaderOf(const std::string& fileName) {
  TSFSHugeFile file(fileName, true, false);
  TSingleFileHeader header;
  if (!file.Open(false, true) || !LoadContainerHeader(file, header)) return std::nullopt;
  return header;
}

}  // namespace

bool IsSFSFile(const std::string& fileName) {
  return TSFSHugeFile(fileName, true, false).Open(false);
}

bool IsPasswordValid(const std::string& fileName, const std::string& password) {
  const auto header = HeaderOf(fileName);
  std::vector<uint8_t> key;
  return header && (header->EncMethod == 0 || CheckPassword(header->PasswordHeader, password, key));
}

bool RestorePasswordByControlAnswer(const std::string& fileName, const std::string& answer,
                                    std::string& password) {
  const auto header = HeaderOf(fileName);
  return header &&
         (header->EncMethod == 0 || CheckAnswer(header->PasswordHeader, answer, password));
}

std::string GetControlQuestion(const std::string& fileName) {
  const auto header = HeaderOf(fileName);
  return header && header->EncMethod != 0 ? QuestionOf(header->PasswordHeader) : std::string();
}

bool IsSingleFileEncrypted(const std::string& fileName) {
  const auto header = HeaderOf(fileName);
  return header && header->EncMethod != 0;
}

bool RenameSFS(const std::string& fileName, const std::string& newName) {
  return TSFSHugeFile(fileName, false, true).RenameFile(newName);
}

bool CopySFS(const std::string& fileName, const std::string& newName) {
  return TSFSHugeFile(fileName, false, true).CopyFile(newName);
}

bool DeleteSFS(const std::string& fileName) {
  return TSFSHugeFile(fileName, false, true).DeleteFile();
}

std::string GetTemporaryDirectory() {
  return std::filesystem::temp_directory_path().string();
}

}  // namespace orv
