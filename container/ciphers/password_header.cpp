#include "container/ciphers/password_header.h"

#include <sys/random.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <stdexcept>
#include <system_error>

#include "base/scope_guard.h"
#include "container/ciphers/check_values.h"
#include "container/ciphers/container_cipher.h"
#include "container/ciphers/support/byte_utilities.h"

namespace orv {
namespace {

constexpr size_t kDataKeyLength = 32;
constexpr uint8_t kCrc16 = 1;

// Part of the file format: the control question of every header is encrypted with this text.
constexpr std::string_view kQuestionKey = "kRW;P,>&%T!*807mv";

ContainerCipher CipherOf(std::string_view text) {
  return ContainerCipher(AsBytes(text));
}

void CheckLength(std::string_view what, std::string_view text, size_t most) {
  if (text.size() > most)
    throw std::runtime_error(std::string(what) + " length should be shorter then " +
                             std::to_string(most));
}

}  // namespace

void GenerateRandomBuffer(std::span<uint8_t> buffer) {
  while (!buffer.empty()) {
    const ssize_t count = getrandom(buffer.data(), buffer.size(), 0);
    if (count >= 0)
      buffer = buffer.subspan(static_cast<size_t>(count));
    else if (errno != EINTR)
      throw std::system_error(errno, std::generic_category(), "getrandom");
  }
}

void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer) {
  std::array<uint8_t, kDataKeyLength> dataKey;
  const base::ScopeGuard wipe([&] { explicit_bzero(dataKey.data(), dataKey.size()); });
  GenerateRandomBuffer(dataKey);
  CreatePasswordHeader(header, password, question, answer, dataKey);
}

void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer,
                          std::span<const uint8_t> dataKey) {
  CheckLength("Password", password, kMostPasswordLength);
  CheckLength("Question", question, kMostQuestionLength);
  if (dataKey.size() < kDataKeyLength) throw std::invalid_argument("The data key is too short.");

  TPasswordHeader made;
  std::copy_n(dataKey.begin(), kDataKeyLength, made.Key.begin());
  made.KeyCRC = CountCRC(made.Key, kCrc16);
  CipherOf(password).Encode(made.Key);
  if (!question.empty() && !answer.empty()) {
    std::copy(question.begin(), question.end(), made.Question.begin());
    CipherOf(kQuestionKey).Encode(made.Question);
    std::copy(password.begin(), password.end(), made.Pass.begin());
    made.PassCRC = CountCRC(made.Pass, kCrc16);
    CipherOf(answer).Encode(made.Pass);
  }
  header = made;
}

bool CheckPassword(const TPasswordHeader& header, std::string_view password,
                   std::vector<uint8_t>& key) {
  if (password.empty()) return false;
  key.assign(header.Key.begin(), header.Key.end());
  CipherOf(password).Decode(key);
  const bool right = CheckCRC(key, kCrc16, header.KeyCRC);
  key.push_back(0);  // the page ciphers have always used 33 bytes
  return right;
}

bool CheckAnswer(const TPasswordHeader& header, std::string_view answer, std::string& password) {
  if (answer.empty()) return false;
  std::array<uint8_t, kMostPasswordLength> pass = header.Pass;
  CipherOf(answer).Decode(pass);
  password.assign(pass.begin(), std::find(pass.begin(), pass.end(), 0));
  return CheckCRC(pass, kCrc16, header.PassCRC);
}

std::string DecryptQuestion(const TPasswordHeader& header) {
  std::array<uint8_t, kMostQuestionLength> question = header.Question;
  CipherOf(kQuestionKey).Decode(question);
  return {question.begin(), question.end()};
}

std::string QuestionOf(const TPasswordHeader& header) {
  if (header.PassCRC == 0) return {};
  const std::string question = DecryptQuestion(header);
  return question.substr(0, question.find('\0'));
}

}  // namespace orv
