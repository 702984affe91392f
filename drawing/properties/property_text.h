// The published properties of an object, with those of the objects in it, as text.
#pragma once

#include <QByteArray>

#include "drawing/properties/published_property.h"

namespace orv {

ORVDRAWENGR_EXPORT QByteArray PropertiesToText(const TPublisher& object);

// Sets the properties that the object has and the text names. One that refuses its value stays as
// it was. False when the text holds no properties.
ORVDRAWENGR_EXPORT bool PropertiesFromText(TPublisher& object, const QByteArray& text);

}  // namespace orv
