#include "plugins/designer/properties/widgets/counter_controls.h"

#include <QLineEdit>
#include <set>

namespace orv {
namespace {

using TzelUtils::ConvertValueToInt;
using TzelUtils::ConvertValueToStr;

struct TDigits {
  QStringView Characters;
  qsizetype Longest;
};

TDigits DigitsOf(TzelNumberBase kind) {
  constexpr TDigits kDigits[] = {{u"0123456789", 18},
                                 {u"ABCDEFGHIJKLMNOPQRSTUVWXYZ", 12},
                                 {u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ", 12},
                                 {u"0123456789ABCDEF", 14}};
  return kDigits[static_cast<int>(kind)];
}

qulonglong GreatestOf(TzelNumberBase kind, qsizetype length) {
  return ConvertValueToInt(QString(length, DigitsOf(kind).Characters.back()), kind);
}

}  // namespace

TFieldControl TZelBigUpDown::Control(const std::function<void()>& edited) {
  auto* const field = new TZelBigUpDown;
  field->setAlignment(Qt::AlignRight);
  field->setAccelerated(true);
  connect(field->lineEdit(), &QLineEdit::textChanged, field, edited);
  connect(field, &QAbstractSpinBox::editingFinished, field,
          [field] { field->Show(field->Value()); });
  return {field, [field] { return field->Value(); },
          [field](const QVariant& value) { field->Show(value.toULongLong()); }};
}

qulonglong TZelBigUpDown::Value() const {
  return std::min(text().isEmpty() ? FShown : ConvertValueToInt(text(), FKind), FMaximum);
}

void TZelBigUpDown::SetRange(TzelNumberBase kind, qulonglong maximum) {
  const qulonglong value = Value();
  FKind = kind;
  FMaximum = maximum;
  Show(value);
}

void TZelBigUpDown::Show(qulonglong value) {
  FShown = std::min(value, FMaximum);
  lineEdit()->setText(ConvertValueToStr(FShown, FKind));
}

void TZelBigUpDown::stepBy(int steps) {
  const qulonglong value = Value();
  const auto distance = static_cast<qulonglong>(std::abs(steps));
  Show(steps > 0 ? value + std::min(distance, FMaximum - value)
                 : value - std::min(distance, value));
}

QAbstractSpinBox::StepEnabled TZelBigUpDown::stepEnabled() const {
  return StepEnabled()
      .setFlag(StepUpEnabled, Value() < FMaximum)
      .setFlag(StepDownEnabled, Value() > 0);
}

QValidator::State TZelBigUpDown::validate(QString& text, int&) const {
  text = text.toUpper();
  const auto isDigit = [this](QChar c) { return DigitsOf(FKind).Characters.contains(c); };
  const bool fits = text.size() <= ConvertValueToStr(FMaximum, FKind).size() &&
                    std::ranges::all_of(text, isDigit);
  return fits ? QValidator::Acceptable : QValidator::Invalid;
}

TFieldControl TMaximumList::Control(const std::function<void()>& edited) {
  auto* const list = new TMaximumList;
  list->setMaxVisibleItems(12);
  connect(list, &QComboBox::activated, list, edited);
  return {list, [list] { return list->Value(); },
          [list](const QVariant& value) { list->Show(value.toULongLong()); }};
}

void TMaximumList::SetKind(TzelNumberBase kind) {
  if (std::exchange(FKind, kind) == kind) return;
  Show(GreatestOf(kind, std::clamp<qsizetype>(currentText().size(), 1, DigitsOf(kind).Longest)));
}

void TMaximumList::Show(qulonglong value) {
  std::set<qulonglong> values{value};
  for (qsizetype length = 1; length <= DigitsOf(FKind).Longest; ++length)
    values.insert(GreatestOf(FKind, length));
  clear();
  for (const qulonglong entry : values) addItem(ConvertValueToStr(entry, FKind), entry);
  setCurrentIndex(findData(value));
}

}  // namespace orv
