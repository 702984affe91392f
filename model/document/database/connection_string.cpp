#include "model/document/database/connection_string.h"

#include <QStringList>
#include <algorithm>

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr QStringView kOpeningQuotes = u"\"'{";
constexpr QStringView kClosingQuotes = u"\"'}";

QString TakeQuoted(QStringView& text, QChar closing) {
  QString value;
  do {
    qsizetype end = text.indexOf(closing, 1);
    if (end < 0) end = text.size();
    value += text.sliced(1, end - 1);
    text = text.mid(end + 1);
    if (text.startsWith(closing)) value += closing;
  } while (text.startsWith(closing));
  return value;
}

// Removes the value and the ";" behind it from the text, and returns the value.
QString TakeValue(QStringView& text) {
  text = text.trimmed();
  const qsizetype quote = text.isEmpty() ? -1 : kOpeningQuotes.indexOf(text.front());
  const QString quoted = quote < 0 ? QString() : TakeQuoted(text, kClosingQuotes[quote]);
  const qsizetype end = text.contains(u';') ? text.indexOf(u';') : text.size();
  const QStringView plain = text.first(end).trimmed();
  text = text.mid(end + 1);
  return quote < 0 ? plain.toString() : quoted;
}

bool NeedsQuotes(const QString& value) {
  return value.contains(u';') || value != value.trimmed() ||
         (!value.isEmpty() && kOpeningQuotes.contains(value.front()));
}

}  // namespace

TConnectionString::TConnectionString(QStringView text) {
  for (qsizetype equals; (equals = text.indexOf(u'=')) >= 0;) {
    const QStringView before = text.first(equals);
    const QString key = before.sliced(before.lastIndexOf(u';') + 1).trimmed().toString();
    text = text.sliced(equals + 1);
    SetValue(key, TakeValue(text));
  }
}

QString TConnectionString::Value(QStringView key) const {
  for (const auto& [name, value] : FPairs) {
    if (key.compare(name, Qt::CaseInsensitive) == 0) return value;
  }
  return {};
}

QString TConnectionString::Value(std::initializer_list<QStringView> keys) const {
  for (const QStringView key : keys) {
    if (QString value = Value(key); !value.isEmpty()) return value;
  }
  return {};
}

void TConnectionString::SetValue(const QString& key, const QString& value) {
  const auto pair = std::ranges::find_if(FPairs, [&](const auto& candidate) {
    return key.compare(candidate.first, Qt::CaseInsensitive) == 0;
  });
  if (pair == FPairs.end())
    FPairs.emplace_back(key, value);
  else
    pair->second = value;
}

void TConnectionString::Remove(QStringView key) {
  std::erase_if(
      FPairs, [&](const auto& pair) { return key.compare(pair.first, Qt::CaseInsensitive) == 0; });
}

void TConnectionString::Merge(const TConnectionString& other) {
  for (const auto& [key, value] : other.FPairs) SetValue(key, value);
}

QString TConnectionString::Text() const {
  QStringList pairs;
  for (const auto& [key, value] : FPairs) {
    const QString quoted = u'"' + QString(value).replace(u'"', u"\"\""_s) + u'"';
    pairs.append(key + u'=' + (NeedsQuotes(value) ? quoted : value));
  }
  return pairs.join(u';');
}

}  // namespace orv
