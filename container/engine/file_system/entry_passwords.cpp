// Passwords and control questions of the container and its entries.
#include "container/engine/file_system/single_file_system.h"

namespace orv {
namespace {

TSFSOnPasswordEvent& DefaultPasswordHandler() {
  static TSFSOnPasswordEvent handler;
  return handler;
}

bool Accepts(const TDirectoryElement& item, const std::string& password) {
  std::vector<uint8_t> key;
  return item.EncMethod == 0 || CheckPassword(item.PasswordHeader, password, key);
}

}  // namespace

void SetDefaultPasswordHandler(TSFSOnPasswordEvent handler) {
  DefaultPasswordHandler() = std::move(handler);
}

// Asks for a password until one is right or the handler gives up. The container does not remember
// it.
bool TSingleFileSystem::AcceptPassword(const std::string& fileName, const TDirectoryElement& item,
                                       std::string& password) {
  const TSFSOnPasswordEvent& ask = OnPassword ? OnPassword : DefaultPasswordHandler();
  while (!Accepts(item, password)) {
    bool skipFile = true;
    if (ask) ask(fileName, password, skipFile);
    if (skipFile) return Accepts(item, password);
  }
  return true;
}

std::optional<ContainerCipher> TSingleFileSystem::SetPassword(TDirectoryElement& item,
                                                              const std::string& password,
                                                              const std::string& question,
                                                              const std::string& answer) {
  item.PasswordHeader = {};
  item.EncMethod = password.empty() ? 0 : 1;
  if (password.empty()) return std::nullopt;
  CreatePasswordHeader(item.PasswordHeader, password, question, answer);
  std::vector<uint8_t> key;
  CheckPassword(item.PasswordHeader, password, key);
  return ContainerCipher(key);
}

bool TSingleFileSystem::Encrypted() const {
  return FPages->Header.EncMethod != 0;
}

std::string TSingleFileSystem::ControlQuestion() const {
  const TPasswordHeader& header = FPages->Header.PasswordHeader;
  if (Encrypted()) return QuestionOf(header);
  const std::string text(header.Question.begin(), header.Question.end());
  return text.substr(0, text.find('\0'));
}

bool TSingleFileSystem::IsFileEncrypted(const std::string& fileName) const {
  const TDirectoryElement* const item = FindItem(fileName);
  return item && item->EncMethod != 0;
}

bool TSingleFileSystem::IsPasswordValid(const std::string& fileName,
                                        const std::string& password) const {
  const TDirectoryElement* const item = FindItem(fileName);
  return item && Accepts(*item, password);
}

std::string TSingleFileSystem::GetControlQuestion(const std::string& fileName) const {
  const TDirectoryElement* const item = FindItem(fileName);
  return item && item->EncMethod != 0 ? QuestionOf(item->PasswordHeader) : std::string();
}

bool TSingleFileSystem::RestorePasswordByControlAnswer(const std::string& fileName,
                                                       const std::string& answer,
                                                       std::string& password) const {
  const TDirectoryElement* const item = FindItem(fileName);
  if (!item) return false;
  return item->EncMethod == 0 || CheckAnswer(item->PasswordHeader, answer, password);
}

bool TSingleFileSystem::GetPasswordHeader(const std::string& fileName,
                                          TPasswordHeader& header) const {
  const TDirectoryElement* const item = FindItem(fileName);
  if (item) header = item->PasswordHeader;
  return item != nullptr;
}

bool TSingleFileSystem::SetPasswordHeader(const std::string& fileName,
                                          const TPasswordHeader& header) {
  const int32_t itemNo = FDirectory->FindByName(fileName);
  if (itemNo < 0 || FReadOnly) return false;
  TDirectoryElement item = FDirectory->ReadItem(itemNo);
  item.PasswordHeader = header;
  FDirectory->WriteItem(itemNo, item);
  return true;
}

}  // namespace orv
