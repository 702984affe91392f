#include "common/date_time/date_time_syntax.h"

#include <gtest/gtest.h>

#include "common/testing/print_qt.h"

namespace orv {
namespace {

const QDateTime kTuesday({2024, 3, 5}, {13, 4, 9, 7});

TzelDateTimeSyntaxParser Parser(QLocale::Language language, QLocale::Territory territory) {
  return TzelDateTimeSyntaxParser(TFormatSettings::FromLocale({language, territory}));
}

// Returns the tokens as one text: literals unchanged, each field as its number in brackets.
QString Tokens(const TzelDateTimeSyntaxParser& parser, const char* format) {
  QString text;
  parser.ParseDateTimeFormat(format, [&](TzelDatetimeToken token, const QString& literal) {
    const int number = static_cast<int>(token);
    text += token == TzelDatetimeToken::zeldttLitteral ? literal : QString("[%1]").arg(number);
  });
  return text;
}

TEST(DateTimeSyntax, GivesTokensAndText) {
  const auto parser = Parser(QLocale::English, QLocale::UnitedKingdom);
  const struct {
    const char* Format;
    const char* Tokens;
    const char* Text;
  } cases[] = {
      {"dd.mm.yyyy", "[3].[17].[19]", "05.03.2024"},
      {"d/m/yy", "[2]/[16]/[18]", "5/3/24"},
      {"d1", "[4]", "065"},
      {"ddd dddd dd2 AAAA", "[10] [8] [9] [7]", "Tue Tuesday Tue Tuesday"},
      {"mmm mmmm", "[14] [15]", "Mar March"},
      {"ww2 ww w w0", "[13] [12] [11] [7]", "10 10 2 2"},
      {"ISODATE IsoTime ISOWDAY ISOORDINAL", "[5] [24] [11] [6]", "20240305 130409 2 2024065"},
      {"H024:nn:ss H12 h012xm", "[23]:[25]:[26] [20] [22][28]", "13:04:09 1 01pm"},
      {"H24:mm m", "[21]:[25] [16]", "13:04 3"},  // only the first "m" means minutes
      {"hh:nn", ":[25]", ":04"},                  // a bare "hh" is no field
      {"z zzz", "z zzz", "7 007"},
      {"'day' d \"of month", "day [2] of month", "day 5 of month"},
      {"ddddd", "[3]/[17]/[19]", "05/03/2024"},
      {"t|tt", "[24]|[27]", "13:04|13:04:09"},
      {"", "[1] [23]:[25]:[26]", "05/03/2024 13:04:09"},
      {"DD x iq AM/PM", "  q ", "  q "},
      {"\xF0\x9F\x8F\xB7 y", " [18]", "\xF0\x9F\x8F\xB7 24"},
      // Fields without a separator: each ends where the next one begins.
      {"dddd1", "[10][4]", "Tue065"},
      {"dddd2", "[3][9]", "05Tue"},
      {"ddddd2", "[10][9]", "TueTue"},
      {"wwww2", "[12][13]", "1010"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(Tokens(parser, each.Format), each.Tokens) << each.Format;
    EXPECT_EQ(parser.FormatDateTime(each.Format, kTuesday), each.Text) << each.Format;
  }
}

TEST(DateTimeSyntax, KeepsTheHourOfEveryLocale) {
  const QDateTime night({2024, 3, 5}, {0, 30});
  const auto american = Parser(QLocale::English, QLocale::UnitedStates);
  EXPECT_EQ(american.FormatDateTime("t", kTuesday), "1:04 pm");
  EXPECT_EQ(american.FormatDateTime("t H12", night), "0:30 am 0");
  EXPECT_EQ(Tokens(american, "C"), "[1] [20]:[25]:[26] [28]");
  const auto finnish = Parser(QLocale::Finnish, QLocale::Finland);
  EXPECT_EQ(finnish.FormatDateTime("tt", kTuesday), "13.04.09");
  EXPECT_EQ(finnish.FormatDateTime(finnish.SystemFormat(), kTuesday), "5.3.2024 13.04.09");
  EXPECT_EQ(finnish.FormatDateTime("", QDate(2024, 3, 5).startOfDay()), "5.3.2024");
}

TEST(DateTimeSyntax, EndsWithEveryFormat) {
  auto parser = Parser(QLocale::English, QLocale::UnitedKingdom);
  EXPECT_EQ(parser.FormatDateTime(QString(300, '-'), kTuesday).size(), 256);
  EXPECT_EQ(parser.FormatDateTime("yyyy", QDateTime()), "");
  // The locale's short date format contains the token "ddddd", which stands for this very format.
  TFormatSettings settings = parser.FormatSettings();
  settings.ShortDateFormat = "ddddd C d";
  parser.SetFormatSettings(settings);
  EXPECT_EQ(parser.FormatDateTime("ddddd", kTuesday), "  5");
  EXPECT_EQ(Tokens(parser, "ddddd"), "  [2]");
}

}  // namespace
}  // namespace orv
