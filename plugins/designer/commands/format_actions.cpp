// Commands that format the selected objects.
#include "common/text/translate.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/frame/formatting.h"

namespace orv {

void TDesignerActions::AddFontActions() {
  const auto attribute = [this](const char* name, const char* caption, const char* hint,
                                const char* icon, const char* shortcut, TFontStyle style) {
    const auto set = [style](TframeDesigner& f, bool on) {
      SetFontAttribute(f.Editor(), style, on);
    };
    const auto isSet = [style](const S& s) { return FontAttributeChecked(*s.Editor, style); };
    return TRow{
        name, caption, hint, icon, shortcut, Switching(set), {&S::SelectionContainsText, isSet}};
  };
  const auto alignment = [this](const char* name, const char* caption, const char* icon,
                                const char* shortcut, TAlignment value) {
    const auto set = [value](TZWDeEditor& e) { AlignTextHorizontally(e, value); };
    const auto applies = [](const S& s) {
      return s.SelectionContainsText() || s.SelectionContainsBC;
    };
    const auto isSet = [value](const S& s) { return TestAlignedChecked(*s.Editor, value); };
    return TRow{name, caption, "", icon, shortcut, OnEditor(set), {applies, isSet}};
  };
  Add({attribute("actBold", N_("Bold"), N_("Make the selected text bold."), "format-text-bold",
                 "Ctrl+Shift+B", TFontStyle::fsBold),
       attribute("actItalic", N_("Italic"), N_("Italicize the selected text."),
                 "format-text-italic", "Ctrl+Shift+I", TFontStyle::fsItalic),
       attribute("actUnderlined", N_("Underlined"), N_("Underline the selected text."),
                 "format-text-underline", "Ctrl+Shift+U", TFontStyle::fsUnderline),
       alignment("actAlignTextLeft", N_("Align text left"), "format-justify-left", "Ctrl+Shift+L",
                 TAlignment::taLeftJustify),
       alignment("actAlignTextCenter", N_("Align text center"), "format-justify-center",
                 "Ctrl+Shift+C", TAlignment::taCenter),
       alignment("actAlignTextRight", N_("Align text right"), "format-justify-right",
                 "Ctrl+Shift+R", TAlignment::taRightJustify)});
}

void TDesignerActions::AddStyleActions() {
  Add({{"actPopupShapeInvisible",
        N_("Invisible"),
        N_("An invisible object is not printed."),
        "view-hidden",
        "",
        Switching([](TframeDesigner& f, bool on) { SetInvisible(f.Editor(), on); }),
        {.Checked = [](const S& s) { return *InvisibilityOf(*s.First); },
         .Visible = [](const S& s) { return s.First && InvisibilityOf(*s.First).has_value(); }}}});
}

void TDesignerActions::AddCodePositionActions() {
  using enum TRuvoCodePosition;
  const auto hasCode = [](const S& s) { return s.FirstRuvo != nullptr; };
  const auto position = [&](const char* name, const char* caption, TRuvoCodePosition value) {
    const auto set = [value](TZWDeEditor& e) { SetRuvoCodePosition(e, value); };
    const auto isSet = [value](const S& s) { return s.FirstRuvo->CodePosition() == value; };
    return TRow{name, caption, "", "", "", OnEditor(set), {hasCode, isSet}};
  };
  Add({{"actRuvoCodePosition",
        N_("Ruvo code position"),
        "",
        "label-code",
        "",
        {},
        {.Visible = hasCode}},
       position("actRuvoCodePositionNatural", N_("Natural"), zelruvoNatural),
       position("actRuvoCodePositionBeginning", N_("At beginning"), zelruvoBeginning),
       position("actRuvoCodePositionAfterJobStart", N_("After job start"), zelruvoAfterJobStart),
       position("actRuvoCodePositionBeforeQuantity", N_("Before quantity"), zelruvoBeforeQuantity),
       position("actRuvoCodePositionAtEnd", N_("At end"), zelruvoAtEnd)});
}

}  // namespace orv
