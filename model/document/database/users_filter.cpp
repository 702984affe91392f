#include "model/document/database/users_filter.h"

#include <QDateTime>

#include "container/datasets/filter_text.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// The signs in the order of TComparison.
constexpr const char* kSigns[] = {"=", "<>", "<", "<=", ">", ">=", " LIKE "};

QString StoredText(QMetaType type, const QString& text) {
  const QVariant value = ValueOf(text, type);
  if (value.isNull()) return text;
  if (value.typeId() != QMetaType::QDateTime) return value.toString();
  // Records hold dates in the local time zone.
  const QDateTime moment = value.toDateTime();
  return QVariant(QDateTime(moment.date(), moment.time())).toString();
}

}  // namespace

QString StoredFilter(TDataSet& records, const QString& filter) {
  QStringList alternatives;
  for (const std::vector<TFilterTerm>& terms : ParseFilter(filter)) {
    QStringList conditions;
    for (const auto& [name, text, comparison] : terms) {
      const TField* const field = records.FindField(name);
      const bool isPattern = comparison == TComparison::Like;
      const QString value = field && !isPattern ? StoredText(field->DataType(), text) : text;
      conditions += u'[' + name + u']' + kSigns[static_cast<int>(comparison)] + FilterValue(value);
    }
    alternatives += conditions.join(u" AND "_s);
  }
  return alternatives.join(u" OR "_s);
}

}  // namespace orv
