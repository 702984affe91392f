// A shape's appearance: its pen, brush, font, picture and gradient, and how their changes are
// reported. Font, picture and gradient are created on demand, since few shapes use them.
#pragma once

#include "drawing/pictures/picture_holder.h"
#include "drawing/shapes/shape_geometry.h"
#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_font.h"
#include "drawing/styles/shape_gradient.h"
#include "drawing/styles/shape_pen.h"

namespace orv {

// How a picture fills its shape.
enum class TZWDeShapePictureStyle { zwdspCenter, zwdspDefault, zwdspTiled, zwdspStretch };
inline constexpr const char* kPictureStyleNames[] = {"zwdspCenter", "zwdspDefault", "zwdspTiled",
                                                     "zwdspStretch"};

class ORVDRAWENGR_EXPORT TShapeLook : public TShapeGeometry, public TColorOwner {
 public:
  void SetShapeStyle(TZWDeShapeStyles value);

  // The colour that the shape shares with its brush and the start of its gradient. Setting it here
  // does not report a change.
  TColor GetColor() const override { return FColor; }
  void SetColor(TColor value) override { FColor = value; }

  TZWDeShapePen& Pen() { return FPen; }
  const TZWDeShapePen& Pen() const { return FPen; }
  void SetPen(const TZWDeShapePen& value) { FPen.Assign(value); }
  void SetPenRec(const TZWDePenRec& value) { FPen.AssignRec(value); }
  TZWDeShapeBrush& Brush() { return FBrush; }
  const TZWDeShapeBrush& Brush() const { return FBrush; }
  void SetBrush(const TZWDeShapeBrush& value) { FBrush.Assign(value); }
  void SetBrushRec(const TZWDeBrushRec& value) { FBrush.AssignRec(value); }
  TZWDeShapeFont& Font();
  const TZWDeShapeFont& Font() const;
  void SetFont(const TZWDeShapeFont& value) { Font().Assign(value); }
  void SetFontRec(const TZWDeShapeFontRec& value) { Font().AssignRec(value); }

  TZWDePicture& Picture();
  const TZWDePicture& Picture() const;
  void SetPicture(const TZWDePicture& value);
  TZWDeShapePictureStyle PictureStyle() const { return FPictureStyle; }
  void SetPictureStyle(TZWDeShapePictureStyle value);

  // Null unless the shape's style holds zwssUsesGradient.
  TZWDeShapeGradient* Gradient() { return FGradient.get(); }
  const TZWDeShapeGradient* Gradient() const { return FGradient.get(); }
  void SetGradient(const TZWDeShapeGradient& value);
  void SetGradientRec(const TZWDeShapeGradienthRec& value);
  void CreateGradient();

  // Whether the shape has a visible pen, brush, gradient or picture.
  bool HasPen() const;
  bool HasBrush() const;
  bool HasGradient() const;
  bool HasPicture() const;
  // Whether the shape shows the placeholder for a missing picture.
  bool HasEmptyPicture() const;

 protected:
  explicit TShapeLook(TZWDeShapeBase& self);
  ~TShapeLook() override;

  void StorePictureStyle(TZWDeShapePictureStyle value) { FPictureStyle = value; }
  float OutlineMargin() const override;

  // Hooks, called before the change is reported.
  virtual void BeforeSetShapeStyle(TZWDeShapeStyles&) {}
  virtual void ShapeStyleChanged() { Changed(); }
  virtual void BrushChanging() {}
  virtual void BrushChanged() {}
  virtual void PenChanging() {}
  virtual void PenChanged() {}
  virtual void FontChanging() {}
  virtual void FontChanged() {}
  virtual void PictureChanging() {}
  virtual void PictureChanged() {}
  virtual void PictureStyleChanging() {}
  virtual void PictureStyleChanged() {}
  virtual void GradientChanging() {}
  virtual void GradientChanged() {}

 private:
  friend class TZWDeLayer;
  struct HeldPicture;

  using Hook = void (TShapeLook::*)();
  void DoStyleChanging(TZWDeAction action, Hook hook, TZWDeShapeStyle style);
  void DoStyleChanged(Hook hook, TZWDeShapeStyle style);
  // Reports a change of the pen or brush. The action list holds it under `name`.
  void DoNamedStyleChanged(TZWDeAction action, const QString& name, Hook hook,
                           TZWDeShapeStyle style);
  void DoPictureChanging();

  TColor FColor = clWhite;
  TZWDeShapePictureStyle FPictureStyle = TZWDeShapePictureStyle::zwdspStretch;
  TZWDeShapePen FPen;
  TZWDeShapeBrush FBrush{this};
  std::unique_ptr<TZWDeShapeFont> FFont;
  std::unique_ptr<HeldPicture> FPicture;
  std::unique_ptr<TZWDeShapeGradient> FGradient;
};

}  // namespace orv
