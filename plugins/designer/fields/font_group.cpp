#include "plugins/designer/fields/font_group.h"

#include "common/text/translate.h"
#include "packages/framework/binder/toggles.h"

namespace orv {
namespace {

constexpr double kLeastHeight = 0.1;
constexpr double kLeastHeightOfInches = 0.254;

}  // namespace

TControlMaker controls::FontStyles(bool withShortcuts) {
  const auto action = [=](const char* name) { return withShortcuts ? name : ""; };
  return Toggles(
      {{1, "format-text-bold", N_("Bold"), N_("Make the selected text bold."), action("actBold")},
       {2, "format-text-italic", N_("Italic"), N_("Italicize the selected text."),
        action("actItalic")},
       {4, "format-text-underline", N_("Underlined"), N_("Underline the selected text."),
        action("actUnderlined")}});
}

void TFontGroup::AddTo(QFormLayout& form, double greatestHeight) {
  using TFont = TZWDeShapeFontRec2;
  FBinder.Add(
      form,
      {{N_("Font"), controls::FontName(), &TFont::Name, {.Hint = N_("Change the font face.")}},
       {N_("Size"),
        controls::Length({kLeastHeight, greatestHeight, 2, 0.1}),
        &TFont::Size,
        {.Hint = N_("Change the font size"), .Field = &FHeight, .HintTitle = N_("Font size")}},
       {N_("Style"),
        controls::FontStyles(true),
        {[](const TFont& font) { return TZWDeUtils::FontStyleToInteger(font.Style); },
         [](TFont& font, int bits) { font.Style = TZWDeUtils::IntegerToFontStyle(bits); }}}});
}

void TFontGroup::ShowInches(bool value) {
  FBinder.ShowInches(value);
  auto& height = FHeight->Control<TzelSpinEdit>();
  TNumberRange range = height.Range();
  range.Min = value ? kLeastHeightOfInches : kLeastHeight;
  height.SetRange(range);
}

TZWDeShapeFontRec2 TFontGroup::Shown() const {
  TZWDeShapeFontRec2 font;
  FBinder.StoreAll(font);
  return font;
}

}  // namespace orv
