// The header that protects a container or an entry. It contains a random data key, which is
// enciphered with the password, and optionally a control question with whose answer the password
// can be recovered.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace orv {

// The header as it is stored in the first page of a container and in each directory entry.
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

// Creates a header with a new data key. Texts are processed as bytes without any conversion. A
// question without an answer and an answer without a question are ignored. Throws
// std::runtime_error if a text is too long, and ECipherException if the password is empty. `header`
// remains unchanged in these cases.
void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer);

// Creates a header for an existing data key, as returned by CheckPassword. So the pages with this
// key need not be rewritten.
void CreatePasswordHeader(TPasswordHeader& header, std::string_view password,
                          std::string_view question, std::string_view answer,
                          std::span<const uint8_t> dataKey);

// Calculates the data key of 33 bytes, with which the pages are enciphered. Returns false if the
// password is wrong; the key is wrong, too, in that case. One in 65,536 wrong passwords is not
// recognised. An empty password does not change `key`.
bool CheckPassword(const TPasswordHeader& header, std::string_view password,
                   std::vector<uint8_t>& key);

// Recovers the password from the answer. If the answer is wrong, so is the password. An empty
// answer does not change `password`.
bool CheckAnswer(const TPasswordHeader& header, std::string_view answer, std::string& password);

// The control question, filled up with zeros to 100 bytes. Noise when the header has no control
// question.
std::string DecryptQuestion(const TPasswordHeader& header);

// Returns the control question without the padding, or an empty text if there is none.
std::string QuestionOf(const TPasswordHeader& header);

// Fills the buffer with random bytes that are secure enough for keys. Throws std::system_error if
// the system cannot provide any.
void GenerateRandomBuffer(std::span<uint8_t> buffer);

}  // namespace orv
