// The grid on the page of a surface.
#pragma once

#include "drawing/surface/settings/surface_settings.h"

namespace orv {

enum class TZWDeGridType { zwgtNone, zwgtDot, zwgtLine };

class ORVDRAWENGR_EXPORT TZWDeGridProperties : public TSurfaceSettings {
 public:
  // The distance between vertical grid lines in millimetres, at least 1.
  float X() const { return FX; }
  void SetX(float value) { Set(FX, AtLeastOne(value)); }
  // The distance between horizontal grid lines in millimetres, at least 1.
  float Y() const { return FY; }
  void SetY(float value) { Set(FY, AtLeastOne(value)); }
  TColor Color() const { return FColor; }
  void SetColor(TColor value) { Set(FColor, value, FGridType != TZWDeGridType::zwgtNone); }
  TZWDeGridType GridType() const { return FGridType; }
  void SetGridType(TZWDeGridType value) { Set(FGridType, value); }
  // Every GroupCount-th line has this colour, unless it is clNone.
  TColor GroupColor() const { return FGroupColor; }
  void SetGroupColor(TColor value) { Set(FGroupColor, value, HasLines()); }
  int GroupCount() const { return FGroupCount; }
  void SetGroupCount(int value) { Set(FGroupCount, std::clamp(value, 1, 0xFFFF), HasLines()); }

  void Assign(const TZWDeGridProperties& source);
  const TPropertyTable& Published() const override;

 private:
  static float AtLeastOne(float value) { return value >= 1 ? value : 1; }
  bool HasLines() const { return FGridType == TZWDeGridType::zwgtLine; }

  float FX = 10;
  float FY = 10;
  TColor FColor = TRgb{255, 228, 166};
  TZWDeGridType FGridType = TZWDeGridType::zwgtLine;
  TColor FGroupColor = TRgb{255, 197, 60};
  int FGroupCount = 5;
};

}  // namespace orv
