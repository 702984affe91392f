#include "drawing/properties/property_text.h"

#include <QJsonDocument>
#include <QJsonObject>

namespace orv {
namespace {

QJsonObject ToJson(const TPublisher& object) {
  QJsonObject json;
  for (const TPublishedProperty* const property : object.Published().All()) {
    if (property->Kind != TTypeKind::tkClass) {
      json[property->Name] = property->Text(object);
    } else if (const auto* const part = property->Get(object).value<TPublisher*>()) {
      json[property->Name] = ToJson(*part);
    }
  }
  return json;
}

void FromJson(TPublisher& object, const QJsonObject& json) {
  for (const TPublishedProperty* const property : object.Published().All()) {
    const QJsonValue value = json[QLatin1String(property->Name)];
    if (property->Kind == TTypeKind::tkClass) {
      auto* const part = property->Get(object).value<TPublisher*>();
      if (part && value.isObject()) FromJson(*part, value.toObject());
    } else if (value.isString()) {
      try {
        property->SetText(object, value.toString());
      } catch (const std::exception&) {
        // A setter may refuse its value, for example when a picture's file no longer exists.
      }
    }
  }
}

}  // namespace

QByteArray PropertiesToText(const TPublisher& object) {
  return QJsonDocument(QJsonObject{{QLatin1String(object.Published().ClassName), ToJson(object)}})
      .toJson();
}

bool PropertiesFromText(TPublisher& object, const QByteArray& text) {
  const QJsonObject json = QJsonDocument::fromJson(text).object();
  if (json.size() != 1 || !json.begin().value().isObject()) return false;
  FromJson(object, json.begin().value().toObject());
  return true;
}

}  // namespace orv
