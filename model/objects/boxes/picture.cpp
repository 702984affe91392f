#include "model/objects/boxes/picture.h"

#include "drawing/painting/extended_pen.h"
#include "model/document/links/data_link.h"
#include "model/document/parts/document.h"
#include "model/document/settings/layout_properties.h"
#include "model/objects/outlines/verifier_property.h"

namespace orv {

using enum TZWDeShapeStyle;

namespace {

TInk EmptyFrameInk(double zoom) {
  TZWDeShapePen pen;
  pen.AssignRec({.Style = TPenStyle::psDot, .Width = 0.1f});
  return {CreateExtendedPen(pen, zoom, TzelLineShape::zelLshRounded), {}, TPenMode::pmMergePenNot};
}

}  // namespace

const TZWDeShapeClass TzelPicture::kClass{"TzelPicture",
                                          [] { return ShapePtr(MakeShape<TzelPicture>()); }};

TzelPicture::TzelPicture() {
  SetShapeStyle(ShapeStyle() - TZWDeShapeStyles{zwssUsesBrush, zwssUsesPen} +
                TZWDeShapeStyles{zwssUsesPicture, zwssPictureColorSplit});
}

QString TzelPicture::CompletePath(QString name) const {
  // Databases pad fields of a fixed length with blanks.
  while (name.endsWith(u' ')) name.chop(1);
  IzelDocument* const document = DocumentOf(*this);
  if (!document || name.isEmpty() || name == Picture().PicturePath()) return name;
  const TzelLayoutProperties& layout = document->LayoutProperties();
  // The path may come from Windows or from Linux.
  const qsizetype folderEnd = std::max(name.lastIndexOf(u'/'), name.lastIndexOf(u'\\'));
  if (name.lastIndexOf(u'.') <= folderEnd) name += layout.DefaultPictureExt();
  return folderEnd < 0 ? layout.DefaultPicturePath() + name : name;
}

void TzelPicture::OnLinkedSourceDataChange() {
  const IzelDocument* const document = DocumentOf(*this);
  if (document && document->GetDBState().Contains(DBState::odbInCheck)) return;
  const TShapeUpdate update(*this);
  TzelCustomRectangle::OnLinkedSourceDataChange();
  const QString path = CompletePath(GetDataLink()->GetText());
  Picture().SetPicturePath(path);
  try {
    Picture().LoadFromFile(path);
  } catch (const std::exception&) {
    Picture().LoadEmptyPicture();
  }
}

void TzelPicture::AdjustFrame() {
  constexpr double kTolerance = 0.0001;
  const TZWDePicture& picture = Picture();
  if (!picture.KeepRatio() || PictureStyle() != TZWDeShapePictureStyle::zwdspStretch ||
      picture.Empty())
    return;
  const TRectF r = GetBounds();
  const double surplus =
      double{r.Width()} / picture.Width() - double{r.Height()} / picture.Height();
  if (std::abs(surplus) <= kTolerance) return;
  const double halfWidth = (surplus > 0 ? r.Height() * picture.WHRatio() : r.Width()) / 2;
  const double halfHeight = halfWidth / picture.WHRatio();
  const TPointF center = r.Center();
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  action.NotifyUndo();
  SetBounds(
      {center.x - halfWidth, center.y - halfHeight, center.x + halfWidth, center.y + halfHeight});
}

bool TzelPicture::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  return box::Contains(GetBounds().Grown(std::max(fuzz, 0.0f)), Rotation(), p);
}

void TzelPicture::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                        const TzelDeviceCapsInfo* device) {
  TRectF frame = GetBounds();
  if (frame.IsEmpty()) return;
  if (device && rotation == 0)
    frame.Bottom = static_cast<float>(frame.Top + frame.Height() * device->CorrectionFactorY);
  const TPlacement place{x, y, zoom};
  const TRect r = place.Box(frame);
  const TPainterState state(canvas);
  TurnCanvas(canvas, place, rotation);
  // The placeholder and the dotted frame are only drawn on the screen. It is not an error when a
  // record has no picture.
  const IzelDocument* const document = DocumentOf(*this);
  if (!HasFilling() && document && document->GetDBState().Contains(DBState::odbInPrinting)) return;
  if (r.IsEmpty() || !(HasFilling() || HasEmptyPicture()))
    return EmptyFrameInk(zoom).DrawRectangle(canvas, AtLeastALine(r), device);
  PaintFilling(canvas, RectanglePath(r), r, zoom, device, IsGreyed());
  if (CrossedOut) CrossOut(canvas, r, device);
}

void TzelPicture::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelCustomRectangle::LoadFromXML(node, keepID);
  // Some files contain the angle at which the drawing was last painted. It is reset, because Paint
  // rotates the canvas.
  Picture().SetRotation(0);
}

const TPropertyTable& TzelPicture::Published() const {
  static constexpr TPublishedProperty kProperties[] = {
      kColorManagementProperty<TzelPrintableObject>,
      kDataBehaviorProperty,
      kDataLinkProperty<TzelPrintableObject>,
      DitherModeProperty(),
      kPictureStyleProperty,
      VerifierProperty("")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomRectangle::Published()};
  return kTable;
}

}  // namespace orv
