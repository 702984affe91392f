// The base class of controls that paint themselves, including their frame. A control is one widget:
// the client area, which derived classes paint, and around it the frame, which consists of the
// borders and in some classes a status bar and scroll bars.
//
// There are two coordinate systems. Client coordinates count from the top left corner of the client
// area: Paint uses them, and so do all Qt events with a position that reach a derived class (mouse,
// wheel, context menu, hint, drag and drop). Window coordinates are the widget's own: the functions
// of the frame use them, and child widgets are placed in them. Layouts keep to the client area
// automatically.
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

  // The client area in client coordinates, so its top left corner is (0, 0).
  TRect GetClientRect() const;
  // The client area in window coordinates. It is empty when the frame leaves no room.
  TRect ClientBounds() const;
  TPoint ClientToWindow(TPoint p) const { return p + ClientBounds().TopLeft(); }
  TPoint WindowToClient(TPoint p) const { return p - ClientBounds().TopLeft(); }
  // The part of the frame at a point in window coordinates.
  TZWDeNCArea GetNCAreaAtPos(TPoint p) const;
  // Schedules a repaint of a part of the client area.
  void Invalidate(const TRect& clientPart);
  // Schedules a repaint of the frame.
  void RedrawBorder();

  void BeginUpdate();
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }

  // Reports that the control's content has changed.
  void Change();

  TColor Color() const { return FColor; }
  void SetColor(TColor value);
  // Whether the background shows through where the control does not paint.
  bool Transparent() const { return FTransparent; }
  void SetTransparent(bool value);
  // Whether the control's colours are lightened.
  bool BlendColor() const { return FBlendColor; }
  void SetBlendColor(bool value);
  virtual int GetBlendValue() const { return FBlendColor ? 35 : 0; }
  TColor CurrentBlendedColor(TColor color) const;
  TColor GetFaceColor() const;

  TZWDeBorderProps& BorderProps() { return FBorderProps; }
  const TZWDeBorderProps& BorderProps() const { return FBorderProps; }
  TZWDePictureProps& PictureProps() { return FPictureProps; }
  const TZWDePictureProps& PictureProps() const { return FPictureProps; }
  // The controller whose border settings the control copies and follows. Null for none.
  TZWDeCustomStyleController* StyleController() const { return FStyleController; }
  void SetStyleController(TZWDeCustomStyleController* value);
  virtual void NotifyStyleChange(const TZWDeBorderSettings& settings);

  // The caption, for derived classes that show one beside an image.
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
  // The positions of the caption's image and text in the client area.
  TRect CalculateImageRect() const { return CaptionLayout().ImageRect(); }
  TRect CalculateTextRect() const { return CaptionLayout().TextRect(); }

  // Whether the size hint fits the child widgets and the frame.
  bool AutoSize() const { return FAutoSize; }
  void SetAutoSize(bool value);
  // Whether a press of a mouse button gives the control the focus.
  bool ClickFocus() const { return FClickFocus; }
  void SetClickFocus(bool value) { FClickFocus = value; }
  bool MouseInControl() const { return FMouseInControl; }
  // Whether the left button is held since it was pressed on the client area.
  bool MouseIsDown() const { return FMouseIsDown; }

  // Links the control to an action, which a click triggers. Null for none.
  void SetAction(QAction* value);
  virtual void Click();

  // Copies the settings that all controls have.
  virtual void Assign(const TZWDeCustomControl& source);
  // Save and load the published properties as a text file. Loading ignores a file that is missing
  // or has other content.
  virtual void SaveToFile(const QString& fileName) const;
  virtual void LoadFromFile(const QString& fileName);
  const TPropertyTable& Published() const override;

  std::function<void()> OnChange;
  std::function<void()> OnClick;
  std::function<void()> OnFocusChange;
  std::function<void()> OnMouseEnter;
  std::function<void()> OnMouseLeave;
  std::function<void()> OnPictureChange;
  // Mouse events have positions in client coordinates.
  std::function<void(QMouseEvent&)> OnMouseDown;
  std::function<void(QMouseEvent&)> OnMouseMove;
  std::function<void(QMouseEvent&)> OnMouseUp;
  std::function<void(QMouseEvent&)> OnDblClick;
  std::function<void(QKeyEvent&)> OnKeyDown;

  QSize sizeHint() const override;

 protected:
  // Paints the client area in client coordinates, clipped to it. The base class fills it with the
  // control's colour.
  virtual void Paint(QPainter& painter);
  // Called when the size of the client area has changed, because of the control's size or its
  // frame.
  virtual void ClientResized() {}

  // The background picture. Derived classes call DrawPicture from Paint.
  virtual TRect GetPictureRect() const;
  virtual void DrawPicture(QPainter& painter);

  // The frame. Overrides add the parts of their class, so they have to call the base class too.
  //
  // FrameMargins returns the width of the frame on each side. Call FrameChanged when it changes.
  virtual QMargins FrameMargins() const;
  void FrameChanged();
  // The widget's rectangle without the borders, in window coordinates.
  TRect InsideBorders() const;
  virtual void PaintFrame(QPainter& painter);
  virtual TZWDeNCArea GetInheritedNCArea(TPoint) const { return TZWDeNCArea::zwncNone; }
  // Mouse events on the frame. After a press there, the frame gets all mouse events until all
  // buttons are released.
  virtual void NCMouseDown(Qt::MouseButton, TPoint) {}
  virtual void NCMouseMove(TPoint) {}
  virtual void NCMouseUp(Qt::MouseButton, TPoint) {}
  virtual void NCMouseLeave() {}
  // Called when the control loses the mouse. A drag that is in progress has to end.
  virtual void StopTracking() {}

  virtual bool CanSetBorder(TZWDeBorder) const { return true; }
  virtual bool CanSetInnerBorder(TZWDeBorder) const { return true; }
  // The colour of the band between the borders, clNone when it is not painted.
  virtual TColor GetBorderColor() const;
  virtual TColor GetBorderExColor() const { return FColor; }

  // Whether a key moves the focus to the next control, as Tab does.
  virtual bool CanDoNextControl(int /*key*/, Qt::KeyboardModifiers) const { return false; }

  // Hooks for derived classes. Overrides need not call the base class.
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
  // Called when a batch begins and when it has ended. InUpdate returns true at the beginning.
  virtual void UpdateLocked() {}

  // Distributes the events to frame and client area. Derived classes override Qt's handlers of
  // single events instead.
  bool event(QEvent* event) override;
  void paintEvent(QPaintEvent* event) final;
  // These fire OnMouseDown and the like, so overrides have to call them. A double click counts as a
  // press too.
  void mousePressEvent(QMouseEvent* event) override;
  void mouseMoveEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // Handles a mouse event on the frame. Returns false when it belongs to the client area.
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
