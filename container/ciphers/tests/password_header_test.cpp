#include "container/ciphers/password_header.h"

#include <gtest/gtest.h>

#include "container/ciphers/cipher_exception.h"

namespace orv {
namespace {

bool AllZero(std::span<const uint8_t> bytes) {
  return std::all_of(bytes.begin(), bytes.end(), [](uint8_t byte) { return byte == 0; });
}

TEST(PasswordHeader, GivesItsDataKeyToTheRightPasswordOnly) {
  TPasswordHeader header;
  CreatePasswordHeader(header, "secret", "Who?", "");
  EXPECT_TRUE(AllZero(header.Pass) && AllZero(header.Question) && header.PassCRC == 0);

  std::vector<uint8_t> key, other;
  ASSERT_TRUE(CheckPassword(header, "secret", key));
  EXPECT_EQ(key.size(), 33u);
  EXPECT_EQ(key.back(), 0);
  // One wrong password in 65,536 passes, so one of several is sure to be refused.
  const bool refused =
      !CheckPassword(header, "Secret", other) || !CheckPassword(header, "sec", other);
  EXPECT_TRUE(refused);
  EXPECT_NE(key, other);

  CreatePasswordHeader(header, "secret", "", "");
  ASSERT_TRUE(CheckPassword(header, "secret", other));
  EXPECT_NE(key, other) << "every header has a key of its own";
  EXPECT_FALSE(CheckPassword(header, "", other));
}

TEST(PasswordHeader, NewPasswordAroundTheSameDataKey) {
  TPasswordHeader header;
  std::vector<uint8_t> key, kept;
  CreatePasswordHeader(header, "old", "", "");
  ASSERT_TRUE(CheckPassword(header, "old", key));
  CreatePasswordHeader(header, "new", "", "", key);
  ASSERT_TRUE(CheckPassword(header, "new", kept));
  EXPECT_EQ(key, kept);
}

TEST(PasswordHeader, AnswerGivesThePasswordBack) {
  const std::string password(kMostPasswordLength, 'p');
  const std::string question(kMostQuestionLength, 'q');
  TPasswordHeader header;
  CreatePasswordHeader(header, password, question, "blue");
  EXPECT_EQ(DecryptQuestion(header), question);
  std::string found;
  EXPECT_TRUE(CheckAnswer(header, "blue", found));
  EXPECT_EQ(found, password);

  CreatePasswordHeader(header, "short", "Colour?", "blue");
  EXPECT_TRUE(CheckAnswer(header, "blue", found));
  EXPECT_EQ(found, "short");
  EXPECT_EQ(DecryptQuestion(header), std::string("Colour?") + std::string(93, '\0'));
}

TEST(PasswordHeader, RefusesWhatItCannotHoldAndStaysAsItWas) {
  TPasswordHeader header;
  header.KeyCRC = 7;
  const auto message = [&](std::string_view password, std::string_view question) -> std::string {
    try {
      CreatePasswordHeader(header, password, question, "answer");
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(message(std::string(33, 'p'), "?"), "Password length should be shorter then 32");
  EXPECT_EQ(message("p", std::string(101, 'q')), "Question length should be shorter then 100");
  EXPECT_THROW(CreatePasswordHeader(header, "", "", ""), ECipherException);
  EXPECT_EQ(header.KeyCRC, 7u);
}

}  // namespace
}  // namespace orv
