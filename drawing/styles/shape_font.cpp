#include "drawing/styles/shape_font.h"

#include <libintl.h>

#include "common/debug_messages.h"
#include "common/font_manager.h"
#include "drawing/fonts/font_face.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// The name of the original font. Older labels kept the name of a missing font ("Subst") even after
// the user had chosen another one, so it counts only if the stored font may replace it.
QString StoredName(pugi::xml_node node) {
  const QString name = xml::ReadText(node, "Name", TZWDeShapeFontRec().Name);
  const QString missing = xml::ReadText(node, "Subst");
  const bool isStandIn =
      !missing.isEmpty() && zelFontManager && zelFontManager->MayStandInFor(name, missing);
  return isStandIn ? missing : name;
}

}  // namespace

void TZWDeShapeFont::SetName(const QString& value) {
  if (value == Name()) return;
  Change([&] {
    FValues.Name = value;
    FSubstituted.clear();
  });
}

void TZWDeShapeFont::Assign(const TZWDeShapeFont& source) {
  Change([&] {
    FValues = source.FValues;
    FSubstituted = source.FSubstituted;
  });
}

void TZWDeShapeFont::AssignRec(const TZWDeShapeFontRec& values) {
  Change([&] {
    if (values.Name != Name()) FSubstituted.clear();
    FValues = values;
  });
}

QFont TZWDeShapeFont::ToQFont() const {
  QFont font = FontOf(Name(), Style());
  if (Size() > 0) font.setPointSize(Size());
  return font;
}

void TZWDeShapeFont::UseInstalledFont() {
  if (!zelFontManager) return;
  QString font = zelFontManager->CheckForFont(FValues.Name);
  if (font == FValues.Name) return;
  FSubstituted = std::exchange(FValues.Name, std::move(font));
  if (!zelDebugMsgCollector) return;
  zelDebugMsgCollector->DebugMsg(
      this, QString::asprintf(gettext("Font \"%s\" was substituted with font \"%s\""),
                              qUtf8Printable(FSubstituted), qUtf8Printable(FValues.Name)));
}

void TZWDeShapeFont::LoadFromXML(pugi::xml_node node) {
  Change([&] {
    FValues.Charset = xml::ReadInteger(node, "Charset", uint8_t{1});
    FValues.Color = xml::ReadColor(node, "Color", FValues.Color);
    FValues.Name = StoredName(node);
    FSubstituted.clear();
    FValues.Size = xml::ReadInteger(node, "Size", FValues.Size);
    FValues.Style = TZWDeUtils::IntegerToFontStyle(xml::ReadInteger(node, "Style", 0));
    UseInstalledFont();
  });
}

void TZWDeShapeFont::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Charset", FValues.Charset);
  xml::Write(node, "Color", FValues.Color);
  xml::Write(node, "Name", FValues.Name);
  if (!FSubstituted.isEmpty()) xml::Write(node, "Subst", FSubstituted);
  xml::Write(node, "Size", FValues.Size);
  xml::Write(node, "Style", TZWDeUtils::FontStyleToInteger(FValues.Style));
}

const TPropertyTable& TZWDeShapeFont::Published() const {
  using T = TZWDeShapeFont;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Charset, &T::SetCharset>("Charset", "TFontCharset"),
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Name, &T::SetName>("Name", "string"),
      Publish<&T::Size, &T::SetSize>("Size", "Integer"),
      Publish<&T::Style, &T::SetStyle>("Style", "TFontStyles", "", kFontStyleNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeShapeFont", kProperties};
  return kTable;
}

}  // namespace orv
