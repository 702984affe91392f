// The published properties that label objects inherit from their base classes.
#pragma once

#include "drawing/shapes/look_properties.h"
#include "model/document/roots/common_properties.h"
#include "model/document/roots/printable_object.h"

namespace orv {

// `Object` is TzelPrintableObject or TzelPackage, here and below.
template <typename Object>
inline constexpr TPublishedProperty kInvisibleProperty =
    Publish<&Object::GetInvisible, &Object::SetInvisible, Object>("Invisible", "Boolean", "",
                                                                  kBooleanNames);
template <typename Object>
inline constexpr TPublishedProperty kQuillanNameProperty =
    Publish<&Object::GetQuillanName, &Object::SetQuillanName, Object>("QuillanName", "string");
template <typename Object>
inline constexpr TPublishedProperty kDataLinkProperty =
    Publish<&Object::GetDataLink, nullptr, Object>("DataLink", "TzelDatalink");

using TColorManagementGetter = TzelColorManagementProperties& (TDrawnObject::*)();
template <typename Object>
inline constexpr TPublishedProperty kColorManagementProperty =
    Publish<TColorManagementGetter{&TDrawnObject::GetColorManagementProperties}, nullptr, Object>(
        "ColorManagementProperties", "TzelColorManagementProperties");

inline constexpr TPublishedProperty kDataBehaviorProperty =
    Publish<&TZWDeShapeBase::GetDataBehavior, &TZWDeShapeBase::SetDataBehavior>(
        "DataBehavior", "TzelDataBehavior", "", kDataBehaviorNames);

}  // namespace orv
