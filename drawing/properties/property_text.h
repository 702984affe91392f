// Converts the published properties of an object, and of the objects in it, to text and back.
#pragma once

#include <QByteArray>

#include "drawing/properties/published_property.h"

namespace orv {

ORVDRAWENGR_EXPORT QByteArray PropertiesToText(const TPublisher& object);

// Sets the properties that the text names and the object has. A property that refuses its value
// stays unchanged. Returns false when the text holds no properties.
ORVDRAWENGR_EXPORT bool PropertiesFromText(TPublisher& object, const QByteArray& text);

}  // namespace orv
