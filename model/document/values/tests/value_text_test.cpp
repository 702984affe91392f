#include "model/document/values/value_text.h"

#include <QDateTime>

#include "common/testing/print_qt.h"

namespace orv {
namespace {

const TFormatSettings& German() {
  static const auto format = TFormatSettings::FromLocale(QLocale("de_DE"));
  return format;
}

TEST(ValueText, FollowsTheFormatSettings) {
  const QDate day(2031, 3, 4);
  const std::pair<QVariant, QString> cases[] = {
      {1e6, "1000000"},
      {0.1 + 0.2, "0,3"},
      {19.99f, "19,99"},
      {qlonglong{376104250021234569}, "376104250021234569"},
      {true, "True"},
      {QVariant(QMetaType::fromType<int>()), ""},
      {day, "04.03.31"},
      {day.startOfDay(), "04.03.31"},
      {QDateTime(day, QTime(17, 5, 9)), "04.03.31 17:05:09"},
      {QTime(17, 5, 9), "17:05:09"},
      {QString("1.5"), "1.5"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(ValueText(value, German()), text);
  EXPECT_EQ(ValueText(QTime(17, 5, 9), TFormatSettings::FromLocale(QLocale("en_US"))),
            "5:05:09 pm");
}

TEST(ValueText, ReadsNumbers) {
  const std::pair<const char*, double> cases[] = {
      {" -1,5 ", -1.5},       {"1,250", 1.25},
      {"3.49", 3.49},         {"0.250", 0.25},
      {"1.234,5", 1234.5},    {"1,234.5", 1234.5},
      {"1.234.567", 1234567}, {"-12,345,678.9", -12345678.9}};
  for (const auto& [text, number] : cases)
    EXPECT_EQ(RealOf(QString(text), German()), number) << text;
  for (const char* text : {"1.000", "", "inf", "nan", "1,2,3", "27.12.2026", "1.23,4", "3.49 EUR"})
    EXPECT_EQ(RealOf(QString(text), German()), std::nullopt) << text;
  EXPECT_EQ(ParseWhole(u"-$1F"), -31);
  EXPECT_EQ(ParseWhole(u"-9223372036854775808"), INT64_MIN);
  EXPECT_EQ(ParseWhole(u"9223372036854775808"), std::nullopt);
  EXPECT_EQ(NearestWholeOf(2.5), 2);
  EXPECT_EQ(NearestWholeOf(1e30), std::nullopt);
}

TEST(ValueText, ReadsWhatItWritesAndWhatUsersType) {
  const QDateTime day(QDate(2031, 3, 4), QTime(0, 0), Qt::UTC);
  const QDateTime moment(day.date(), QTime(17, 5, 9), Qt::UTC);
  const QTime time = moment.time();
  const std::tuple<const char*, QVariant, const char*> cases[] = {
      {"de_DE", day, "4.3.2031"},
      {"de_DE", day, "2031-03-04"},
      {"de_DE", moment, "4. 3. 31 17:05:09"},
      {"en_US", day, "03/04/2031"},
      {"en_US", day, "04.03.2031"},
      {"en_US", day, "20310304"},
      {"en_US", moment, "2031-03-04T17:05:09"},
      {"hu_HU", moment, "31.3.4 17:05:09"},
      {"en_US", time, "5:05:09 pm"},
      {"de_DE", true, "TRUE"},
      {"de_DE", false, "0"},
      {"de_DE", 19.99, "19.99"}};
  for (const auto& [locale, value, text] : cases) {
    const auto format = TFormatSettings::FromLocale(QLocale(locale));
    EXPECT_EQ(ValueOf(text, value.metaType(), format), value) << text;
    EXPECT_EQ(ValueOf(ValueText(value, format), value.metaType(), format), value) << locale;
  }
  const QVariant lastCentury(QDate(1999, 12, 31));
  EXPECT_EQ(ValueOf("31.12.99", lastCentury.metaType(), German()).toDate(), lastCentury.toDate());
  for (const QVariant& value : {QVariant(day), QVariant(time), QVariant(true), QVariant(1.5)})
    for (const char* text : {"", "Prompt", "30.2.31", "4.3.31 25:00", "1.2.3.4", "12:60"})
      EXPECT_TRUE(ValueOf(text, value.metaType(), German()).isNull()) << text << value.typeName();
}

}  // namespace
}  // namespace orv
