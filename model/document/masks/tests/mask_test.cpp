#include "model/document/masks/mask.h"

#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

TEST(Mask, RoundsOnTheDecimalDigits) {
  const TUserLocale locale("en_US");
  const std::tuple<int, int, QString, QString> cases[] = {
      {3, 0, "7", "007"},         {3, 0, " -7.5", "-008"},
      {3, 0, "-0.4", "000"},      {2, 0, "999.5", "1000"},
      {0, 2, "1,239", "1.23"},    {0, 2, "0.5", ".50"},
      {1, 2, "19.99", "19.99"},   {1, 2, "1.234,50", "1234.50"},
      {1, 2, "-1.231", "-1.24"},  {1, 2, "-0.0001", "-0.01"},
      {1, 2, "-1.2300", "-1.23"}, {20, 1, "376104250021234569.99", "00376104250021234569.9"},
      {4, 0, "BA", "00BA"},       {4, 0, "1-2", "01-2"},
      {4, 0, "1E2", "01E2"},      {1, 2, "1E-7", "0.00"},
      {0, 0, "1,5", "1,5"},
  };
  for (const auto& [digits, decimals, value, text] : cases) {
    TzelMask mask;
    mask.SetDigits(digits);
    mask.SetDigitsAfterComma(decimals);
    EXPECT_EQ(mask.FormatMaskText(value), text);
  }
}

TEST(Mask, LeavesWhatIsNoNumberInATextAsItIs) {
  const TUserLocale locale("en_US");
  const struct {
    int Digits, Decimals;
    const char* Value;
    const char* Text;
  } cases[] = {{1, 2, "", ""},       {1, 2, "n/a", "n/a"}, {1, 2, "1.2.3,4", "1.2.3,4"},
               {1, 2, "2", "2.00"},  {4, 0, "", ""},       {4, 0, "BA", "00BA"},
               {0, 0, "n/a", "n/a"}, {3, 0, "7", "007"}};
  for (const auto& [digits, decimals, value, text] : cases) {
    TzelMask mask;
    mask.SetDigits(digits);
    mask.SetDigitsAfterComma(decimals);
    EXPECT_EQ(mask.FormatText(value), text) << value;
  }
}

TEST(Mask, CombinesItsSettingsAndStoresThem) {
  const TUserLocale locale("de_DE");
  TzelMask mask;
  EXPECT_FALSE(mask.IsMasked());
  mask.SetDigits(4);
  mask.SetMissingChar(u'A');
  mask.SetIncludeMaskChars(true);
  EXPECT_EQ(mask.CompleteMask(), "!#999;1;A");
  EXPECT_EQ(mask.FormatMaskText("BA"), "AABA");
  mask.SetToLower(true);
  mask.SetToUpper(true);
  EXPECT_EQ(mask.FormatMaskText("ba"), "AABA");

  mask.SetMask("LL-LL");
  mask.SetLeadingChar(false);
  EXPECT_EQ(mask.FormatMaskText("x-y"), "xA-yA");
  EXPECT_EQ(mask.FormatMaskText("12"), "0012");
  mask.SetIncludeMaskChars(false);
  mask.SetMissingChar({});
  TzelMask copy;
  copy.LoadFromXML(TParsed(XmlOf(mask)));
  EXPECT_EQ(XmlOf(copy), XmlOf(mask));
  EXPECT_EQ(copy.FormatMaskText("xy"), "xy");

  mask.SetDigitsAfterComma(1);
  EXPECT_EQ(mask.GetMask(), "!>#999,9");
  EXPECT_EQ(mask.FormatMaskText("1.25"), "0001,2");
  copy.LoadFromXML(TParsed("<o><Dig>2000000000</Dig></o>"));
  EXPECT_EQ(copy.FormatMaskText("1").size(), TzelMask::kMostDigits);
}

}  // namespace
}  // namespace orv::testing
