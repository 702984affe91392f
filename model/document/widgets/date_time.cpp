#include "model/document/widgets/date_time.h"

#include "common/date_time/date_time_syntax.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/stored_fields.h"
#include "model/document/parts/document.h"
#include "model/document/values/value_text.h"

namespace orv {
namespace {

constexpr int kLastYear = 9999;
constexpr int64_t kMostMonths = 12 * kLastYear;

struct TUnitRule {
  const char* Key;
  int64_t Seconds;
  int64_t Months;
};

constexpr TUnitRule kUnits[] = {{"SecOffs", 1, 0},        {"MinOffs", 60, 0}, {"HouOffs", 3600, 0},
                                {"DayOffs", 86400, 0},    {"MonOffs", 0, 1},  {"YeaOffs", 0, 12},
                                {"WeeOffs", 7 * 86400, 0}};

}  // namespace

const TZWDeShapeClass TzelDateTime::kClass{"TzelDateTime",
                                           [] { return ShapePtr(MakeShape<TzelDateTime>()); }};

QString TzelDateTime::GetDefaultFormat() const {
  return ValueText(FVariantLink.DefaultValue());
}

void TzelDateTime::SetDefaultFormat(const QString& value) {
  if (value != GetDefaultFormat())
    RecordChange(*this, "Format", [&] { FVariantLink.SetDefaultValue(value); });
}

QString TzelDateTime::GetFormat() const {
  const QString format = FVariantLink.GetSourceText();
  return format.isEmpty() ? GetDefaultFormat() : format;
}

void TzelDateTime::SetUseHostDateTime(bool value) {
  SetRecorded(*this, FUseHostDateTime, value, "HostDateTime");
}

bool TzelDateTime::HasOffset(TUnit first, TUnit end) const {
  return std::any_of(FOffsets.begin() + first, FOffsets.begin() + end,
                     std::mem_fn(&TOffset::GetHaveOffset));
}

QDateTime TzelDateTime::WithOffsets(const QDateTime& time) const {
  QDateTime result(time.date(), time.time(), Qt::UTC);
  for (int unit = 0; unit < kUnitCount; ++unit) {
    if (!FOffsets[unit].GetHaveOffset()) continue;
    const int amount = FOffsets[unit].GetOffsetValue();
    const auto months =
        static_cast<int>(std::clamp(amount * kUnits[unit].Months, -kMostMonths, kMostMonths));
    const QDateTime moved = result.addSecs(amount * kUnits[unit].Seconds).addMonths(months);
    if (moved.date().year() >= 1 && moved.date().year() <= kLastYear) result = moved;
  }
  return result;
}

QString TzelDateTime::TextAs(const QString& format) const {
  return DocumentOf(*this)->GetDateTimeSyntaxParser().FormatDateTime(
      format, WithOffsets(QDateTime::currentDateTime()));
}

void TzelDateTime::Update() {
  const IzelDocument* const document = DocumentOf(*this);
  if (document && GetDefaultFormat().isEmpty())
    FVariantLink.SetDefaultValue(document->LocaleFormatSettings().ShortDateFormat);
  PropagateChanges();
}

void TzelDateTime::PropagateChanges() {
  if (!DocumentOf(*this)) return;
  const TNotifyLock lock(*this);
  TZWDeShapeBase::SetText(TextAs(GetFormat()));
  TzelLinkedWidget::PropagateChanges();
}

void TzelDateTime::CheckForDependencies() {
  FVariantLink.CheckForDependencies();
  for (TOffset& offset : FOffsets) offset.CheckForDependencies();
}

void TzelDateTime::Assign(const TZWDeShapeBase& source) {
  const auto* const other = dynamic_cast<const TzelDateTime*>(&source);
  if (!other) return TzelLinkedWidget::Assign(source);
  TzelVariableObject::Assign(source);
  RecordChange(*this, "Settings", [&] {
    TzelLinkedWidget::Assign(source);
    FUseHostDateTime = other->FUseHostDateTime;
    FVariantLink.Assign(other->FVariantLink);
    for (int unit = 0; unit < kUnitCount; ++unit) FOffsets[unit].Assign(other->FOffsets[unit]);
  });
}

void TzelDateTime::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelLinkedWidget::LoadFromXML(node, keepID);
  const xml::TReader field{node};
  field("HostDateTime", FUseHostDateTime);
  // In older documents, this element contains the format.
  if (node.child("Format")) FVariantLink.SetDefaultValue(xml::ReadText(node, "Format"));
  field.Part("VarLink", "", FVariantLink);
  for (int unit = 0; unit < kUnitCount; ++unit) field.Part(kUnits[unit].Key, "", FOffsets[unit]);
}

void TzelDateTime::SaveToXML(pugi::xml_node node) const {
  TzelLinkedWidget::SaveToXML(node);
  xml::Write(node, "HostDateTime", FUseHostDateTime);
  FVariantLink.SaveToXML(node.append_child("VarLink"));
  for (int unit = 0; unit < kUnitCount; ++unit)
    FOffsets[unit].SaveToXML(node.append_child(kUnits[unit].Key));
}

const TPublishedProperty* TzelDateTime::FindUndoProperty(QStringView name) const {
  using T = TzelDateTime;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::GetDefaultFormat, &T::SetDefaultFormat>("Format"),
      Undoable<&T::UseHostDateTime, &T::SetUseHostDateTime>("HostDateTime")};
  return FindUndo(kUndo, name, TzelLinkedWidget::FindUndoProperty(name));
}

const TPropertyTable& TzelDateTime::Published() const {
  using T = TzelDateTime;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::GetDefaultFormat, &T::SetDefaultFormat>("DefaultFormat", "string"),
      Publish<&T::UseHostDateTime, &T::SetUseHostDateTime>("UseHostDateTime", "Boolean", "",
                                                           kBooleanNames),
      Publish<&T::SecondOffset>("SecondOffset", "TzelDateTimeOffset"),
      Publish<&T::MinuteOffset>("MinuteOffset", "TzelDateTimeOffset"),
      Publish<&T::HourOffset>("HourOffset", "TzelDateTimeOffset"),
      Publish<&T::WeekOffset>("WeekOffset", "TzelDateTimeOffset"),
      Publish<&T::DayOffset>("DayOffset", "TzelDateTimeOffset"),
      Publish<&T::MonthOffset>("MonthOffset", "TzelDateTimeOffset"),
      Publish<&T::YearOffset>("YearOffset", "TzelDateTimeOffset")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLinkedWidget::Published()};
  return kTable;
}

}  // namespace orv
