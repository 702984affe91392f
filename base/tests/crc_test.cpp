#include "base/crc.h"

#include <gtest/gtest.h>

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

}  // namespace
