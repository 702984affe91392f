#include <gtest/gtest.h>

#include "container/engine/directory/file_time.h"
#include "container/engine/directory/name_collation.h"
#include "container/engine/directory/paths.h"

namespace orv {
namespace {

int Sign(int value) {
  return (value > 0) - (value < 0);
}

TEST(NameCollationTest, IgnoresCaseInTheOrderOfTheLanguage) {
  const struct {
    const char* Locale;
    const char* A;
    const char* B;
    int Text;
    int Str;
  } cases[] = {
      {"C", "Label.XML", "label.xml", 0, -1},
      {"C", "", "a", -1, -1},
      {"C", "\xC4pfel", "\xE4PFEL", 0, -1},
      {"C", "\xFF", "\x9F", 0, -1},  // y with two dots, whose capital is far away in the code page
      {"C", "a b", "ab", -1, -1},
      {"tr_TR.UTF-8", "FILE", "file", -1, 1},
      {"tr_TR.UTF-8", "F\xDDLE", "file", 0, 1},
      {"tr_TR.UTF-8", "a b", "ab", -1, -1},
      {"tr_TR.UTF-8", "a", "a b", -1, -1},
      {"tr_TR.UTF-8", "\xE7", "d", -1, -1},
  };
  for (const auto& [locale, a, b, text, str] : cases) {
    const TNameCollation collation(locale);
    EXPECT_EQ(Sign(collation.CompareText(a, b)), text) << locale << ' ' << a << ' ' << b;
    EXPECT_EQ(Sign(collation.CompareStr(a, b)), str) << locale << ' ' << a << ' ' << b;
    if (text == 0)
      EXPECT_EQ(collation.TextPrefix(a), collation.TextPrefix(b));
    else
      EXPECT_EQ(collation.TextPrefix(a) < collation.TextPrefix(b), text < 0);
  }
}

TEST(PathsTest, PatternsMatchWholeNames) {
  const struct {
    const char* Pattern;
    const char* Name;
    bool Matches;
  } cases[] = {
      {"*.txt", "File.TXT", true},
      {"F?le.*", "File.TXT", true},
      {"*", "File.TXT", true},
      {"*.*", "no extension", true},
      {"*.doc", "File.TXT", false},
      {"ab*", "ab", true},
      {"a*b*c", "a-b-b-c", true},
      {"a*b*c", "a-b-b-c-", false},
      {"", "a", false},
      {"?", "", false},
      {"\xC4*", "\xE4pfel.txt", true},
  };
  for (const auto& [pattern, name, matches] : cases)
    EXPECT_EQ(IsStrMatchPattern(name, pattern), matches) << pattern << ' ' << name;
  EXPECT_FALSE(IsStrMatchPattern("A", "a", false));
  // Trying every position for every star would take years.
  EXPECT_FALSE(IsStrMatchPattern(std::string(259, 'a'), "*a*a*a*a*a*a*a*a*a*a*a*a*b"));
}

TEST(FileTimeTest, DosTimesComeBack) {
  const int64_t now = FileTimeNow();
  const auto age = FileTimeToDosDateTime(now);
  ASSERT_TRUE(age);
  EXPECT_EQ(DosDateTimeToFileTime(*age), now);
  EXPECT_FALSE(DosDateTimeToFileTime(0x005E0000));  // the 30th of February
  EXPECT_FALSE(FileTimeToDosDateTime(0));
}

}  // namespace
}  // namespace orv
