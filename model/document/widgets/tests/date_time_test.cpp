#include "model/document/widgets/date_time.h"

#include "model/document/prompts/prompt.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

class DateTime : public WidgetTest {
 protected:
  static void Enable(TzelDateTimeOffset& offset, int amount) {
    offset.SetOffset(amount);
    offset.SetEnabled(true);
  }
  QString Moved(const QString& time) const {
    return date.WithOffsets(QDateTime::fromString(time, Qt::ISODate)).toString("yyyy-MM-dd hh:mm");
  }

  TzelDateTime& date = Add<TzelDateTime>();
};

TEST_F(DateTime, AppliesItsOffsetsInAFixedOrder) {
  Enable(date.DayOffset(), 0);
  EXPECT_FALSE(date.GetHasDateOffset());
  Enable(date.MonthOffset(), 1);
  EXPECT_EQ(Moved("2031-01-31 10:00"), "2031-02-28 10:00");
  Enable(date.DayOffset(), 1);
  EXPECT_EQ(Moved("2031-01-31 10:00"), "2031-03-01 10:00");
  EXPECT_FALSE(date.GetHasTimeOffset());
  Enable(date.SecondOffset(), 120);
  Enable(date.MinuteOffset(), -3);
  Enable(date.HourOffset(), -10);
  Enable(date.YearOffset(), 1);
  Enable(date.WeekOffset(), 1);
  EXPECT_EQ(Moved("2031-01-31 10:00"), "2032-03-06 23:59");
  Enable(date.YearOffset(), INT_MAX);
  Enable(date.WeekOffset(), INT_MIN);
  EXPECT_EQ(Moved("2031-01-31 10:00"), "2031-02-28 23:59");
}

TEST_F(DateTime, TakesFormatAndOffsetsFromOtherWidgets) {
  const auto& text = Showing(date);
  EXPECT_EQ(date.GetDefaultFormat(), "dd.MM.yy");

  auto& format = Add<TzelPrompt>();
  auto& years = Add<TzelPrompt>();
  format.SetText("yyyy");
  date.VariantLink().GetDataLink()->SetVariable(&format);
  date.YearOffset().GetDataLink()->SetVariable(&years);
  date.YearOffset().SetEnabled(true);
  const int thisYear = QDate::currentDate().year();
  EXPECT_EQ(text.GetText().toInt(), thisYear);
  years.SetText(" 3 ");  // database columns of fixed width add blanks
  EXPECT_EQ(text.GetText().toInt(), thisYear + 3);
  EXPECT_EQ(Named<TzelDateTime>(*Reload(), "DateTime1").GetText().toInt(), thisYear + 3);
  EXPECT_FALSE(date.VariantLink().GetDataLink()->SetVariable(&Showing(date)));

  date.LoadFromXML(TParsed("<o><Name>A</Name><Format>mm</Format></o>"), true);
  EXPECT_EQ(date.GetDefaultFormat(), "mm");
}

}  // namespace
}  // namespace orv::testing
