#include "drawing/properties/published_property.h"

#include <QStringList>
#include <algorithm>

#include "base/number_text.h"

namespace orv {
namespace {

bool IsNamed(const char* name, QStringView text) {
  return text.compare(QLatin1String(name), Qt::CaseInsensitive) == 0;
}

// Returns the index of the name in `members`, or -1.
int MemberOf(std::span<const char* const> members, QStringView text) {
  const auto found =
      std::ranges::find_if(members, [&](const char* name) { return IsNamed(name, text); });
  return found == members.end() ? -1 : static_cast<int>(found - members.begin());
}

QString MemberNames(std::span<const char* const> members, uint64_t bits) {
  QStringList names;
  for (size_t i = 0; i < members.size(); ++i) {
    if (bits >> i & 1) names += QString::fromLatin1(members[i]);
  }
  return '[' + names.join(',') + ']';
}

// Returns a bit for each word that names a member. Unknown words are skipped.
uint64_t MemberBits(std::span<const char* const> members, const QString& text) {
  uint64_t bits = 0;
  QString words = text;
  for (const char separator : {'[', ']', ','}) words.replace(separator, ' ');
  for (const QString& word : words.split(' ', Qt::SkipEmptyParts)) {
    const int member = MemberOf(members, word);
    if (member >= 0) bits |= uint64_t{1} << member;
  }
  return bits;
}

// Converts the text to an integer. The result is invalid when it is no integer between the limits.
QVariant IntegerWithin(const QString& text, int64_t min, uint64_t max) {
  bool isNumber = false;
  if (text.startsWith('-')) {
    const qlonglong value = text.toLongLong(&isNumber);
    return isNumber && value >= min ? value : QVariant();
  }
  const qulonglong value = text.toULongLong(&isNumber);
  return isNumber && value <= max ? value : QVariant();
}

}  // namespace

QString TPublishedProperty::Text(const TPublisher& object) const {
  const QVariant value = Get(object);
  switch (Kind) {
    case TTypeKind::tkFloat:
      return QString::fromStdString(base::FormatReal(value.toDouble()));
    case TTypeKind::tkEnumeration: {
      const auto ordinal = static_cast<size_t>(value.toInt());
      return ordinal < Members.size() ? QString::fromLatin1(Members[ordinal]) : QString();
    }
    case TTypeKind::tkSet:
      return MemberNames(Members, value.toULongLong());
    case TTypeKind::tkClass: {
      const auto* const publisher = value.value<TPublisher*>();
      return publisher ? '(' + QString::fromLatin1(publisher->Published().ClassName) + ')'
                       : QString();
    }
    case TTypeKind::tkInteger:
    case TTypeKind::tkString:
      break;
  }
  return value.toString();
}

bool TPublishedProperty::SetText(TPublisher& object, const QString& text) const {
  if (!Set) return false;
  switch (Kind) {
    case TTypeKind::tkInteger: {
      const QVariant value = IntegerWithin(text.trimmed(), Min, Max);
      if (value.isValid()) Set(object, value);
      return value.isValid();
    }
    case TTypeKind::tkFloat: {
      const auto value = base::ParseReal(text.toStdString());
      if (value) Set(object, *value);
      return value.has_value();
    }
    case TTypeKind::tkEnumeration: {
      const int member = MemberOf(Members, text);
      if (member >= 0) Set(object, member);
      return member >= 0;
    }
    case TTypeKind::tkSet:
      Set(object, qulonglong{MemberBits(Members, text)});
      return true;
    case TTypeKind::tkString:
      Set(object, text);
      return true;
    case TTypeKind::tkClass:
      break;
  }
  return false;
}

const TPublishedProperty* TPropertyTable::Find(QStringView name) const {
  for (const TPropertyTable* table = this; table; table = table->Base) {
    for (const TPublishedProperty& property : table->Own) {
      if (IsNamed(property.Name, name)) return &property;
    }
  }
  return nullptr;
}

std::vector<const TPublishedProperty*> TPropertyTable::All() const {
  std::vector<const TPublishedProperty*> all;
  for (const TPropertyTable* table = this; table; table = table->Base) {
    for (const TPublishedProperty& property : table->Own) {
      // A class may publish a property of its base class again with other details. Only the new one
      // is listed.
      if (Find(QString::fromLatin1(property.Name)) == &property) all.push_back(&property);
    }
  }
  std::ranges::sort(all,
                    [](const auto* a, const auto* b) { return qstricmp(a->Name, b->Name) < 0; });
  return all;
}

}  // namespace orv
