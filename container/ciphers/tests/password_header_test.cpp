#include "container/ciphers/password_header.h"

#include <gtest/gtest.h>

#include "container/ciphers/support/cipher_exception.h"
#include "container/ciphers/tests/hex.h"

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
  // One wrong password in 65,536 is accepted by chance, so the test tries two.
  const bool refused =
      !CheckPassword(header, "Secret", other) || !CheckPassword(header, "sec", other);
  EXPECT_TRUE(refused);
  EXPECT_NE(key, other);

  CreatePasswordHeader(header, "secret", "", "");
  ASSERT_TRUE(CheckPassword(header, "secret", other));
  EXPECT_NE(key, other) << "every header has a key of its own";
  EXPECT_FALSE(CheckPassword(header, "", other));
}

// This header was written by another program. Its data key is the bytes 0 to 31.
TEST(PasswordHeader, ReadsWhatStandsInStoredFiles) {
  const auto stored = FromHex(
      "71d63b02be36ed854adeaf6fd2619d955698083b38bdf1f8829332b89c18ed64655647b3894e95e0135551"
      "8babe625b20a42ef27ff1137dd8e77783194f75ea96ac30000cc230000e74bd70dbf763f202463ecf1a99c"
      "951050bd6fd9551b799cf87e89e44150abf92338d3a1ac50c93b53d7fb930e538c7e0a859fe591c05c1b33"
      "4e108e89d11e4b39c61a208d6a42ec38f69c018fd54ded48f45c4e30cf068e07991b1caf3f5125268caf38");
  TPasswordHeader header;
  ASSERT_EQ(stored.size(), sizeof header);
  std::copy(stored.begin(), stored.end(), reinterpret_cast<uint8_t*>(&header));
  std::vector<uint8_t> key;
  EXPECT_TRUE(CheckPassword(header, "secret", key));
  EXPECT_EQ(ToHex(key), "000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f00");
  std::string password;
  EXPECT_TRUE(CheckAnswer(header, "blue", password));
  EXPECT_EQ(password + DecryptQuestion(header).substr(0, 8), std::string("secretColour?\0", 14));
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
