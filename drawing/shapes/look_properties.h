// Table entries for shape classes that publish their pen, brush, picture style or gradient.
#pragma once

#include "drawing/shapes/shape_look.h"

namespace orv {

template <typename Style>
using TStyleGetter = Style (TShapeLook::*)();

inline constexpr TPublishedProperty kBrushProperty =
    Publish<TStyleGetter<TZWDeShapeBrush&>{&TShapeLook::Brush}>("Brush", "TZWDeShapeBrush");
inline constexpr TPublishedProperty kPenProperty =
    Publish<TStyleGetter<TZWDeShapePen&>{&TShapeLook::Pen}>("Pen", "TZWDeShapePen");
inline constexpr TPublishedProperty kGradientProperty =
    Publish<TStyleGetter<TZWDeShapeGradient*>{&TShapeLook::Gradient}>("Gradient",
                                                                      "TZWDeShapeGradient");
inline constexpr TPublishedProperty kPictureStyleProperty =
    Publish<&TShapeLook::PictureStyle, &TShapeLook::SetPictureStyle>(
        "PictureStyle", "TZWDeShapePictureStyle", "", kPictureStyleNames);

}  // namespace orv
