// The values in a sample's text. Lengths are millimetres.
#pragma once

#include <pugixml.hpp>

#include "drawing/geometry/rects.h"
#include "drawing/properties/published_property.h"

namespace orv::samples {

// Throws, naming the element.
[[noreturn]] void Refuse(pugi::xml_node node, const QString& reason);

// Empty for one that is missing.
QString TextOf(pugi::xml_node node, const char* attribute);

// "10,5 40,5". Throws when there are not `count` points, unless that is 0.
std::vector<TPointF> PointsOf(pugi::xml_node node, const char* attribute, size_t count = 0);

// Sets a published property for each attribute that begins with a capital, in their order.
// "Pen.Width" is a property of a part. Throws when one is unknown or refuses its value.
void SetProperties(TPublisher& object, pugi::xml_node node);

}  // namespace orv::samples
