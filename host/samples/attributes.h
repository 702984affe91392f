// The values in a sample's text. Lengths are millimetres.
#pragma once

#include <pugixml.hpp>

#include "drawing/geometry/rects.h"
#include "drawing/properties/published_property.h"

namespace orv::samples {

// Throws an exception that names the element and the reason.
[[noreturn]] void Refuse(pugi::xml_node node, const QString& reason);

// The attribute's text; empty for a missing attribute.
QString TextOf(pugi::xml_node node, const char* attribute);

// Reads points such as "10,5 40,5". Throws an exception if their number is not `count`, unless
// `count` is 0.
std::vector<TPointF> PointsOf(pugi::xml_node node, const char* attribute, size_t count = 0);

// Sets a published property for each attribute that begins with a capital, in their order.
// "Pen.Width" is a property of a part. Throws when one is unknown or refuses its value.
void SetProperties(TPublisher& object, pugi::xml_node node);

}  // namespace orv::samples
