#include "drawing/frame/control/picture_props.h"

#include <QPainter>
#include <QPixmap>

#include "base/scope_guard.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

constexpr const char* kOrientNames[] = {"zwdpoTopLeft",     "zwdpoTopRight", "zwdpoBottomLeft",
                                        "zwdpoBottomRight", "zwdpoCenter",   "zwdpoTiled",
                                        "zwdpoStretch"};

// A property that the picture holder has, which publishes nothing itself.
template <auto Getter, auto Setter>
constexpr TPublishedProperty Held(const char* name, const char* typeName, TTypeKind kind,
                                  std::span<const char* const> members = {}) {
  using Value = std::remove_cvref_t<std::invoke_result_t<decltype(Getter), TZWDePictureProps&>>;
  return {name,
          typeName,
          "",
          kind,
          members,
          [](const TPublisher& object) -> QVariant {
            return std::invoke(Getter, static_cast<const TZWDePictureProps&>(object));
          },
          [](TPublisher& object, const QVariant& value) {
            std::invoke(Setter, static_cast<TZWDePictureProps&>(object), value.value<Value>());
          }};
}

}  // namespace

void TZWDePictureProps::Assign(const TZWDePicture& source) {
  TZWDePicture::Assign(source);
  const auto* const props = dynamic_cast<const TZWDePictureProps*>(&source);
  if (!props) return;
  FHorizontalIndent = props->FHorizontalIndent;
  FVerticalIndent = props->FVerticalIndent;
  FOrient = props->FOrient;
  FPictureIndex = props->FPictureIndex;
}

// The names of the two indents are crossed in the documents.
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
  using Props = TZWDePictureProps;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&Props::HorizontalIndent, &Props::SetHorizontalIndent>("HorizontalIndent", "Integer"),
      Publish<&Props::Orient, &Props::SetOrient>("Orient", "TZWDePictureOrient", "", kOrientNames),
      Held<&Props::PicturePath, &Props::SetPicturePath>("PicturePath", "String",
                                                        TTypeKind::tkString),
      Held<&Props::StorePicture, &Props::SetStorePicture>("StorePicture", "Boolean",
                                                          TTypeKind::tkEnumeration, kBooleanNames),
      Held<&Props::Transparent, &Props::SetTransparent>("Transparent", "Boolean",
                                                        TTypeKind::tkEnumeration, kBooleanNames),
      Publish<&Props::VerticalIndent, &Props::SetVerticalIndent>("VerticalIndent", "Integer"),
      Held<&Props::Visible, &Props::SetVisible>("Visible", "Boolean", TTypeKind::tkEnumeration,
                                                kBooleanNames)};
  static constexpr TPropertyTable kTable{"TZWDePictureProps", kProperties};
  return kTable;
}

void TZWDePictureProps::Draw(QPainter& painter, const TRect& area, QSize size) const {
  if (area.IsEmpty() || size.isEmpty() || Empty()) return;
  painter.save();
  const base::ScopeGuard restore([&] { painter.restore(); });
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
      return painter.drawTiledPixmap(area.ToQt(), QPixmap::fromImage(Graphic()->Render(size)));
    case zwdpoStretch:
      return Picture().Draw(painter, area.ToQt());
  }
}

}  // namespace orv
