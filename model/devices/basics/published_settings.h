// Short forms for the lines of a device's table of published properties.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

// Publishes a property whose type is bool, a number or QString.
template <auto Getter, auto Setter = nullptr, typename Owner = void>
constexpr TPublishedProperty PublishSetting(const char* name, const char* category = "") {
  using Type = typename published::Accessor<decltype(Getter)>::Type;
  if constexpr (std::is_same_v<Type, bool>)
    return Publish<Getter, Setter, Owner>(name, "Boolean", category, kBooleanNames);
  else if constexpr (std::is_same_v<Type, QString>)
    return Publish<Getter, Setter, Owner>(name, "string", category);
  else
    return Publish<Getter, Setter, Owner>(name, std::is_integral_v<Type> ? "Integer" : "Double",
                                          category);
}

}  // namespace orv
