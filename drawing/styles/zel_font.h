// Wraps a shape's font for label objects, which give its height in millimetres.
#pragma once

#include "drawing/styles/shape_font.h"

namespace orv {

struct TZWDeShapeFontRec2 {
  uint8_t Charset = 1;
  QString Name = QStringView(kDefaultFontName).toString();
  float Size = 3;  // the height in millimetres
  TFontStyles Style;

  bool operator==(const TZWDeShapeFontRec2&) const = default;
};

class ORVDRAWENGR_EXPORT TzelFont : public TPublisher {
 public:
  // Sets the default name and height in `font`, which has to outlive this object.
  explicit TzelFont(TZWDeShapeFont& font);
  TzelFont(const TzelFont&) = delete;
  TzelFont& operator=(const TzelFont&) = delete;

  TZWDeShapeFont& GetShapeFont() { return FFont; }

  float Height() const { return FHeight; }
  // Sets the height, and the font's size in points with it. Ignores a height that is not above 0.
  void SetHeight(float value);
  int Charset() const { return FFont.Charset(); }
  void SetCharset(int value) { FFont.SetCharset(value); }
  TColor Color() const { return FFont.Color(); }
  void SetColor(TColor value) { FFont.SetColor(value); }
  const QString& Name() const { return FFont.Name(); }
  void SetName(const QString& value) { FFont.SetName(value); }
  int Size() const { return FFont.Size(); }
  void SetSize(int value) { FFont.SetSize(value); }
  TFontStyles Style() const { return FFont.Style(); }
  void SetStyle(TFontStyles value) { FFont.SetStyle(value); }

  void Assign(const TzelFont& source);
  void AssignRec(const TZWDeShapeFontRec& values) { FFont.AssignRec(values); }
  void AssignRec(const TZWDeShapeFontRec2& values);

  // Load and save only the height, since the shape stores its font itself.
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  TZWDeShapeFont& FFont;
  float FHeight = 0;
};

}  // namespace orv
