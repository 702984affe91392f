// A date or time in the functions of the printer's clock.
#include <ranges>

#include "common/date_time/date_time_syntax.h"
#include "common/text/integer_text.h"
#include "export/fields/references.h"
#include "export/fields/widget_fields.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/date_time.h"

namespace orv {

using enum TzelDatetimeToken;

namespace {

static_assert(std::size(kClockFunctions) == static_cast<size_t>(zeldttSYear) + 1);

bool IsOfTime(TzelDatetimeToken token) {
  return token >= zeldttH12 && token <= zeldttXM;
}

class TDateWriter {
 public:
  TDateWriter(TQLHelper& helper, TzelDateTime& date) : FHelper(helper), FDate(date) {}

  // Defines the auxiliary fields that the content needs.
  QString Content() {
    QString content;
    FHelper.Label.GetDateTimeSyntaxParser().ParseDateTimeFormat(
        FDate.GetFormat(), [&](TzelDatetimeToken token, const QString& literal) {
          content +=
              token == zeldttLitteral
                  ? literal
                  : FunctionCall(kClockFunctions[static_cast<size_t>(token)], Offsets(token));
        });
    for (const auto& [name, value] : FFields | std::views::reverse)
      FHelper.SetHiddenField(name, value);
    return content;
  }

 private:
  QStringList Offsets(TzelDatetimeToken token) {
    if (IsOfTime(token)) {
      if (FTime.isEmpty() && FDate.GetHasTimeOffset())
        FTime = {Of(FDate.HourOffset()), Of(FDate.MinuteOffset()), Of(FDate.SecondOffset())};
      return FTime;
    }
    if (FDay.isEmpty() && FDate.GetHasDateOffset())
      FDay = {Days(), Of(FDate.MonthOffset()), Of(FDate.YearOffset())};
    return FDay;
  }

  QString Of(TzelDateTimeOffset& offset) {
    if (!offset.Enabled()) return "0";
    if (offset.GetDataBehavior() == TzelDataBehavior::zeldbNone) return offset.GetSourceText();
    const TzelDatalink& link = *offset.GetDataLink();
    if (const TZWDeShapeBase* const source = PrinterSource(FHelper, link))
      return QuillanNameOf(*source);
    // As on the screen, what is no number moves nothing.
    if (!PrinterQuery(link)) return QString::number(offset.GetOffsetValue());
    return FFields.emplace_back(FSuffix.Take(FDate.GetQuillanName()), SplitOfQuery(link)).first;
  }

  // The printer has no offset in weeks.
  QString Days() {
    const QString days = Of(FDate.DayOffset());
    if (!FDate.WeekOffset().GetHaveOffset()) return days;
    const QString weeks = Of(FDate.WeekOffset());
    const auto weekCount = TzelUtils::ParseInt32(weeks);
    const auto dayCount = TzelUtils::ParseInt32(days);
    if (weekCount && dayCount) return QString::number(qint64{7} * *weekCount + *dayCount);
    const QString daysOfWeeks =
        weekCount ? QString::number(qint64{7} * *weekCount) : Calculated("*", {"7", weeks});
    return dayCount == 0 ? daysOfWeeks : Calculated("+", {daysOfWeeks, days});
  }

  // A field of the printer, as a whole number.
  QString Calculated(const QString& function, const QStringList& operands) {
    const QString name = FSuffix.Take(FDate.GetQuillanName());
    // The last ones are defined first, and these refer to them.
    FFields.insert(FFields.begin(), {name, FunctionCall(function, operands) + "[D:0,0]"});
    return name;
  }

  TQLHelper& FHelper;
  TzelDateTime& FDate;
  TSuffix FSuffix;
  QStringList FDay;
  QStringList FTime;
  std::vector<std::pair<QString, QString>> FFields;
};

bool ShowsDay(const TQLHelper& helper, const TzelDateTime& date) {
  bool shows = false;
  helper.Label.GetDateTimeSyntaxParser().ParseDateTimeFormat(
      date.GetFormat(), [&](TzelDatetimeToken token, const QString&) {
        shows |= token != zeldttLitteral && !IsOfTime(token);
      });
  return shows;
}

// The printer moves the time without the day, so that ten hours from noon on stay in today, and it
// adds weeks before months, which ends on another day.
bool ExceedsPrintersClock(const TQLHelper& helper, TzelDateTime& date) {
  const bool mixesWeeks = date.WeekOffset().GetHaveOffset() &&
                          (date.MonthOffset().GetHaveOffset() || date.YearOffset().GetHaveOffset());
  return (date.GetHasTimeOffset() || mixesWeeks) && ShowsDay(helper, date);
}

// The computer's text, unless the label is printed later or only the printer knows an offset.
bool TakesComputersClock(TQLHelper& helper, TzelDateTime& date) {
  if (date.UseHostDateTime()) return true;
  if (!ExceedsPrintersClock(helper, date)) return false;
  if (!helper.IsStored() && !helper.Origins.Has(date, TOrigin::Printer)) return true;
  helper.AddMessage(N_("Warning: the printer cannot calculate all offsets of '%s', so its date can "
                       "be wrong"),
                    date.Name());
  return false;
}

}  // namespace

void TQLDateTimeField::toQuillan(TQLHelper& helper, TzelDateTime& date) {
  // An offset or a format that comes from a record is another one in the next.
  if (!IsExported(date) || !(helper.CompleteQDef() || helper.Origins.Has(date, TOrigin::Outside)))
    return;
  const QString content =
      TakesComputersClock(helper, date) ? date.GetText() : TDateWriter(helper, date).Content();
  helper.SetHiddenField(date.GetQuillanName(), SafeValue(helper, date, content));
}

}  // namespace orv
