// The settings of a surface's page: its size, and everything that is drawn below the layers.
#pragma once

#include "drawing/surface/settings/surface_settings.h"

namespace orv {

// The colours and the cell size of a page with checkers.
class ORVDRAWENGR_EXPORT TZWDeCheckersProperties : public TSurfaceSettings {
 public:
  // The colour of the cell in the corner of the page, and of every second one from there.
  TColor ColorEven() const { return FColorEven; }
  void SetColorEven(TColor value) { Set(FColorEven, value); }
  TColor ColorOdd() const { return FColorOdd; }
  void SetColorOdd(TColor value) { Set(FColorOdd, value); }
  // The size of a cell in internal units, at least 2.
  int Width() const { return FWidth; }
  void SetWidth(int value) { Set(FWidth, std::max(value, 2)); }
  int Height() const { return FHeight; }
  void SetHeight(int value) { Set(FHeight, std::max(value, 2)); }

  void Assign(const TZWDeCheckersProperties& source);
  const TPropertyTable& Published() const override;

 private:
  TColor FColorEven = clWhite;
  TColor FColorOdd = clSilver;
  int FWidth = 20;
  int FHeight = 20;
};

// The background of the page: its colour, checkers, or the surface behind it.
enum class TZWDeLayerTransparency { zwltNone, zwltChecked, zwltFull };

class ORVDRAWENGR_EXPORT TZWDeLayerProperties : public TSurfaceSettings {
 public:
  TZWDeLayerProperties();

  TColor Color() const { return FColor; }
  void SetColor(TColor value) { Set(FColor, value); }
  // The size of the page in internal units.
  int Width() const { return FWidth; }
  void SetWidth(int value) { SetBounds(value, FHeight); }
  int Height() const { return FHeight; }
  void SetHeight(int value) { SetBounds(FWidth, value); }
  void SetBounds(int width, int height);
  TZWDeLayerTransparency Transparency() const { return FTransparency; }
  void SetTransparency(TZWDeLayerTransparency value) { Set(FTransparency, value); }
  TZWDeCheckersProperties& Checkers() { return FCheckers; }
  const TZWDeCheckersProperties& Checkers() const { return FCheckers; }

  void Assign(const TZWDeLayerProperties& source);
  const TPropertyTable& Published() const override;

 private:
  TColor FColor = clWhite;
  int FWidth = 400;
  int FHeight = 400;
  TZWDeLayerTransparency FTransparency = TZWDeLayerTransparency::zwltNone;
  TZWDeCheckersProperties FCheckers;
};

}  // namespace orv
