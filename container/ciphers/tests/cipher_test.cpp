#include "container/ciphers/cipher.h"

#include <gtest/gtest.h>
#include <nettle/aes.h>
#include <nettle/cbc.h>
#include <nettle/cfb.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "container/ciphers/container_cipher.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/support/cipher_exception.h"
#include "container/ciphers/tests/hex.h"
#include "container/ciphers/text/string_format.h"

namespace orv {
namespace {

using Bytes = std::vector<uint8_t>;

constexpr TCipherMode kModes[] = {
    TCipherMode::cmCTS, TCipherMode::cmCBC,    TCipherMode::cmCFB,    TCipherMode::cmOFB,
    TCipherMode::cmECB, TCipherMode::cmCTSMAC, TCipherMode::cmCBCMAC, TCipherMode::cmCFBMAC};

int32_t ErrorCodeOf(const std::function<void()>& action) {
  try {
    action();
  } catch (const ECipherException& error) {
    return error.ErrorCode;
  }
  return 0;
}

TEST(Cipher, EveryClassPassesItsSelfTestAndDecodesInEveryMode) {
  const Bytes plain(120, 'x');  // a multiple of 8 and 24 bytes, but not of 16
  for (const auto& entry : CipherList()) {
    EXPECT_TRUE(entry.Reference->SelfTest()) << entry.Name;
    TCipher cipher(*entry.Reference, AsBytes("secret"));
    for (const TCipherMode mode : kModes) {
      Bytes data = plain;
      if (mode == TCipherMode::cmECB) data.resize(96);
      const Bytes source = data;
      cipher.SetMode(mode);
      cipher.Done();
      // The second call continues where the first one ended.
      const auto head = std::span(data).first(48), tail = std::span(data).subspan(48);
      cipher.EncodeBuffer(head);
      cipher.EncodeBuffer(tail);
      EXPECT_EQ(data == source, mode >= TCipherMode::cmCTSMAC);
      cipher.Done();
      cipher.DecodeBuffer(head);
      cipher.DecodeBuffer(tail);
      EXPECT_EQ(data, source) << entry.Name << static_cast<int>(mode);
    }
  }
}

// Compares the standard modes with Nettle. The mode that only this system has is calculated by
// hand.
TEST(Cipher, ModesAgreeWithNettle) {
  const Bytes key = FromHex("00112233445566778899aabbccddeeff");
  aes128_ctx aes;
  aes128_set_encrypt_key(&aes, key.data());
  nettle_cipher_func* const encrypt = reinterpret_cast<nettle_cipher_func*>(&aes128_encrypt);
  Bytes vector(16, 0xFF);
  aes128_encrypt(&aes, 16, vector.data(), vector.data());
  Bytes plain(100);
  for (size_t i = 0; i < plain.size(); ++i) plain[i] = static_cast<uint8_t>(i * 7);

  const auto ours = [&](TCipherMode mode, size_t size) {
    TCipher cipher(TCipher_Rijndael);
    cipher.Init(key);
    cipher.SetMode(mode);
    Bytes data(plain.begin(), plain.begin() + size);
    cipher.EncodeBuffer(data);
    return ToHex(data);
  };

  Bytes expected(96), feedback = vector;
  cbc_encrypt(&aes, encrypt, 16, feedback.data(), 96, expected.data(), plain.data());
  EXPECT_EQ(ours(TCipherMode::cmCBC, 96), ToHex(expected));

  expected.resize(100);
  feedback = vector;
  cfb8_encrypt(&aes, encrypt, 16, feedback.data(), 100, expected.data(), plain.data());
  EXPECT_EQ(ours(TCipherMode::cmCFB, 100), ToHex(expected));

  expected = plain;
  feedback = vector;
  for (size_t at = 0; at < 96; at += 16) {
    XorInto(&expected[at], feedback.data(), 16);
    aes128_encrypt(&aes, 16, &expected[at], &expected[at]);
    XorInto(feedback.data(), &expected[at], 16);
  }
  aes128_encrypt(&aes, 16, feedback.data(), feedback.data());
  XorInto(&expected[96], feedback.data(), 4);
  EXPECT_EQ(ours(TCipherMode::cmCTS, 100), ToHex(expected));
}

// Stored documents were encrypted with a new cipher object for every page.
TEST(Cipher, AFreshObjectDoesWhatTheContainerCipherDoes) {
  Bytes data(100, 'x'), expected = data;
  TCipher(TCipher_Rijndael, AsBytes("secret")).EncodeBuffer(data);
  ContainerCipher(AsBytes("secret")).Encode(expected);
  EXPECT_EQ(data, expected);
}

TEST(Cipher, AuthenticatesWhatItHasCoded) {
  const auto mac = [](std::string_view text, TCipherMode mode) {
    TCipher cipher(TCipher_Twofish, AsBytes("secret"));
    cipher.SetMode(mode);
    const std::string coded = cipher.EncodeString(text);
    EXPECT_EQ(coded.empty(), mode >= TCipherMode::cmCTSMAC);
    return cipher.CalcMAC(kFormatHex);
  };
  for (const TCipherMode mode : kModes) {
    if (mode == TCipherMode::cmOFB || mode == TCipherMode::cmECB) {
      EXPECT_EQ(ErrorCodeOf([&] { mac("sixteen bytes ok", mode); }), kCipherModeWithoutMac);
      continue;
    }
    const std::string value = mac("some text that is longer than a block", mode);
    EXPECT_EQ(value.size(), 32u);
    EXPECT_EQ(value, mac("some text that is longer than a block", mode));
    EXPECT_NE(value, mac("Some text that is longer than a block", mode));
  }
  EXPECT_EQ(mac("text of full blocks and a rest..", TCipherMode::cmCTS),
            mac("text of full blocks and a rest..", TCipherMode::cmCTSMAC));
}

TEST(Cipher, RefusesToWorkWithoutAFittingKey) {
  TCipher cipher(TCipher_Rijndael);
  Bytes data(16);
  EXPECT_EQ(ErrorCodeOf([&] { cipher.EncodeBuffer(data); }), kCipherNotInitialized);
  const Bytes key(40, 'k');
  cipher.Init(key);  // a longer key is cut to 32 bytes
  cipher.EncodeBuffer(data);
  Bytes cut(16);
  cipher.Init(std::span(key).first(32));
  cipher.EncodeBuffer(cut);
  EXPECT_EQ(data, cut);

  CheckCipherKeySize = true;
  EXPECT_EQ(ErrorCodeOf([&] { cipher.Init(key); }), kCipherKeyTooLong);
  CheckCipherKeySize = false;
  EXPECT_FALSE(cipher.Initialized());
}

TEST(Cipher, ClassesAreFoundByAnyOfTheirNames) {
  EXPECT_EQ(GetCipherClass("TCipher_Rijndael"), &TCipher_Rijndael);
  EXPECT_EQ(GetCipherClass("rijnDAEL"), &TCipher_Rijndael);
  EXPECT_EQ(GetCipherClass("DES Single 8byte"), &TCipher_1DES);
  EXPECT_EQ(GetCipherClass("Enigma"), nullptr);
  EXPECT_EQ(GetCipherName(TCipher_3TDES), "DES Triple 24byte");

  ASSERT_TRUE(UnregisterCipher(&TCipher_Square));
  EXPECT_EQ(GetCipherClass("Square"), nullptr);
  EXPECT_EQ(GetCipherName(TCipher_Square), "Square");
  RegisterCipher(&TCipher_Square, " ", "");
  EXPECT_EQ(CipherList().back().Name, "Square");
}

TEST(Cipher, CodesFilesBesideAndInPlace) {
  const base::testing::TemporaryFolder folder;
  const std::string source = folder / "source", coded = folder / "coded";
  const std::string text(10'000, 't');
  base::WriteFileSafely(source, text);
  TCipher cipher(TCipher_Blowfish, AsBytes("secret"));
  cipher.EncodeFile(source, coded);
  EXPECT_EQ(base::ReadWholeFile(source), text);
  const std::string enciphered = base::ReadWholeFile(coded);
  EXPECT_EQ(enciphered.size(), text.size());
  EXPECT_NE(enciphered, text);
  cipher.Done();
  cipher.DecodeFile(coded, "");
  EXPECT_EQ(base::ReadWholeFile(coded), text);
  EXPECT_THROW(cipher.EncodeFile(folder / "missing", coded), std::system_error);
}

}  // namespace
}  // namespace orv
