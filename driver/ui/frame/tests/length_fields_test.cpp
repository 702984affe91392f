#include "driver/ui/frame/length_fields.h"

#include <gtest/gtest.h>

#include "driver/ui/frame/controls.h"
#include "driver/ui/printer/label_limits.h"

namespace thermui {

TEST(Lengths, ShowTwoDecimalsInTheUnit) {
  EXPECT_EQ(FormatLength(1000, kCentimetre, u'.'), u"10.00");
  EXPECT_EQ(FormatLength(1000, kMillimetre, u','), u"100,00");
  EXPECT_EQ(FormatLength(1000, kInch, u'.'), u"3.94");
  EXPECT_EQ(FormatLength(-5, kCentimetre, u'.'), u"-0.05");
}

TEST(Lengths, AreReadUpToTheFirstForeignCharacter) {
  const struct {
    const char16_t* Text;
    LengthUnit Unit;
    int32_t Tenths;
  } cases[] = {{u"3,5", kCentimetre, 350},
               {u"3.5", kCentimetre, 350},
               {u" -1,00", kCentimetre, -100},
               {u"4", kInch, 1016},
               {u"2,25", kInch, 571},
               {u"10,39", kMillimetre, 103},
               {u"wide", kInch, 0},
               {u"99999999999999999999", kInch, 32767}};
  for (const auto& row : cases) EXPECT_EQ(ParseLength(row.Text, row.Unit), row.Tenths);
}

TEST(Margins, GrowByTheModelsRule) {
  const Margins byMode[] = {{0, 60}, {20, 40}, {40, 20}, {30, 30}, {0, 0}};
  for (int mode = 0; mode < std::ssize(byMode); ++mode)
    EXPECT_EQ(FitMargins({}, 1100, 1040, mode, 20), byMode[mode]) << mode;
  EXPECT_EQ(FitMargins({50, 10}, 1100, 1040, 3, 20), (Margins{50, 10}));
}

TEST(Placeholders, AreAllReplaced) {
  std::string text = "P{peel},{cut},{peel}";
  EXPECT_EQ(ReplacePlaceholder(text, "peel", -5), 2);
  EXPECT_EQ(text, "P-5,{cut},-5");
}

}  // namespace thermui
