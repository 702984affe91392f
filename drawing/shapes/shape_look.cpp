#include "drawing/shapes/shape_look.h"

#include "drawing/shapes/shape_guards.h"

namespace orv {

using namespace Qt::StringLiterals;
using enum TZWDeAction;
using enum TZWDeShapeStyle;

struct TShapeLook::HeldPicture final : TPictureOwner {
  explicit HeldPicture(TZWDeShapeBase& shape) : Shape(shape) {}

  void BeginUpdate() override { Shape.BeginUpdate(); }
  void EndUpdate() override { Shape.EndUpdate(); }
  void Changed(bool force) override { Shape.Changed(force); }
  void PictureLoadFailed(const QString& message) override { Shape.DoLoadError(message); }

  TZWDeShapeBase& Shape;
  TZWDePicture Picture{this};
};

TShapeLook::TShapeLook(TZWDeShapeBase& self) : TShapeGeometry(self) {
  FPen.OnChanging = [this] {
    DoStyleChanging(zwacChangingPen, &TShapeLook::PenChanging, zwssUsesPen);
  };
  FPen.OnChange = [this] {
    DoNamedStyleChanged(zwacChangingPen, u"Pen"_s, &TShapeLook::PenChanged, zwssUsesPen);
  };
  FBrush.OnChanging = [this] {
    DoStyleChanging(zwacChangingBrush, &TShapeLook::BrushChanging, zwssUsesBrush);
  };
  FBrush.OnChange = [this] {
    DoNamedStyleChanged(zwacChangingBrush, u"Brush"_s, &TShapeLook::BrushChanged, zwssUsesBrush);
  };
}

TShapeLook::~TShapeLook() = default;

void TShapeLook::DoStyleChanging(TZWDeAction action, Hook hook, TZWDeShapeStyle style) {
  const TShapeAction guard(Self(), action);
  guard.NotifyUndo();
  (this->*hook)();
  if (Has(style)) Changing();
}

void TShapeLook::DoStyleChanged(Hook hook, TZWDeShapeStyle style) {
  (this->*hook)();
  if (Has(style)) Changed();
}

// NotifyUndo is not called here: it was called before the change, and now would only record the new
// state.
void TShapeLook::DoNamedStyleChanged(TZWDeAction action, const QString& name, Hook hook,
                                     TZWDeShapeStyle style) {
  const TShapeAction guard(Self(), action, name);
  DoStyleChanged(hook, style);
}

void TShapeLook::SetShapeStyle(TZWDeShapeStyles value) {
  BeforeSetShapeStyle(value);
  if (value == ShapeStyle()) return;
  StoreShapeStyle(value);
  if (Has(zwssUsesGradient)) {
    CreateGradient();
  } else {
    FGradient = nullptr;
  }
  ShapeStyleChanged();
}

float TShapeLook::OutlineMargin() const {
  // Corners and arrow heads extend further than half the pen's width.
  return Has(zwssUsesPen) ? static_cast<float>(1.5 * FPen.Width() * CoordsPixelsPerMMConvertValue)
                          : 0;
}

TZWDeShapeFont& TShapeLook::Font() {
  if (!FFont) {
    FFont = std::make_unique<TZWDeShapeFont>();
    FFont->OnChanging = [this] {
      DoStyleChanging(zwacChangingFont, &TShapeLook::FontChanging, zwssUsesFont);
    };
    FFont->OnChange = [this] { DoStyleChanged(&TShapeLook::FontChanged, zwssUsesFont); };
  }
  return *FFont;
}

const TZWDeShapeFont& TShapeLook::Font() const {
  static const TZWDeShapeFont defaults;
  return FFont ? *FFont : defaults;
}

void TShapeLook::DoPictureChanging() {
  DoStyleChanging(zwacChangingPicture, &TShapeLook::PictureChanging, zwssUsesPicture);
}

TZWDePicture& TShapeLook::Picture() {
  if (!FPicture) {
    FPicture = std::make_unique<HeldPicture>(Self());
    FPicture->Picture.OnChange = [this] {
      DoStyleChanged(&TShapeLook::PictureChanged, zwssUsesPicture);
    };
  }
  return FPicture->Picture;
}

const TZWDePicture& TShapeLook::Picture() const {
  static const TZWDePicture defaults;
  return FPicture ? FPicture->Picture : defaults;
}

void TShapeLook::SetPicture(const TZWDePicture& value) {
  DoPictureChanging();
  Picture().Assign(value);
}

void TShapeLook::SetPictureStyle(TZWDeShapePictureStyle value) {
  if (value == FPictureStyle) return;
  {
    const TShapeAction action(Self(), zwacChanging, u"picture_style"_s);
    action.NotifyUndo();
    PictureStyleChanging();
    if (Has(zwssUsesPicture)) Changing();
  }
  FPictureStyle = value;
  DoStyleChanged(&TShapeLook::PictureStyleChanged, zwssUsesPicture);
}

void TShapeLook::CreateGradient() {
  if (FGradient) return;
  FGradient = std::make_unique<TZWDeShapeGradient>(this);
  FGradient->OnChanging = [this] {
    DoStyleChanging(zwacChangingGradient, &TShapeLook::GradientChanging, zwssUsesGradient);
  };
  FGradient->OnChange = [this] { DoStyleChanged(&TShapeLook::GradientChanged, zwssUsesGradient); };
}

void TShapeLook::SetGradient(const TZWDeShapeGradient& value) {
  if (FGradient) FGradient->Assign(value);
}

void TShapeLook::SetGradientRec(const TZWDeShapeGradienthRec& value) {
  if (FGradient) FGradient->AssignRec(value);
}

bool TShapeLook::HasPen() const {
  return Has(zwssUsesPen) && FPen.Width() > 0 && FPen.Color() != clNone &&
         FPen.Style() != TPenStyle::psClear;
}

bool TShapeLook::HasBrush() const {
  return Has(zwssUsesBrush) && FColor != clNone && FBrush.Style() != TBrushStyle::bsClear;
}

bool TShapeLook::HasGradient() const {
  return Has(zwssUsesGradient) && FGradient && FColor != clNone &&
         FGradient->ColorEnd() != clNone &&
         FGradient->Style() != TZWDeShapeGradientStyle::zwdgsNone;
}

bool TShapeLook::HasPicture() const {
  return Has(zwssUsesPicture) && FPicture && !FPicture->Picture.Empty() &&
         !FPicture->Picture.HasEmptyPicture();
}

bool TShapeLook::HasEmptyPicture() const {
  return Has(zwssUsesPicture) && FPicture && FPicture->Picture.HasEmptyPicture();
}

}  // namespace orv
