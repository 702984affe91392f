// The frame of a control: its geometry and borders, and which events belong to it.
#include <QContextMenuEvent>
#include <QMouseEvent>
#include <QWindow>

#include "drawing/colors/color_shades.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/controls/base/client_events.h"
#include "drawing/controls/base/custom_control.h"
#include "drawing/controls/borders/borders.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

// Returns the rectangle without its margins. If the margins overlap, they meet in the middle.
TRect Shrunk(const QRect& r, const QMargins& margins) {
  TRect inside(margins.left(), margins.top(), r.width() - margins.right(),
               r.height() - margins.bottom());
  const auto meet = [](int& low, int& high) {
    if (low > high) low = high = low - (low - high) / 2;
  };
  meet(inside.Left, inside.Right);
  meet(inside.Top, inside.Bottom);
  return inside;
}

bool IsMouseEvent(const QEvent& event) {
  return event.type() == QEvent::MouseButtonPress || event.type() == QEvent::MouseButtonRelease ||
         event.type() == QEvent::MouseButtonDblClick || event.type() == QEvent::MouseMove;
}

TPoint PixelOf(const QPointF& p) {
  return {static_cast<int>(std::floor(p.x())), static_cast<int>(std::floor(p.y()))};
}

}  // namespace

TRect TZWDeCustomControl::ClientBounds() const {
  return Shrunk(rect(), FrameMargins());
}

TRect TZWDeCustomControl::GetClientRect() const {
  const TRect client = ClientBounds();
  return {0, 0, client.Width(), client.Height()};
}

QMargins TZWDeCustomControl::FrameMargins() const {
  const int width = FBorderProps.Settings().FrameWidth();
  return {width, width, width, width};
}

TRect TZWDeCustomControl::InsideBorders() const {
  return Shrunk(rect(), TZWDeCustomControl::FrameMargins());
}

void TZWDeCustomControl::FrameChanged() {
  setContentsMargins(FrameMargins());
  if (FAutoSize) adjustSize();
  CheckClientSize();
  update();
}

void TZWDeCustomControl::CheckClientSize() {
  const TRect client = GetClientRect();
  const QSize size(client.Width(), client.Height());
  if (std::exchange(FClientSize, size) != size) ClientResized();
}

void TZWDeCustomControl::Invalidate(const TRect& clientPart) {
  const TRect client = ClientBounds();
  update(TRect(clientPart.Moved(client.Left, client.Top).Intersected(client)).ToQt());
}

void TZWDeCustomControl::RedrawBorder() {
  update(QRegion(rect()).subtracted(ClientBounds().ToQt()));
}

TZWDeNCArea TZWDeCustomControl::GetNCAreaAtPos(TPoint p) const {
  using enum TZWDeNCArea;
  TRect inside(0, 0, width(), height());
  if (!inside.Contains(p) || ClientBounds().Contains(p)) return zwncNone;
  const TZWDeBorderSettings& settings = FBorderProps.Settings();
  inside = inside.Grown(-WidthOf(settings.Border));
  if (!inside.Contains(p)) return zwncBorder;
  inside = inside.Grown(-settings.Width);
  if (!inside.Contains(p)) return zwncBorderWidth;
  inside = inside.Grown(-WidthOf(settings.InnerBorder));
  return inside.Contains(p) ? GetInheritedNCArea(p) : zwncBorder;
}

TColor TZWDeCustomControl::GetBorderColor() const {
  const TColor color = FBorderProps.Color() != clNone ? FBorderProps.Color() : FColor;
  return CurrentBlendedColor(ThemedColor(color == clNone ? clWindow : color));
}

void TZWDeCustomControl::PaintFrame(QPainter& painter) {
  const TZWDeBorderSettings& settings = FBorderProps.Settings();
  const TRect window(0, 0, width(), height());
  const TColor band = GetBorderColor();
  if (band != clNone) {
    // The area below the borders is drawn as well, because some kinds of border leave a pixel free
    // at the corners.
    const QRegion ring = QRegion(rect()).subtracted(InsideBorders().ToQt());
    for (const QRect& part : ring) painter.fillRect(part, ToQColor(band));
  }
  const auto draw = [&](const TRect& r, TZWDeBorder border, TColor flatColor) {
    const TColor color = settings.ExDraw ? GetBorderExColor() : flatColor;
    const TColor used = ThemedColor(color != clNone ? color : FColor != clNone ? FColor : clWindow);
    if (!settings.ExDraw) return zwdDrawEdge(painter, r, used, clNone, false, border);
    const bool flat = border == TZWDeBorder::zwdcbFlat || border == TZWDeBorder::zwdcbFlatBold;
    zwdDrawBevel(painter, r, flat ? zwdGetBtnShadowOf(used) : used, clNone, false, border);
  };
  draw(window, settings.Border, settings.FlatColor);
  draw(window.Grown(-WidthOf(settings.Border) - settings.Width), settings.InnerBorder,
       settings.FlatInnerColor);
}

void TZWDeCustomControl::paintEvent(QPaintEvent* event) {
  const QRect client = ClientBounds().ToQt();
  QPainter painter(this);
  if (!event->region().subtracted(client).isEmpty()) {
    const TPainterState state(painter);
    PaintFrame(painter);
  }
  if (!event->region().intersects(client)) return;
  painter.setClipRect(client);
  painter.translate(client.topLeft());
  Paint(painter);
}

bool TZWDeCustomControl::HandleFrameMouse(const QMouseEvent& event) {
  const TPoint p = PixelOf(event.position());
  const bool inClient = ClientBounds().Contains(p);
  const bool released = event.type() == QEvent::MouseButtonRelease;
  const bool pressed = !released && event.type() != QEvent::MouseMove;
  if (pressed && event.buttons() == event.button()) FFramePressed = !inClient;
  if (!released && event.buttons() == Qt::NoButton) {
    // The release may go to another window that has opened in the meantime.
    if (std::exchange(FFramePressed, false) || FMouseIsDown) LoseMouse();
    SetMouseOnFrame(!inClient, p);
    if (inClient) return false;
  } else if (!FFramePressed) {
    return false;
  }

  if (pressed) {
    NCMouseDown(event.button(), p);
  } else if (released) {
    FFramePressed = event.buttons() != Qt::NoButton;
    NCMouseUp(event.button(), p);
  } else {
    NCMouseMove(p);
  }
  return true;
}

void TZWDeCustomControl::SetMouseOnFrame(bool value, TPoint p) {
  if (value) {
    FMouseOnFrame = true;
    const bool onGrip = GetNCAreaAtPos(p) == TZWDeNCArea::zwncSizeGrip;
    FFrameCursor = onGrip ? Qt::SizeFDiagCursor : Qt::ArrowCursor;
    ShowCursor(FFrameCursor);
  } else if (std::exchange(FMouseOnFrame, false)) {
    ShowCursor(cursor());
    NCMouseLeave();
  }
}

// Sets the cursor on the screen without changing the widget's own cursor, which belongs to the
// client area.
void TZWDeCustomControl::ShowCursor(const QCursor& cursor) {
  const QWidget* const native = internalWinId() ? this : nativeParentWidget();
  if (native && native->windowHandle()) native->windowHandle()->setCursor(cursor);
}

void TZWDeCustomControl::HandleClientMouse(const QMouseEvent& event) {
  if (event.type() == QEvent::MouseButtonPress || event.type() == QEvent::MouseButtonDblClick) {
    if (FClickFocus) setFocus(Qt::MouseFocusReason);
    if (event.button() == Qt::LeftButton) FMouseIsDown = true;
  } else if (event.type() == QEvent::MouseButtonRelease && event.button() == Qt::LeftButton) {
    if (std::exchange(FMouseIsDown, false) && ClientBounds().Contains(PixelOf(event.position())))
      Click();
  }
}

void TZWDeCustomControl::LoseMouse() {
  FMouseIsDown = false;
  StopTracking();
}

bool TZWDeCustomControl::event(QEvent* event) {
  if (isEnabled() && IsMouseEvent(*event)) {
    const auto& mouse = static_cast<const QMouseEvent&>(*event);
    if (HandleFrameMouse(mouse)) return true;
    HandleClientMouse(mouse);
  } else if (isEnabled() && event->type() == QEvent::KeyPress) {
    const auto& key = static_cast<const QKeyEvent&>(*event);
    if (CanDoNextControl(key.key(), key.modifiers())) {
      focusNextPrevChild(true);
      return true;
    }
  }
  const TRect client = ClientBounds();
  if (event->type() == QEvent::ContextMenu) {
    // The frame has no menu.
    const auto& menu = static_cast<const QContextMenuEvent&>(*event);
    const TPoint p{menu.x(), menu.y()};
    if (menu.reason() == QContextMenuEvent::Mouse && !client.Contains(p)) return true;
  }
  if (const auto copy = InClientCoordinates(*event, client.TopLeft().ToQt())) {
    const bool handled = QWidget::event(copy.get());
    TakeAnswer(*event, *copy);
    return handled;
  }
  // This event destroys the control, so nothing may be called on it afterwards.
  if (event->type() == QEvent::DeferredDelete) return QWidget::event(event);
  const bool handled = QWidget::event(event);
  AfterEvent(event->type());
  return handled;
}

void TZWDeCustomControl::AfterEvent(int type) {
  switch (type) {
    case QEvent::Enter:
      return SetMouseInControl(isEnabled());
    case QEvent::Leave:
      SetMouseOnFrame(false, {-1, -1});
      return SetMouseInControl(false);
    case QEvent::FocusOut:
      LoseMouse();
      [[fallthrough]];
    case QEvent::FocusIn:
      update();
      FocusChanged();
      if (OnFocusChange) OnFocusChange();
      return;
    case QEvent::EnabledChange:
      LoseMouse();
      EnabledChanged();
      return SetMouseInControl(isEnabled() && underMouse());
    case QEvent::Hide:
    case QEvent::WindowBlocked:
    case QEvent::WindowDeactivate:
      return LoseMouse();
    case QEvent::Resize:
      return CheckClientSize();
    case QEvent::FontChange:
      AdjustBounds();
      return update();
    case QEvent::LayoutRequest:
      if (FAutoSize) adjustSize();
      return;
    case QEvent::CursorChange:
      if (FMouseOnFrame) ShowCursor(FFrameCursor);
      // A top-level control gets this event for its child windows' cursors, too.
      if (const QCursor now = cursor(); now != FCursor) {
        FCursor = now;
        CursorChanged();
      }
      return;
    default:
      return;
  }
}

void TZWDeCustomControl::SetMouseInControl(bool value) {
  if (value == FMouseInControl) return;
  FMouseInControl = value;
  // Some border styles look different while the mouse is in the control.
  RedrawBorder();
  MouseInControlChanged();
  const auto& tell = value ? OnMouseEnter : OnMouseLeave;
  if (tell) tell();
}

}  // namespace orv
