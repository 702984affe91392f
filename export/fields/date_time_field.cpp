// Writes a date or time with the functions of the printer's clock.
#include <ranges>

#include "common/date_time/date_time_syntax.h"
#include "common/text/integer_text.h"
#include "export/fields/references.h"
#include "export/fields/shown_value.h"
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
  // Additional fields for the content get names that are based on `fieldName`.
  TDateWriter(TQLHelper& helper, TzelDateTime& date, const QString& fieldName, TSuffix& suffix)
      : FHelper(helper), FDate(date), FFieldName(fieldName), FSuffix(suffix) {}

  QString Content(const QString& format) {
    QString content;
    FHelper.Label.GetDateTimeSyntaxParser().ParseDateTimeFormat(
        format, [&](TzelDatetimeToken token, const QString& literal) {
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
    if (TZWDeShapeBase* const source = PrinterSource(FHelper, link)) {
      // The field of such a prompt contains the number of the choice, not its text.
      return IsSelection(FHelper, source) ? Extracted(SplitOfSelection(FHelper, *source))
                                          : QuillanNameOf(*source);
    }
    // A text that is no number counts as an offset of 0, as on the screen.
    return PrinterQuery(link) ? Extracted(SplitOfQuery(link))
                              : QString::number(offset.GetOffsetValue());
  }

  // Defines a field in which the printer extracts the offset, and returns its name.
  QString Extracted(const QString& split) {
    return FFields.emplace_back(FSuffix.Take(FFieldName), split).first;
  }

  // Returns the offset in days, including the weeks, because the printer has no offset in weeks.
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

  // Defines a field in which the printer calculates a whole number, and returns its name.
  QString Calculated(const QString& function, const QStringList& operands) {
    const QString name = FSuffix.Take(FFieldName);
    // The new field goes to the front, because fields are defined from the last to the first and
    // this one refers to the others.
    FFields.insert(FFields.begin(), {name, FunctionCall(function, operands) + "[D:0,0]"});
    return name;
  }

  TQLHelper& FHelper;
  TzelDateTime& FDate;
  const QString FFieldName;
  TSuffix& FSuffix;
  QStringList FDay;
  QStringList FTime;
  std::vector<std::pair<QString, QString>> FFields;
};

bool ShowsDay(const TQLHelper& helper, const QString& format) {
  bool shows = false;
  helper.Label.GetDateTimeSyntaxParser().ParseDateTimeFormat(
      format, [&](TzelDatetimeToken token, const QString&) {
        shows |= token != zeldttLitteral && !IsOfTime(token);
      });
  return shows;
}

// Returns whether the printer's clock would give another date. The printer changes the time without
// changing the day, so ten hours after noon is still today. It also adds weeks before months.
bool ExceedsPrintersClock(const TQLHelper& helper, TzelDateTime& date, const QString& format) {
  const bool mixesWeeks = date.WeekOffset().GetHaveOffset() &&
                          (date.MonthOffset().GetHaveOffset() || date.YearOffset().GetHaveOffset());
  return (date.GetHasTimeOffset() || mixesWeeks) && ShowsDay(helper, format);
}

// Returns whether the job contains the date as a text from the computer. Besides the dates that are
// set to the computer's clock, this is done for those that the printer would calculate wrongly,
// unless the label is printed later or only the printer knows an offset.
bool TakesComputersClock(TQLHelper& helper, TzelDateTime& date, const QString& format) {
  if (date.UseHostDateTime()) return true;
  if (!ExceedsPrintersClock(helper, date, format)) return false;
  if (!helper.IsStored() && !helper.Origins.Has(date, TOrigin::Printer)) return true;
  helper.AddMessage(N_("Warning: the printer cannot calculate all offsets of '%s', so its date can "
                       "be wrong"),
                    date.Name());
  return false;
}

}  // namespace

QString TQLDateTimeField::ContentAs(const QString& format, TQLHelper& helper, TzelDateTime& date,
                                    const QString& fieldName, TSuffix& suffix) {
  const QString content = TakesComputersClock(helper, date, format)
                              ? date.TextAs(format)
                              : TDateWriter(helper, date, fieldName, suffix).Content(format);
  return SafeValue(helper, date, content);
}

void TQLDateTimeField::toQuillan(TQLHelper& helper, TzelDateTime& date) {
  // Only an offset or format from a database can change with the next record.
  if (!IsExported(date) || !(helper.CompleteQDef() || helper.Origins.Has(date, TOrigin::Outside)))
    return;
  const QString name = QuillanNameOf(date);
  TSuffix suffix;
  const QString content = ContentAs(date.GetFormat(), helper, date, name, suffix);
  helper.SetHiddenField(name, ShownValue(helper, date, content));
}

}  // namespace orv
