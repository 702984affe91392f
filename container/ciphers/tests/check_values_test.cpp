#include "container/ciphers/check_values.h"

#include <gtest/gtest.h>

#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

TEST(CheckValues, ByType) {
  const auto words = FromHex("010000000200008003");
  EXPECT_EQ(CountCRC(words, 0), 0x80000003u);  // the last byte is ignored, as it is no whole word
  EXPECT_EQ(CountCRC(AsBytes("123456789"), 1), 0xBB3Du);
  EXPECT_FALSE(CheckCRC(words, 0, 1));
  EXPECT_TRUE(CheckCRC(words, 2, 1));
}

}  // namespace
}  // namespace orv
