#include "container/tree/keys.h"

#include <algorithm>

#include "container/tree/texts.h"

namespace orv {
namespace {

bool IsList(const QVariant& value) {
  return value.metaType() == QMetaType::fromType<QVariantList>();
}

}  // namespace

QString ExtractString(const QString& values, QChar separator, qsizetype& position) {
  const qsizetype begin = position;
  const qsizetype end = values.indexOf(separator, begin);
  position = (end < 0 ? values.size() : end) + 1;
  return values.mid(begin, position - 1 - begin);
}

QStringList StringAsArray(const QString& text, QChar separator) {
  QStringList parts;
  for (qsizetype position = 0; position < text.size();)
    parts.append(ExtractString(text, separator, position));
  return parts;
}

QString ArrayAsString(const QStringList& parts, QChar separator) {
  QString text;
  for (qsizetype i = 0; i < parts.size(); ++i) {
    text += parts[i];
    if (i + 1 < parts.size() && !text.isEmpty()) text += separator;
  }
  return text;
}

QString VarArrayToKey(const QVariant& value) {
  if (!IsList(value)) return value.toString();
  QStringList texts = value.toStringList();
  for (QString& text : texts)
    if (text.isEmpty()) text = sDefaultKey;
  return texts.join(';');
}

QVariant KeyToVarArray(const QString& key) {
  const QStringList parts = StringAsArray(key, ';');
  if (parts.size() < 2) return parts.value(0);
  return QVariantList(parts.begin(), parts.end());
}

bool SameKeys(const QString& a, const QString& b) {
  const QStringList partsA = StringAsArray(a, ';');
  const QStringList partsB = StringAsArray(b, ';');
  return std::ranges::equal(partsA, partsB, [](const QString& partA, const QString& partB) {
    return partA.isEmpty() || partB.isEmpty() || partA == partB;
  });
}

bool VarEquals(const QVariant& a, const QVariant& b) {
  if (IsList(a) != IsList(b)) return false;
  return a == b && !(IsList(a) && a.toList().isEmpty());
}

bool VariantIsEmpty(const QVariant& value) {
  if (IsList(value)) return std::ranges::all_of(value.toList(), &QVariant::isNull);
  return value.isNull();
}

}  // namespace orv
