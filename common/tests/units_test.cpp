#include "common/units.h"

#include <gtest/gtest.h>

#include "common/time_stamp.h"

namespace orv {
namespace {

TEST(Units, FollowTheScreenResolution) {
  EXPECT_EQ(ScreenPixelsPerInch, 96);
  EXPECT_FLOAT_EQ(CoordsPixelsPerMMConvertValue, 3.7795276f);
  EXPECT_EQ(ScaleValue, 1.0f);
}

TEST(Units, RoundsToPrinterDots) {
  EXPECT_EQ(TzelUtils::FirmRoundToRes(8, 0.01f), 0.125f);
  EXPECT_EQ(TzelUtils::FirmRoundToRes(8, 0.1875f), 0.25f);  // half dots round to the even number
  EXPECT_EQ(TzelUtils::FirmRoundToRes(8, 0.3125f), 0.25f);
}

TEST(TimeStamp, HoldsDayAndMilliseconds) {
  EXPECT_EQ(TzelUtils::TimeStampToInt64({{1899, 12, 30}, {0, 0, 1}}), int64_t{693594} << 32 | 1000);
}

}  // namespace
}  // namespace orv
