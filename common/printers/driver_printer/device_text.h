// A text that is printed with a font of the printer itself.
#pragma once

#include <QPaintEngine>
#include <QPainterPath>
#include <optional>

#include "platform/graphics/device_context.h"

namespace orv {

// A piece of a line. Qt cuts lines wherever the script or its substitute font changes.
class TDeviceText {
 public:
  // Returns nullopt unless the printer has the font with its style, characters and colour. The text
  // can only be rotated by multiples of 90 degrees.
  static std::optional<TDeviceText> From(const platform::DeviceContext& context, QPointF origin,
                                         const QTextItem& item, const QTransform& transform,
                                         platform::COLORREF color);

  // Appends a piece of text if it continues this one, and a single font face contains the
  // characters of both.
  bool Append(const platform::DeviceContext& context, const TDeviceText& next);

  platform::Text Text() const;

 private:
  platform::Text FText;
  QPointF FStart, FEnd;    // on the page, as Qt measures the text
  QPainterPath FOutlines;  // position on the page; empty for a font that only the printer has
};

}  // namespace orv
