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
  // Where its zero lies, in pixels from its start.
  int Offset() const { return FOffset; }
  void SetOffset(int value) { FOffset = value; }
  // Where it marks the mouse, likewise.
  int Position() const { return FPosition; }
  void SetPosition(int value) { FPosition = value; }

  // The pixels to a unit of its scale: 0.1 mm, 0.01 inch or 10 pixels.
  double GetStep(double zoom) const;
  // Numbers, ticks and the mouse marker. The ruler starts one pixel inside `r`.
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

  // clNone leaves out what has the colour.
  TColor Color() const { return FColor; }
  void SetColor(TColor value) { Set(FColor, value); }
  TColor FontColor() const { return FFontColor; }
  void SetFontColor(TColor value) { Set(FFontColor, value); }
  // Of the mouse marker.
  TColor GuideColor() const { return FGuideColor; }
  void SetGuideColor(TColor value) { Set(FGuideColor, value); }
  // Of the ticks.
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
  // In pixels, without the line along the inner edge.
  int Size() const { return FSize; }
  void SetSize(int value) { Set(FSize, std::clamp(value, 0, 0xFFFF), FVisible); }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value) { Set(FVisible, value, FSize != 0); }

  // What they take from the top and the left of the client area; 0 when they don't show.
  int Thickness() const { return FVisible && FSize > 0 ? FSize + 1 : 0; }
  // Where the orientation icon lies.
  TRect IconRect() const { return {1, 1, FSize - 1, FSize - 1}; }
  // Both rulers, for a page that lies at `page` in the client area.
  void Paint(QPainter& canvas, const TRect& client, const TRect& page, double zoom);

  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  // Mode, ShowNumbers and RulersOrigin stay as they are.
  void Assign(const TZWDeRulers& source);
  const TPropertyTable& Published() const override;

  // `forced` when their thickness has changed. Hidden rulers tell nothing else.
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
