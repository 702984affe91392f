// Text that the printer sets in a font of its own.
#pragma once

#include <QPaintEngine>
#include <QPainterPath>
#include <optional>

#include "platform/graphics/device_context.h"

namespace orv {

// A piece of a line. Qt cuts lines wherever the script or its substitute font changes.
class TDeviceText {
 public:
  // Nothing unless the printer has the font, its style, the characters and the colour, and the text
  // is turned by quarters.
  static std::optional<TDeviceText> From(const platform::DeviceContext& context, QPointF origin,
                                         const QTextItem& item, const QTransform& transform,
                                         platform::COLORREF color);

  // Takes the piece if it continues this one, and one face has the characters of both.
  bool Append(const platform::DeviceContext& context, const TDeviceText& next);

  platform::Text Text() const;

 private:
  platform::Text FText;
  QPointF FStart, FEnd;  // on the page, as Qt measures the text
  QPainterPath FOutlines;  // on the page; empty for a font that only the printer has
};

}  // namespace orv
