// A shape's font as label objects use it: with its height in millimetres.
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
  // Gives the font, which has to outlive this, the default name and height.
  explicit TzelFont(TZWDeShapeFont& font);
  TzelFont(const TzelFont&) = delete;
  TzelFont& operator=(const TzelFont&) = delete;

  TZWDeShapeFont& GetShapeFont() { return FFont; }

  float Height() const { return FHeight; }
  // Sets the font's size too. A height that is not above 0 changes nothing.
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

  // Only the height: the shape stores its font itself.
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  TZWDeShapeFont& FFont;
  float FHeight = 0;
};

}  // namespace orv
