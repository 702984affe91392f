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

// The parser limits the depth of the tree.
QString Search(const QJsonObject& entry, const QString& id) {
  if (entry.contains(u"id") && TextOf(entry[u"id"]) == id)
    if (QString value = EditorValue(entry[u"editor"].toObject()); !value.isEmpty()) return value;
  for (const QJsonValue child : entry[u"submenu"].toArray())
    if (QString value = Search(child.toObject(), id); !value.isEmpty()) return value;
  return {};
}

}  // namespace

QString FindMenuValue(const QString& json, const QString& id) {
  return Search(QJsonDocument::fromJson(json.toUtf8()).object(), id);
}

}  // namespace orv
