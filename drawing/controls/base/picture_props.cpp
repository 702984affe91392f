#include "drawing/controls/base/picture_props.h"

#include <QPixmap>
#include <QWidget>
#include <QtMath>

#include "drawing/painting/painter_state.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

constexpr const char* kOrientNames[] = {"zwdpoTopLeft",     "zwdpoTopRight", "zwdpoBottomLeft",
                                        "zwdpoBottomRight", "zwdpoCenter",   "zwdpoTiled",
                                        "zwdpoStretch"};

}  // namespace

int TZWDePictureProps::Bounded(int indent) {
  return std::clamp(indent, -QWIDGETSIZE_MAX, QWIDGETSIZE_MAX);
}

void TZWDePictureProps::Assign(const TZWDePicture& source) {
  if (const auto* const props = dynamic_cast<const TZWDePictureProps*>(&source)) {
    FHorizontalIndent = props->FHorizontalIndent;
    FVerticalIndent = props->FVerticalIndent;
    FOrient = props->FOrient;
    FPictureIndex = props->FPictureIndex;
  }
  // The base class reports the change, so it is called last.
  TZWDePicture::Assign(source);
}

// In documents, the names of the two indents are swapped.
void TZWDePictureProps::SaveToXML(pugi::xml_node node) const {
  TZWDePicture::SaveToXML(node);
  xml::Write(node, "Indent", FVerticalIndent);
  xml::Write(node, "Orient", FOrient);
  xml::Write(node, "Index", FPictureIndex);
  xml::Write(node, "TopIndent", FHorizontalIndent);
}

void TZWDePictureProps::LoadFromXML(pugi::xml_node node) {
  TZWDePicture::LoadFromXML(node);
  SetVerticalIndent(xml::ReadInteger(node, "Indent", FVerticalIndent));
  SetOrient(xml::ReadOrdinal(node, "Orient", FOrient, TZWDePictureOrient::zwdpoStretch));
  SetPictureIndex(xml::ReadInteger(node, "Index", FPictureIndex));
  SetHorizontalIndent(xml::ReadInteger(node, "TopIndent", FHorizontalIndent));
}

const TPropertyTable& TZWDePictureProps::Published() const {
  using T = TZWDePictureProps;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::HorizontalIndent, &T::SetHorizontalIndent>("HorizontalIndent", "Integer"),
      Publish<&T::Orient, &T::SetOrient>("Orient", "TZWDePictureOrient", "", kOrientNames),
      Publish<&T::PicturePath, &T::SetPicturePath, T>("PicturePath", "String"),
      Publish<&T::StorePicture, &T::SetStorePicture, T>("StorePicture", "Boolean", "",
                                                        kBooleanNames),
      Publish<&T::Transparent, &T::SetTransparent, T>("Transparent", "Boolean", "", kBooleanNames),
      Publish<&T::VerticalIndent, &T::SetVerticalIndent>("VerticalIndent", "Integer"),
      Publish<&T::Visible, &T::SetVisible, T>("Visible", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TZWDePictureProps", kProperties};
  return kTable;
}

void TZWDePictureProps::DrawTiles(QPainter& painter, const TRect& area, QSize size) const {
  constexpr int64_t kSmall = 1 << 16;  // in pixels
  if (int64_t{size.width()} * size.height() <= kSmall) {
    // Renders the tile at the device pixel ratio, rounded up to a whole number.
    const int ratio = qCeil(painter.device()->devicePixelRatioF());
    QPixmap tile = QPixmap::fromImage(Graphic()->Render(size * ratio));
    tile.setDevicePixelRatio(ratio);
    return painter.drawTiledPixmap(area.ToQt(), tile);
  }
  // A zoomed picture can be larger than any image, so that only the tiles that show are drawn.
  const QRectF canvas = painter.combinedTransform().inverted().mapRect(QRectF(painter.viewport()));
  const QRect shown = (painter.clipBoundingRect() & canvas).toAlignedRect() & area.ToQt();
  const auto firstBefore = [](int begin, int place, int step) {
    return begin + (place - begin) / step * step;
  };
  for (int x = firstBefore(area.Left, shown.left(), size.width()); x <= shown.right();
       x += size.width()) {
    for (int y = firstBefore(area.Top, shown.top(), size.height()); y <= shown.bottom();
         y += size.height())
      Picture().Draw(painter, QRect(QPoint(x, y), size));
  }
}

void TZWDePictureProps::Draw(QPainter& painter, const TRect& area, QSize size) const {
  if (area.IsEmpty() || size.isEmpty() || Empty()) return;
  const TPainterState state(painter);
  painter.setClipRect(area.ToQt(), Qt::IntersectClip);
  const int spareWidth = area.Width() - size.width();
  const int spareHeight = area.Height() - size.height();
  const auto draw = [&](int x, int y) {
    Picture().Draw(painter, QRectF(area.Left + x, area.Top + y, size.width(), size.height()));
  };
  using enum TZWDePictureOrient;
  switch (FOrient) {
    case zwdpoTopLeft:
      return draw(0, 0);
    case zwdpoTopRight:
      return draw(spareWidth, 0);
    case zwdpoBottomLeft:
      return draw(0, spareHeight);
    case zwdpoBottomRight:
      return draw(spareWidth, spareHeight);
    case zwdpoCenter:
      return draw(spareWidth >> 1, spareHeight >> 1);
    case zwdpoTiled:
      return DrawTiles(painter, area, size);
    case zwdpoStretch:
      return Picture().Draw(painter, area.ToQt());
  }
}

}  // namespace orv
