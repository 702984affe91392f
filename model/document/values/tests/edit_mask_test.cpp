#include "model/document/values/edit_mask.h"

#include "common/testing/print_qt.h"

namespace orv {
namespace {

struct TCase {
  QString Mask;
  QString Value;
  QString Result;
};

TEST(EditMask, PutsAValueIntoThePositions) {
  const TCase cases[] = {
      {"!#999;1;A", "BA", "__BA"},
      {"#999", "BA", "BA__"},
      {"00-00", "123", "12-3_"},
      {"!00-00", "123", "_1-23"},
      {"00-00", "123456", "12-3456"},
      {"!00-00", "123456", "1234-56"},
      {">LL<LL<>LL", "aBcDeF", "ABcdeF"},
      {"\\L\\;\\\\0\\", "7", "L;\\7"},
      {"(000)", "", "(___)"},
      {"", "as it is", "as it is"},
  };
  for (const TCase& c : cases) EXPECT_EQ(TEditMask(c.Mask).Format(c.Value, u'_'), c.Result);
}

TEST(EditMask, PadsBetweenLiteralsThatTheValueHas) {
  const TCase cases[] = {
      {"!000-000", "1-23", "__1-_23"}, {"000-000", "1-23", "1__-23_"}, {"!00-00", "123", "_1-23"},
      {"(00) 00", "(1) 2", "(1_) 2_"}, {"!#999", "BA", "__BA"},        {"0-00", "123-4", "1-23-4"},
  };
  for (const TCase& c : cases) EXPECT_EQ(TEditMask(c.Mask).PadLiterals(c.Value, u'_'), c.Result);
}

TEST(EditMask, ChecksInput) {
  using enum TEditMask::TFit;
  const std::tuple<QString, QString, TEditMask::TFit> cases[] = {
      {"000", "123", Complete}, {"000", "12", Incomplete}, {"000", "1234", Invalid},
      {"000", "1 3", Invalid},  {"999", "1 ", Complete},   {"999", "1a", Invalid},
      {"LLl", "Äb", Complete},  {"L", "1", Invalid},       {"AA", "a1", Complete},
      {"a", "-", Invalid},      {"CC", "a ", Invalid},     {"cc", "? ", Complete},
      {"#9", "-1", Complete},   {"0-0", "1+2", Invalid},   {">", "any length", Complete},
  };
  for (const auto& [mask, text, fit] : cases)
    EXPECT_EQ(TEditMask(mask).Check(text), fit) << qPrintable(mask + " " + text);
  EXPECT_EQ(TEditMask(u">").WithCase(u"äb1"), "ÄB1");
  EXPECT_EQ(TEditMask(u">L<LL").WithCase(u"aBC"), "Abc");
}

}  // namespace
}  // namespace orv
