// The base of the controls that paint themselves, frame and all. A control is one widget: the
// client area, on which a descendant paints, and around it the frame, which is made of the borders
// and in descendants of a status bar and scroll bars.
//
// There are two systems of coordinates. Client coordinates count from the top left corner of the
// client area: Paint uses them, and so do all of Qt's events with a position that reach a
// descendant (mouse, wheel, context menu, hint, drag and drop). Window coordinates are the widget's
// own: the functions of the frame use them, and child widgets lie in them. Layouts keep to the
// client area by themselves.
#pragma once

#include <QWidget>

#include "drawing/changes/batch.h"
#include "drawing/controls/base/caption_layout.h"
#include "drawing/controls/base/nc_area.h"
#include "drawing/controls/base/picture_props.h"
#include "drawing/controls/borders/border_props.h"
#include "drawing/pictures/picture_list.h"

class QAction;

namespace orv {

class TZWDeControlActionLink;
class TZWDeCustomStyleController;

class ORVDRAWENGR_EXPORT TZWDeCustomControl : public QWidget, public TPublisher {
 public:
  explicit TZWDeCustomControl(QWidget* parent = nullptr);
  ~TZWDeCustomControl() override;

  // From (0, 0).
  TRect GetClientRect() const;
  // The client area in window coordinates. A frame that leaves no room squeezes it to nothing.
  TRect ClientBounds() const;
  TPoint ClientToWindow(TPoint p) const { return p + ClientBounds().TopLeft(); }
  TPoint WindowToClient(TPoint p) const { return p - ClientBounds().TopLeft(); }
  // What lies at a point of the window.
  TZWDeNCArea GetNCAreaAtPos(TPoint p) const;
  // Has a part of the client area painted anew.
  void Invalidate(const TRect& clientPart);
  // Has the frame painted anew.
  void RedrawBorder();

  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }

  // Tells that the control's content has changed.
  void Change();

  TColor Color() const { return FColor; }
  void SetColor(TColor value);
  // Whether what lies behind the control shows where it doesn't paint.
  bool Transparent() const { return FTransparent; }
  void SetTransparent(bool value);
  // Makes the control's colours lighter.
  bool BlendColor() const { return FBlendColor; }
  void SetBlendColor(bool value);
  virtual int GetBlendValue() const { return FBlendColor ? 35 : 0; }
  TColor CurrentBlendedColor(TColor color) const;
  TColor GetFaceColor() const;

  TZWDeBorderProps& BorderProps() { return FBorderProps; }
  const TZWDeBorderProps& BorderProps() const { return FBorderProps; }
  TZWDePictureProps& PictureProps() { return FPictureProps; }
  const TZWDePictureProps& PictureProps() const { return FPictureProps; }
  // Takes its border from the controller, and follows it. Null for none.
  TZWDeCustomStyleController* StyleController() const { return FStyleController; }
  void SetStyleController(TZWDeCustomStyleController* value);
  virtual void NotifyStyleChange(const TZWDeBorderSettings& settings);

  // The caption, for descendants that show one beside an image.
  const QString& Text() const { return FText; }
  void SetText(const QString& value);
  TZWDePictureList* Images() const { return FImages.List(); }
  void SetImages(TZWDePictureList* value) { FImages.SetList(value); }
  int ImageIndex() const { return FImageIndex; }
  void SetImageIndex(int value);
  TZWDeImageLayout ImageLayout() const { return FImageLayout; }
  void SetImageLayout(TZWDeImageLayout value);
  int Indent() const { return FIndent; }
  void SetIndent(int value);
  int Spacing() const { return FSpacing; }
  void SetSpacing(int value);
  // Where the two go in the client area.
  TRect CalculateImageRect() const { return CaptionLayout().ImageRect(); }
  TRect CalculateTextRect() const { return CaptionLayout().TextRect(); }

  // Always as large as the children and the frame need.
  bool AutoSize() const { return FAutoSize; }
  void SetAutoSize(bool value);
  // Whether a press of a mouse button gives the control the focus.
  bool ClickFocus() const { return FClickFocus; }
  void SetClickFocus(bool value) { FClickFocus = value; }
  bool MouseInControl() const { return FMouseInControl; }
  // Whether the left button is held since it was pressed on the client area.
  bool MouseIsDown() const { return FMouseIsDown; }

  // Follows the action and triggers it when the control is clicked. Null for none.
  void SetAction(QAction* value);
  virtual void Click();

  // Copies the settings that all controls have.
  virtual void Assign(const TZWDeCustomControl& source);
  // The published properties as a text file. A file that is missing or holds something else changes
  // nothing.
  virtual void SaveToFile(const QString& fileName) const;
  virtual void LoadFromFile(const QString& fileName);
  const TPropertyTable& Published() const override;

  std::function<void()> OnChange;
  std::function<void()> OnClick;
  std::function<void()> OnFocusChange;
  std::function<void()> OnMouseEnter;
  std::function<void()> OnMouseLeave;
  std::function<void()> OnPictureChange;
  // With positions in client coordinates.
  std::function<void(QMouseEvent&)> OnMouseDown;
  std::function<void(QMouseEvent&)> OnMouseMove;
  std::function<void(QMouseEvent&)> OnMouseUp;
  std::function<void(QMouseEvent&)> OnDblClick;
  std::function<void(QKeyEvent&)> OnKeyDown;

  QSize sizeHint() const override;

 protected:
  // Paints the client area, from (0, 0) and clipped to it. Fills it with the colour here.
  virtual void Paint(QPainter& painter);
  // The client area has another size, because the control or its frame has.
  virtual void ClientResized() {}

  // The background picture. DrawPicture is for descendants to call from Paint.
  virtual TRect GetPictureRect() const;
  virtual void DrawPicture(QPainter& painter);

  // The frame. Each class adds its part to that of its base, and so calls the base's functions.
  //
  // What it takes from the window on each side. Call FrameChanged when the answer changes.
  virtual QMargins FrameMargins() const;
  void FrameChanged();
  // The window without the borders.
  TRect InsideBorders() const;
  virtual void PaintFrame(QPainter& painter);
  virtual TZWDeNCArea GetInheritedNCArea(TPoint) const { return TZWDeNCArea::zwncNone; }
  // The mouse on the frame. Whatever follows a press is the frame's until all buttons are up.
  virtual void NCMouseDown(Qt::MouseButton, TPoint) {}
  virtual void NCMouseMove(TPoint) {}
  virtual void NCMouseUp(Qt::MouseButton, TPoint) {}
  virtual void NCMouseLeave() {}
  // The mouse is no longer the control's, whatever was going on.
  virtual void StopTracking() {}

  virtual bool CanSetBorder(TZWDeBorder) const { return true; }
  virtual bool CanSetInnerBorder(TZWDeBorder) const { return true; }
  // clNone for a band that is not painted.
  virtual TColor GetBorderColor() const;
  virtual TColor GetBorderExColor() const { return FColor; }

  // A key that moves the focus on as Tab does.
  virtual bool CanDoNextControl(int /*key*/, Qt::KeyboardModifiers) const { return false; }

  // Hooks for descendants, which need not call the base's.
  virtual void AdjustBounds() {}
  virtual void BorderChanged() {}
  virtual void ColorChanged() {}
  virtual void CursorChanged() {}
  virtual void DoChange() {}
  virtual void DoPictureChanged() {}
  virtual void EnabledChanged() {}
  virtual void FocusChanged() {}
  virtual void ImageListChange() {}
  virtual void IndentChanged() {}
  virtual void MouseInControlChanged() {}
  virtual void SpacingChanged() {}
  virtual void TransparentChanged() {}
  // A batch begins or has ended; InUpdate tells which.
  virtual void UpdateLocked() {}

  // Sorts the events out. Descendants override Qt's functions for single events instead.
  bool event(QEvent* event) override;
  void paintEvent(QPaintEvent* event) final;
  // These run the events of the same kind, and so are called by the functions that override them. A
  // double click is a press too.
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // Whether the frame takes the event.
  bool HandleFrameMouse(const QMouseEvent& event);
  void HandleClientMouse(const QMouseEvent& event);
  void LoseMouse();
  void AfterEvent(int type);
  void SetMouseInControl(bool value);
  void SetMouseOnFrame(bool value, TPoint p);
  void ShowCursor(const QCursor& cursor);
  void CheckClientSize();
  void PictureChanged();
  TZWDeCaptionLayout CaptionLayout() const;

  TZWDeBorderProps FBorderProps;
  TZWDePictureProps FPictureProps;
  TZWDeCustomStyleController* FStyleController = nullptr;
  std::unique_ptr<TZWDeControlActionLink> FActionLink;
  TColor FColor = clBtnFace;
  QString FText;
  TPictureListLink FImages{[this] {
    update();
    ImageListChange();
  }};
  int FImageIndex = -1;
  TZWDeImageLayout FImageLayout = TZWDeImageLayout::zwilLeft;
  int FIndent = 0;
  int FSpacing = 4;
  TNesting FBatch;
  bool FTransparent = false;
  bool FBlendColor = false;
  bool FAutoSize = false;
  bool FInChange = false;
  bool FDrawingPicture = false;
  bool FClickFocus = true;
  bool FMouseInControl = false;
  bool FMouseOnFrame = false;
  bool FFramePressed = false;  // the buttons that are down were pressed on the frame
  bool FMouseIsDown = false;
  QCursor FCursor;
  Qt::CursorShape FFrameCursor = Qt::ArrowCursor;
  QSize FClientSize;
};

}  // namespace orv
