// The font of a shape.
#pragma once

#include <QFont>
#include <pugixml.hpp>

#include "drawing/fonts/font_style.h"
#include "drawing/styles/style_object.h"

namespace orv {

inline constexpr char16_t kDefaultFontName[] = u"Swiss 721";
inline constexpr const char* kFontStyleNames[] = {"fsBold", "fsItalic", "fsUnderline",
                                                  "fsStrikeOut"};

struct TZWDeShapeFontRec {
  uint8_t Charset = 1;
  TColor Color = clWindowText;
  QString Name = QStringView(kDefaultFontName).toString();
  int32_t Size = 3;  // in points
  TFontStyles Style;

  bool operator==(const TZWDeShapeFontRec&) const = default;
};

class ORVDRAWENGR_EXPORT TZWDeShapeFont : public TStyleObject {
 public:
  const TZWDeShapeFontRec& Values() const { return FValues; }
  int Charset() const { return FValues.Charset; }
  void SetCharset(int value) { Set(FValues.Charset, static_cast<uint8_t>(value)); }
  TColor Color() const { return FValues.Color; }
  void SetColor(TColor value) { Set(FValues.Color, value); }
  const QString& Name() const { return FValues.Name; }
  void SetName(const QString& value);
  // The size in points. SetSize does not report the change; its caller has to.
  int Size() const { return FValues.Size; }
  void SetSize(int value) { FValues.Size = value; }
  TFontStyles Style() const { return FValues.Style; }
  void SetStyle(TFontStyles value) { Set(FValues.Style, value); }
  // The name of the missing font that Name() replaces, empty without a substitution. It is stored
  // too, so that the original font returns on a computer that has it. SetName clears it.
  const QString& Substituted() const { return FSubstituted; }

  void Assign(const TZWDeShapeFont& source);
  void AssignRec(const TZWDeShapeFontRec& values);
  QFont ToQFont() const;

  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  friend class TzelFont;
  void UseInstalledFont();

  TZWDeShapeFontRec FValues;
  QString FSubstituted;
};

}  // namespace orv
