#include "drawing/styles/zel_font.h"

#include "drawing/geometry/convert.h"
#include "drawing/xml/xml_values.h"

namespace orv {

TzelFont::TzelFont(TZWDeShapeFont& font) : FFont(font) {
  const TZWDeShapeFontRec2 defaults;
  SetName(defaults.Name);
  SetHeight(defaults.Size);
}

void TzelFont::SetHeight(float value) {
  if (!(value > 0) || value == FHeight) return;
  FFont.Change([&] {
    FHeight = value;
    FFont.SetSize(TZWDeUtils::MMToFontPoints(value));
  });
}

void TzelFont::Assign(const TzelFont& source) {
  FFont.Assign(source.FFont);
  FHeight = source.FHeight;
}

void TzelFont::AssignRec(const TZWDeShapeFontRec2& values) {
  SetCharset(values.Charset);
  SetName(values.Name);
  SetHeight(values.Size);
  SetStyle(values.Style);
}

void TzelFont::LoadFromXML(pugi::xml_node node) {
  FHeight = xml::ReadReal(node, "Height", FHeight);
}

void TzelFont::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Height", FHeight);
}

const TPropertyTable& TzelFont::Published() const {
  using T = TzelFont;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Charset, &T::SetCharset>("Charset", "TFontCharset"),
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Height, &T::SetHeight>("Height", "Single"),
      Publish<&T::Name, &T::SetName>("Name", "string"),
      Publish<&T::Style, &T::SetStyle>("Style", "TFontStyles", "", kFontStyleNames),
  };
  static constexpr TPropertyTable kTable{"TzelFont", kProperties};
  return kTable;
}

}  // namespace orv
