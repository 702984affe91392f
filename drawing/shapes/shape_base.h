// The base class of everything that lies on a drawing: the shape's name and texts, how it is
// stored, and how it paints itself. The rest is in its own base classes:
//   shape_node.h      its place in the drawing, its batches, and how its changes are reported
//   shape_points.h    its points and handles
//   shape_geometry.h  its bounds, moving, sizing and turning it, hit tests
//   shape_look.h      its pen, brush, font, picture and gradient
// A shape is created in two steps, since inserting it calls virtual functions: MakeShape, then Add
// of a container. Only its owner, a ShapePtr or a container, deletes it.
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
  // The identifier is unique in this process and kept in files. StoreID and RestoreID save it while
  // a shape loads data that contains another one.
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

  // Values for derived classes, which the drawing library does not use itself. Only Log is stored.
  bool Log = false;
  bool CrossedOut = false;
  int64_t Tag = 0;
  IzelDocument* ObjectsDB = nullptr;

  // Whether pictures are stretched without smoothing.
  bool NoAntialiasing = false;

  // Copies what shapes of all classes have in common: reference points, user data, brush and pen.
  // Assign2 copies the identifier too.
  virtual void Assign(const TZWDeShapeBase& source);
  void Assign2(const TZWDeShapeBase& source);

  // The caller creates the element and writes the class name into it. With `keepID` the shape keeps
  // its identifier instead of loading the stored one.
  virtual void LoadFromXML(pugi::xml_node node, bool keepID);
  virtual void SaveToXML(pugi::xml_node node) const;
  virtual void LoadBoundsFromXML(pugi::xml_node node);
  virtual void SaveBoundsToXML(pugi::xml_node node) const;
  // Reports data that cannot be loaded to OnLoadError and stores the message in ErrText. Does
  // nothing without a handler.
  void DoLoadError(const QString& message, int errorNumber = 0);
  const QString& ErrText() const { return FErrText; }
  std::function<void(TZWDeShapeBase& shape, const QString& message, int errorNumber)> OnLoadError;
  std::function<void(TZWDeShapeBase& shape)> OnShapeDuringLoadFromXML;

  // Finds the property that undo restores for an action with this name. That can be a published
  // property, or one that is not published or has another name there. NotifyUndo records its text,
  // and undo sets that text again; the setter then records what redo needs. When this returns null,
  // undo saves and reloads the whole shape instead.
  virtual const TPublishedProperty* FindUndoProperty(QStringView name) const;

  // Paints the shape scaled by `zoom` and then moved by (x, y). Without a device it is painted as
  // on the screen. `rotation`, in whole degrees, is added to the shape's own.
  virtual void Paint(QPainter& /*canvas*/, double /*x*/, double /*y*/, double /*zoom*/,
                     int /*rotation*/, const TzelDeviceCapsInfo* /*device*/) {}
  // Paints only the contents of the part `r` of the page, in internal units.
  virtual void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r);
  virtual void DrawSelection(QPainter& /*canvas*/, double /*x*/, double /*y*/,
                             const TZWDeDragPoint& /*drag*/, const TZWDeSelectionData& /*data*/,
                             double /*zoom*/) {}
  void DrawSelectionIn(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                       const TZWDeSelectionData& data, const TRectF& r, double zoom);

  virtual TZWShapeType GetShapeType() const { return TZWShapeType::zwtyRectangle; }
  virtual TzelDataBehavior GetDataBehavior() const { return TzelDataBehavior::zeldbNone; }
  virtual void SetDataBehavior(TzelDataBehavior) {}
  // The text that the shape contributes to the clipboard's plain text.
  virtual QString GetStdClipboardText() const { return QString::fromLatin1(ClassName()); }
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;
  // Called once when the user has finished drawing the shape.
  virtual void Refine(double /*zoom*/) {}
  // Finds a shape inside this one, which only containers have. Null for none.
  virtual TZWDeShapeBase* ShapeByID(uint32_t /*id*/) const { return nullptr; }

 protected:
  TZWDeShapeBase();
  ~TZWDeShapeBase() override = default;

  // Sets the text without recording it for undo, for a class that records the change itself.
  void StoreText(const QString& value) { FText = value; }

  // Rotates the canvas by `angle` about the shape's rotation point, until the canvas is restored.
  // Does nothing without zwssCanRotate.
  void SetRotationMatrix(QPainter& canvas, double angle, double x, double y, double zoom) const;
  // Draws the shape's picture or its placeholder, faded when the shape is `disabled`. A picture
  // that is printed and rotated fills the bounding box of the rotated rectangle, or with `fixed`
  // the rectangle itself.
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
