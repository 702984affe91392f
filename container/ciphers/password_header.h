// The header that guards a container or an entry: its random data key, enciphered under the
// password, and a control question whose answer gives the password back.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace orv {

// As stored in the container's header page and in every directory entry.
struct TPasswordHeader {
  std::array<uint8_t, 32> Key{};
  std::array<uint8_t, 32> Pass{};
  uint32_t KeyCRC = 0;
  uint32_t PassCRC = 0;  // 0 without a control question
  std::array<uint8_t, 100> Question{};
};
static_assert(sizeof(TPasswordHeader) == 172);

inline constexpr size_t kMostPasswordLength = 32;
inline constexpr size_t kMostQuestionLength = 100;

// Texts are taken as the bytes they are. A question without an answer, and an answer without a
// question, are dropped. Throws std::runtime_error for a text that is too long, ECipherException
// for an empty password; `header` is unchanged then.
void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer);

// Creates the header around an existing data key, so that pages under that key need not be
// rewritten. Takes the key as CheckPassword gives it.
void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer,
                          std::span<const uint8_t> dataKey);

// Gives the data key that pages are enciphered with, 33 bytes, even for a wrong password: it is
// wrong then. An empty password leaves `key` alone. One wrong password in 65,536 goes unnoticed.
bool CheckPassword(const TPasswordHeader& header, std::string_view password,
                   std::vector<uint8_t>& key);

// Gives the password that the answer deciphers, a wrong one for a wrong answer. An empty answer
// leaves `password` alone.
bool CheckAnswer(const TPasswordHeader& header, std::string_view answer, std::string& password);

// The control question, filled up with zeros to 100 bytes. Noise when the header has no control
// question.
std::string DecryptQuestion(const TPasswordHeader& header);

// The control question without the zeros; empty when there is none.
std::string QuestionOf(const TPasswordHeader& header);

// Fills the buffer with random bytes that are safe for keys. Throws std::system_error when the
// system has none.
void GenerateRandomBuffer(std::span<uint8_t> buffer);

}  // namespace orv
