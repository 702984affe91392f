#include "model/devices/web/json_reply.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QVariant>
#include <algorithm>

namespace orv {
namespace {

QString TextOf(const QJsonValue& value) {
  return value.toVariant().toString();
}

QString EditorValue(const QJsonObject& editor) {
  static constexpr QStringView kWithSelection[] = {u"selectbox", u"radio"};
  static constexpr QStringView kWithValue[] = {u"spinner",   u"date",     u"time",    u"slider",
                                               u"textfield", u"combobox", u"password"};
  const QString type = editor[u"type"].toString();
  if (std::ranges::count(kWithSelection, type)) return TextOf(editor[u"selection"]);
  if (std::ranges::count(kWithValue, type)) return TextOf(editor[u"value"]);
  return {};
}

// Recursion is safe here, because the parser limits the depth of the tree.
QString Search(const QJsonObject& entry, const auto& isWanted) {
  if (entry.contains(u"id") && isWanted(TextOf(entry[u"id"])))
    if (QString value = EditorValue(entry[u"editor"].toObject()); !value.isEmpty()) return value;
  for (const QJsonValue child : entry[u"submenu"].toArray())
    if (QString value = Search(child.toObject(), isWanted); !value.isEmpty()) return value;
  return {};
}

QJsonObject MenuOf(const QString& json) {
  return QJsonDocument::fromJson(json.toUtf8()).object();
}

}  // namespace

QString FindMenuValue(const QString& json, const QString& id) {
  return Search(MenuOf(json), [&](const QString& other) { return other == id; });
}

QString FindMenuValueLike(const QString& json, const QString& word) {
  return Search(MenuOf(json),
                [&](const QString& id) { return id.contains(word, Qt::CaseInsensitive); });
}

}  // namespace orv
