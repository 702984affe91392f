#include "base/crc.h"

#include <gtest/gtest.h>

#include <string>
#include <string_view>

namespace {

// The check values of the CRC catalogue, computed over the digits 1 to 9.
TEST(Crc, CatalogueCheckValues) {
  constexpr std::string_view kDigits = "123456789";
  EXPECT_EQ(base::Crc16(0, kDigits.data(), kDigits.size()), 0xBB3D);
  EXPECT_EQ(base::Crc16Xmodem(0, kDigits.data(), kDigits.size()), 0x31C3);
  EXPECT_EQ(~base::Crc32(~0u, kDigits.data(), kDigits.size()), 0xCBF43926);
}

TEST(Crc, ContinuesFromAnEarlierValue) {
  const uint16_t first = base::Crc16Xmodem(0, "1234", 4);
  EXPECT_EQ(base::Crc16Xmodem(first, "56789", 5), 0x31C3);
}

// Long data is processed several bytes at a time with additional tables.
TEST(Crc, LongDataSumsLikeItsBytes) {
  std::string data;
  for (int i = 0; i < 61; ++i) data += static_cast<char>(i * i);
  uint16_t crc16 = 0x1234;
  uint32_t crc32 = 0x12345678;
  for (const char byte : data) {
    crc16 = base::Crc16(crc16, &byte, 1);
    crc32 = base::Crc32(crc32, &byte, 1);
  }
  EXPECT_EQ(base::Crc16(0x1234, data.data(), data.size()), crc16);
  EXPECT_EQ(base::Crc32(0x12345678, data.data(), data.size()), crc32);
}

}  // namespace
