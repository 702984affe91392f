// How a surface places its page in the window: zooming, scrolling, and the positions of shapes.
#include <QWheelEvent>

#include "base/scope_guard.h"
#include "drawing/geometry/convert.h"
#include "drawing/surface/surface.h"

namespace orv {

using enum TZWDeScrollbarKind;

TRectF TZWDeSurface::GetLayerRect() const {
  return {0, 0, FLayerProperties.Width(), FLayerProperties.Height()};
}

TZWDeSurface::TLayerBounds TZWDeSurface::LayerBounds() const {
  TLayerBounds bounds{GetClientRect(), {}};
  if (bounds.Client.IsEmpty()) return bounds;
  const TRect room = GetPaintRect();
  const auto place = [&](double page, int begin, int end) {
    return begin + std::max(RoundToEven((end - begin - page) / 2), Indent());
  };
  bounds.Page = GetLayerRect();
  bounds.Page.Zoom(GetZoom());
  bounds.Page = bounds.Page.Moved(
      static_cast<float>(place(bounds.Page.Width(), room.Left, room.Right) + FHorizontalPos),
      static_cast<float>(place(bounds.Page.Height(), room.Top, room.Bottom) + FVerticalPos));
  return bounds;
}

TRectF TZWDeSurface::GetNominalViewRect() const {
  return LayerBounds().Page.Moved(static_cast<float>(-FHorizontalPos),
                                  static_cast<float>(-FVerticalPos));
}

TRectF TZWDeSurface::GetViewRect() const {
  const TLayerBounds bounds = LayerBounds();
  TRectF view = TZWDeUtils::Rect(bounds.Client).Moved(-bounds.Page.Left, -bounds.Page.Top);
  view.Zoom(1 / GetZoom());
  return view;
}

TPointF TZWDeSurface::ScreenToWorld(TPointF p) const {
  return LayerBounds().Page.TopLeft() + ClientToPage(p);
}

TPointF TZWDeSurface::ClientToPage(TPointF p) const {
  TPointF onPage = p - LayerBounds().Page.TopLeft();
  onPage.Zoom(1 / GetZoom());
  return onPage;
}

TPointF TZWDeSurface::PageToClient(TPointF p) const {
  p.Zoom(GetZoom());
  return p + LayerBounds().Page.TopLeft();
}

void TZWDeSurface::SetZoom(int value) {
  value = std::clamp(value, 1, 10000);
  if (value == FZoom) return;
  {
    const TSurfaceUpdate update(*this);
    const TRectF before = GetNominalViewRect();
    const TPointF corner((FHorizontalPos + before.Left) / GetZoom(),
                         (FVerticalPos + before.Top) / GetZoom());
    const double growth = double(value) / FZoom;
    FZoom = value;
    const TRectF after = GetNominalViewRect();
    // The corner's position at 100 % is scaled by the ratio of the two zoom levels. So the page
    // drifts when neither of them is 100.
    const auto offset = [&](float from, float start) {
      return from <= 0 ? RoundToEven(std::trunc(from * growth - start)) : 0;
    };
    SetLayerOffset(offset(corner.x, after.Left), offset(corner.y, after.Top));
    Changed(true);
  }
  Notify(nullptr, &TZWDeSurfaceClient::DoZoom, OnZoom);
}

void TZWDeSurface::ZoomRect(const TRectF& r) {
  const TRect part = TZWDeUtils::Rect(r);
  const TRect client = GetClientRect();
  if (part.IsEmpty() || client.IsEmpty() || part == client) return;
  const double factor =
      std::max(double(client.Width()) / part.Width(), double(client.Height()) / part.Height());
  if (factor == GetZoom()) return;
  const TSurfaceUpdate update(*this);
  SetZoom(RoundToEven(factor * 100));
  const TRectF page = GetNominalViewRect();
  SetLayerOffset(RoundToEven(-(GetZoom() * r.Left + page.Left)),
                 RoundToEven(-(GetZoom() * r.Top + page.Top)));
}

TPoint TZWDeSurface::ValidateLayerOffset(TPoint offset) const {
  const TRect room = GetPaintRect().Grown(-Indent());
  const TRect page = PageOnScreen();
  // The page can be scrolled until its far edge reaches the indent.
  return {std::clamp(offset.x, std::min(room.Width() - page.Width(), 0), 0),
          std::clamp(offset.y, std::min(room.Height() - page.Height(), 0), 0)};
}

void TZWDeSurface::SetLayerOffset(int horizontal, int vertical) {
  const TPoint offset = ValidateLayerOffset({horizontal, vertical});
  if (offset == TPoint{FHorizontalPos, FVerticalPos}) return;
  FHorizontalPos = offset.x;
  FVerticalPos = offset.y;
  Changed(false);
}

void TZWDeSurface::SetShowScrollbars(bool value) {
  if (value == FShowScrollbars) return;
  FShowScrollbars = value;
  Changed(false);
}

void TZWDeSurface::UpdateScrollBars() {
  if (std::exchange(FIsScrolling, true)) return;
  const base::ScopeGuard done([this] { FIsScrolling = false; });
  const TRect page = PageOnScreen();
  const TRect room = GetPaintRect().Grown(-Indent());
  // Returns the space without scroll bars. Each scroll bar reduces the space for the other.
  const int barHeight = GetHorzScrollbarHeight();
  const int barWidth = GetVertScrollbarWidth();
  int width = room.Width() + (IsVertScrollBarVisible() ? barWidth : 0);
  int height = room.Height() + (IsHorzScrollBarVisible() ? barHeight : 0);
  const bool needsVert =
      height < page.Height() || (width < page.Width() && height - barHeight < page.Height());
  if (needsVert) width -= barWidth;
  const bool needsHorz = width < page.Width();
  if (needsHorz) height -= barHeight;

  const auto set = [&](TZWDeScrollbarKind kind, bool isNeeded, int shown, int length, int& pos) {
    const bool isVisible = FShowScrollbars && isNeeded;
    TZWDeScrollInfo info = GetScrollbarInfo(kind);
    // Without scroll bars, the page can still be scrolled with the mouse wheel and by callers.
    if (info.Visible && !isVisible) pos = 0;
    info.Min = 0;
    info.Max = isVisible ? length : 0;
    info.Page = isVisible ? std::max(shown, 0) : 1;
    info.Pos = isVisible ? -pos : 0;
    info.SmallChange = 10;
    info.LargeChange = std::max(info.Page / 10, 20);
    info.Visible = isVisible;
    SetScrollbarInfo(kind, info);
  };
  set(zwdskHorizontal, needsHorz, width, page.Width(), FHorizontalPos);
  set(zwdskVertical, needsVert, height, page.Height(), FVerticalPos);
  const TPoint offset = ValidateLayerOffset({FHorizontalPos, FVerticalPos});
  FHorizontalPos = offset.x;
  FVerticalPos = offset.y;
}

void TZWDeSurface::DoScrollerPositionChanged(TZWDeScrollbarKind kind, int, int newPos) {
  if (FIsScrolling) return;
  kind == zwdskHorizontal ? SetHorizontalPos(-newPos) : SetVerticalPos(-newPos);
}

void TZWDeSurface::ClientResized() {
  if (!FIsScrolling) ShowChanges();
}

void TZWDeSurface::wheelEvent(QWheelEvent* event) {
  const int delta = event->angleDelta().y();
  const bool isCtrl = event->modifiers().testFlag(Qt::ControlModifier);
  if (isCtrl && !event->modifiers().testFlag(Qt::ShiftModifier)) return DoMouseWheelZoom(delta);
  // Touch pads send many small movements where a wheel sends a notch.
  constexpr int kNotch = 120;
  const auto step = [&](TZWDeScrollbarKind kind) {
    const double steps = std::clamp(double(delta) / kNotch, -1.0, 1.0);
    return RoundToEven(3 * Scrollbar(kind).SmallChange() * steps);
  };
  if (isCtrl) {
    SetHorizontalPos(FHorizontalPos + step(zwdskVertical));
  } else {
    SetVerticalPos(FVerticalPos + step(zwdskHorizontal));
  }
}

}  // namespace orv
