// The two rulers along the top and the left edge of an editor, with their settings.
#pragma once

#include <QFont>

#include "common/hint_info.h"
#include "drawing/changes/batch.h"
#include "drawing/geometry/rects.h"
#include "drawing/properties/published_property.h"

class QPainter;

namespace orv {

class TZWDeRulers;

enum class TZWDeRulerType { zwdrHorizontal, zwdrVertical };
enum class TZWDeRulerMode { zwrmPixel, zwrmCm, zwrmInch };
enum class TZWDeRulersOrigin { zwrulOrigTopLeft, zwrulOrigCenter };

class ORVDRAWENGR_EXPORT TZWDeRuler final : public IzelOfficeHint {
 public:
  TZWDeRuler(const TZWDeRulers& owner, TZWDeRulerType type) : FOwner(owner), FRulerType(type) {}

  TZWDeRulerType RulerType() const { return FRulerType; }
  // The position of the ruler's zero, in pixels from the ruler's start.
  int Offset() const { return FOffset; }
  void SetOffset(int value) { FOffset = value; }
  // The position at which the ruler marks the mouse, in pixels from the ruler's start.
  int Position() const { return FPosition; }
  void SetPosition(int value) { FPosition = value; }

  // The number of pixels in a unit of the ruler's scale: 0.1 mm, 0.01 inch or 10 pixels.
  double GetStep(double zoom) const;
  // Paints the numbers, the ticks and the mouse marker. The ruler starts one pixel inside `r`.
  void Paint(QPainter& canvas, const TRect& r, double zoom) const;

  // Explains the orientation icon in the corner.
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;

 private:
  const TZWDeRulers& FOwner;
  TZWDeRulerType FRulerType;
  int FOffset = 0;
  int FPosition = -1;
};

class ORVDRAWENGR_EXPORT TZWDeRulers final : public TPublisher {
 public:
  TZWDeRulers();
  TZWDeRulers(const TZWDeRulers&) = delete;
  TZWDeRulers& operator=(const TZWDeRulers&) = delete;

  TZWDeRuler& HorzRuler() { return FHorzRuler; }
  TZWDeRuler& VertRuler() { return FVertRuler; }

  // The background colour. clNone hides the rulers; as one of the other colours, it only hides the
  // part with that colour.
  TColor Color() const { return FColor; }
  void SetColor(TColor value) { Set(FColor, value); }
  TColor FontColor() const { return FFontColor; }
  void SetFontColor(TColor value) { Set(FFontColor, value); }
  // The colour of the mouse marker.
  TColor GuideColor() const { return FGuideColor; }
  void SetGuideColor(TColor value) { Set(FGuideColor, value); }
  // The colour of the ticks.
  TColor MarkColor() const { return FMarkColor; }
  void SetMarkColor(TColor value) { Set(FMarkColor, value); }
  const QFont& Font() const { return FFont; }
  void SetFont(const QFont& value) { Set(FFont, value); }
  TZWDeRulerMode Mode() const { return FMode; }
  void SetMode(TZWDeRulerMode value) { Set(FMode, value); }
  TZWDeRulersOrigin RulersOrigin() const { return FRulersOrigin; }
  void SetRulersOrigin(TZWDeRulersOrigin value) { Set(FRulersOrigin, value); }
  bool ShowNumbers() const { return FShowNumbers; }
  void SetShowNumbers(bool value) { Set(FShowNumbers, value); }
  // The thickness of the rulers in pixels, without the line along their inner edge.
  int Size() const { return FSize; }
  void SetSize(int value) { Set(FSize, std::clamp(value, 0, 0xFFFF), FVisible); }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value) { Set(FVisible, value, FSize != 0); }

  // The space that the rulers take at the top and the left of the client area; 0 when they are
  // hidden.
  int Thickness() const { return FVisible && FSize > 0 ? FSize + 1 : 0; }
  // The rectangle of the orientation icon.
  TRect IconRect() const { return {1, 1, FSize - 1, FSize - 1}; }
  // Paints both rulers. `page` is the page's rectangle in the client area.
  void Paint(QPainter& canvas, const TRect& client, const TRect& page, double zoom);

  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  // Copies all settings but Mode, ShowNumbers and RulersOrigin.
  void Assign(const TZWDeRulers& source);
  const TPropertyTable& Published() const override;

  // `forced` is true when the thickness has changed. Hidden rulers report no other changes.
  std::function<void(bool forced)> OnChange;

 private:
  template <typename T>
  void Set(T& field, const T& value, bool force = false) {
    if (field == value) return;
    field = value;
    Changed(force);
  }
  void Changed(bool force);

  TZWDeRuler FHorzRuler{*this, TZWDeRulerType::zwdrHorizontal};
  TZWDeRuler FVertRuler{*this, TZWDeRulerType::zwdrVertical};
  QFont FFont;
  TColor FColor = clBtnFace;
  TColor FFontColor = clWindowText;
  TColor FGuideColor = clBlue;
  TColor FMarkColor = clWindowText;
  TZWDeRulerMode FMode = TZWDeRulerMode::zwrmCm;
  TZWDeRulersOrigin FRulersOrigin = TZWDeRulersOrigin::zwrulOrigTopLeft;
  int FSize = 25;
  TNesting FBatch;
  bool FShowNumbers = true;
  bool FVisible = true;
  bool FChangePending = false;
  bool FForced = false;
};

}  // namespace orv
