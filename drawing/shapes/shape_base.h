// The root of everything that lies on a drawing: what a shape is called, how it is stored and how
// it paints itself. Its other sides stand in the classes below it:
//   shape_node.h      its place in the drawing, its batches, and how its changes are reported
//   shape_points.h    its points and handles
//   shape_geometry.h  its bounds, moving, sizing and turning it, hit tests
//   shape_look.h      its pen, brush, font, picture and gradient
// Shapes are made in two steps, since inserting them calls virtual functions: MakeShape, then Add
// of a container. They are never deleted but by their holder, a ShapePtr or the container.
#pragma once

#include "common/hint_info.h"
#include "drawing/painting/device_caps.h"
#include "drawing/painting/selection_data.h"
#include "drawing/shapes/registry/shape_class.h"
#include "drawing/shapes/shape_look.h"

namespace orv {

class IzelDocument;

class ORVDRAWENGR_EXPORT TZWDeShapeBase : public TShapeLook, public IzelOfficeHint {
 public:
  // Unique in this process and kept in files. StoreID and RestoreID keep it aside while a shape is
  // loaded that has to be another one.
  uint32_t ID() const { return FID; }
  void StoreID() { FTempID = FID; }
  void RestoreID() { FID = FTempID; }
  virtual void AssignID(const TZWDeShapeBase& source) { FID = source.FID; }

  const QString& Name() const { return FName; }
  virtual void SetName(const QString& value);
  virtual QString GetText() const { return FText; }
  virtual void SetText(const QString& value);
  const QString& Caption() const { return FCaption; }
  virtual void SetCaption(const QString& value);
  const QString& UserData1() const { return FUserData1; }
  void SetUserData1(const QString& value);
  const QString& UserData2() const { return FUserData2; }
  void SetUserData2(const QString& value);

  // Free for the classes above; nothing of it is used here. Only Log is stored.
  bool Log = false;
  bool CrossedOut = false;
  int64_t Tag = 0;
  IzelDocument* ObjectsDB = nullptr;

  // Stretches pictures without smoothing them.
  bool NoAntialiasing = false;

  // Takes over what two shapes of any kind can share: the reference points, user data, brush, pen.
  virtual void Assign(const TZWDeShapeBase& source);
  void Assign2(const TZWDeShapeBase& source);

  // The caller makes and names the element and writes the class name into it. With `keepID` the
  // shape keeps its identity.
  virtual void LoadFromXML(pugi::xml_node node, bool keepID);
  virtual void SaveToXML(pugi::xml_node node) const;
  virtual void LoadBoundsFromXML(pugi::xml_node node);
  virtual void SaveBoundsToXML(pugi::xml_node node) const;
  // What cannot be loaded goes to the handler, and its text to ErrText. Without one it is dropped.
  void DoLoadError(const QString& message, int errorNumber = 0);
  const QString& ErrText() const { return FErrText; }
  std::function<void(TZWDeShapeBase& shape, const QString& message, int errorNumber)> OnLoadError;
  std::function<void(TZWDeShapeBase& shape)> OnShapeDuringLoadFromXML;

  // The property that an action of this name changes, null for none: the published ones, and those
  // that are not published or reported under another name. Its text, read in NotifyUndo, is what
  // undo has to set. Setting it reports what redo has to set in turn, which only the setter knows.
  // For a name without a property, undo keeps the whole shape and loads it again.
  virtual const TPublishedProperty* FindUndoProperty(QStringView name) const;

  // The shape at an offset that is added after zooming. Without a device it is painted as on the
  // screen. `rotation` is added to the shape's own, in whole degrees.
  virtual void Paint(QPainter& /*canvas*/, double /*x*/, double /*y*/, double /*zoom*/,
                     int /*rotation*/, const TzelDeviceCapsInfo* /*device*/) {}
  // Only what shows in the part `r` of the page, in internal units.
  virtual void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r);
  virtual void DrawSelection(QPainter& /*canvas*/, double /*x*/, double /*y*/,
                             const TZWDeDragPoint& /*drag*/, const TZWDeSelectionData& /*data*/,
                             double /*zoom*/) {}
  void DrawSelectionIn(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                       const TZWDeSelectionData& data, const TRectF& r, double zoom);

  virtual TZWShapeType GetShapeType() const { return TZWShapeType::zwtyRectangle; }
  virtual TzelDataBehavior GetDataBehavior() const { return TzelDataBehavior::zeldbNone; }
  virtual void SetDataBehavior(TzelDataBehavior) {}
  // What the shape adds to the text on the clipboard.
  virtual QString GetStdClipboardText() const { return QString::fromLatin1(ClassName()); }
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;
  // Runs once when the user has drawn the shape.
  virtual void Refine(double /*zoom*/) {}
  // Null but for containers that hold the shape.
  virtual TZWDeShapeBase* ShapeByID(uint32_t /*id*/) const { return nullptr; }

 protected:
  TZWDeShapeBase();
  ~TZWDeShapeBase() override = default;

  // For a class whose own step of undo covers the change of its text.
  void StoreText(const QString& value) { FText = value; }

  // Turns what is painted next, until the canvas is restored, by the angle and about the point
  // about which the shape turns. Does nothing without zwssCanRotate.
  void SetRotationMatrix(QPainter& canvas, double angle, double x, double y, double zoom) const;
  // The shape's picture or the placeholder for it, faded for a shape that is `disabled`. When the
  // picture is printed and turned, it fills the box of the turned rectangle, or the rectangle
  // itself when that is `fixed`.
  void DrawPicture(QPainter& canvas, const TRect& r, double zoom, const TzelDeviceCapsInfo* device,
                   bool disabled, int angle = 0, bool fixed = false);

 private:
  void SetProperty(QString& field, const QString& value, const QString& name, bool isShown);

  uint32_t FID;
  uint32_t FTempID;
  QString FName;
  QString FText;
  QString FCaption;
  QString FUserData1;
  QString FUserData2;
  QString FErrText;
};

template <typename T, typename... Arguments>
std::unique_ptr<T, DestroyShape> MakeShape(Arguments&&... arguments) {
  return std::unique_ptr<T, DestroyShape>(new T(std::forward<Arguments>(arguments)...));
}

}  // namespace orv
