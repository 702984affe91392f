#include "model/objects/printer_code/ruvo.h"

#include "common/lists/string_list_ex.h"
#include "drawing/fonts/font_face.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/document.h"
#include "model/objects/outlines/ink.h"

namespace orv {

using enum TZWDeShapeStyle;

namespace {

constexpr TColor kGradientBegin{0xF8DCC5};
constexpr TColor kGradientEnd{0xF5B687};
constexpr int kCornersPerSide = 10;
constexpr double kCaptionSize = 5;
constexpr double kCaptionRise = 1.6;
constexpr double kCaptionAngle = 45;

constexpr const char* kPositionNames[] = {"zelruvoNatural", "zelruvoBeginning",
                                          "zelruvoAfterJobStart", "zelruvoBeforeQuantity",
                                          "zelruvoAtEnd"};

QPainterPath RoundedPath(const TRect& r, int cornerSize) {
  QPainterPath path;
  path.addRoundedRect(r.ToQt(), cornerSize / 2.0, cornerSize / 2.0);
  return path;
}

QStringList SplitLines(const QString& text) {
  TStringListEx lines;
  lines.SetText(text);
  return lines.Strings();
}

void PaintCaption(QPainter& canvas, const TRect& tile, double zoom) {
  const int size = RoundToEven(kCaptionSize * zoom);
  if (size < 1) return;
  QFont font = FontOf(QStringLiteral("Tahoma"));
  font.setPixelSize(size);
  canvas.setFont(font);
  canvas.setPen(Qt::black);
  canvas.translate(tile.Left + size / 3, tile.Bottom - RoundToEven(size * kCaptionRise));
  canvas.rotate(-kCaptionAngle);
  canvas.drawText(0, canvas.fontMetrics().ascent(), QStringLiteral("Ruvo"));
}

}  // namespace

const TZWDeShapeClass TzelRuvo::kClass{"TzelRuvo", [] { return ShapePtr(MakeShape<TzelRuvo>()); }};

TzelRuvo::TzelRuvo() {
  SetShapeStyle(ShapeStyle() + zwssSingleClickCreation - zwssCanRotate);
  UpdateExtraHandles();
  SetBox(GetDefaultBounds());
  SetTileColors();
}

void TzelRuvo::TakeLayerDefaults(const TzelLayerObjectsDefaultProperties&, IzelDocument&) {
  SetTileColors();
}

void TzelRuvo::SetTileColors() {
  Gradient()->SetColorBegin(kGradientBegin);
  Gradient()->SetColorEnd(kGradientEnd);
  Gradient()->SetStyle(TZWDeShapeGradientStyle::zwdgsRadialL);
}

void TzelRuvo::SetLines(const QStringList& value) {
  SetRecorded(*this, FLines, value, "Lines");
}

QString TzelRuvo::LinesText() const {
  return TStringListEx(FLines).Text();
}

void TzelRuvo::SetLinesText(const QString& value) {
  SetLines(SplitLines(value));
}

void TzelRuvo::SetRuvoCodePosition(TRuvoCodePosition value) {
  SetRecorded(*this, FRuvoCodePosition, value, "CodePosition");
}

TRectF TzelRuvo::DraggedBox(const TRectF& r, int index, TPointF move) const {
  const TRectF dragged = TzelCustomRectangle::DraggedBox(r, index, move);
  return {dragged.Left, dragged.Top, dragged.Left + kSide, dragged.Top + kSide};
}

bool TzelRuvo::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  return box::Contains(GetBounds().Grown(std::max(fuzz, 0.0f)), 0, p);
}

void TzelRuvo::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                     const TzelDeviceCapsInfo* device) {
  // The tile only marks the code in the designer. It is not printed.
  const IzelDocument* const document = DocumentOf(*this);
  if (document && document->GetDBState().Contains(DBState::odbInPrinting)) return;
  const TRect r = TPlacement{x, y, zoom}.Box(GetBounds());
  if (r.IsEmpty()) return;
  const int cornerSize = r.Width() / kCornersPerSide;
  const TPainterState state(canvas);
  canvas.setClipPath(RoundedPath(r, cornerSize), Qt::IntersectClip);
  if (HasGradient()) Gradient()->Paint(canvas, r);
  TInk::Of(*this, zoom)
      .PenAlone()
      .Draw(canvas, RoundedPath({r.Left, r.Top + 1, r.Right - 1, r.Bottom - 1}, cornerSize),
            device);
  PaintCaption(canvas, r, zoom);
}

void TzelRuvo::Assign(const TZWDeShapeBase& source) {
  TzelVariableObject::Assign(source);
  if (const auto* const block = dynamic_cast<const TzelRuvo*>(&source)) {
    SetLines(block->FLines);
    SetRuvoCodePosition(block->FRuvoCodePosition);
  }
}

void TzelRuvo::LoadFromXML(pugi::xml_node node, bool keepID) {
  TzelCustomRectangle::LoadFromXML(node, keepID);
  FLines = SplitLines(xml::ReadText(node, "Lines"));
  FRuvoCodePosition =
      xml::ReadOrdinal(node, "CodePosition", FRuvoCodePosition, TRuvoCodePosition::zelruvoAtEnd);
}

void TzelRuvo::SaveToXML(pugi::xml_node node) const {
  TzelCustomRectangle::SaveToXML(node);
  xml::Write(node, "Lines", LinesText());
  xml::Write(node, "CodePosition", FRuvoCodePosition);
}

const TPropertyTable& TzelRuvo::Published() const {
  using T = TzelRuvo;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::LinesText, &T::SetLinesText>("Lines", "string"),
      Publish<&T::CodePosition, &T::SetRuvoCodePosition>("CodePosition", "TRuvoCodePosition", "",
                                                         kPositionNames)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomRectangle::Published()};
  return kTable;
}

}  // namespace orv
