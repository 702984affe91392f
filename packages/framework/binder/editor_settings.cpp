#include "packages/framework/binder/editor_settings.h"

#include "common/text/translate.h"

namespace orv {
namespace {

using T = TzelUserSettings;

}  // namespace

void AddGridGroupFields(TEditorBinder& binder, QBoxLayout& column, const TControlMaker& color) {
  binder.Add(
      AddFormGroup(column, N_("GridGroup")),
      {{N_("Count"), controls::Number({0, 100}), {&T::GridGroupCount, &T::SetGridGroupCount}},
       {N_("Color"), color, {&T::GridGroupColor, &T::SetGridGroupColor}}});
}

void AddRulerFields(TEditorBinder& binder, QBoxLayout& column, const TControlMaker& color,
                    TNumberRange size) {
  binder.Add(
      AddFormGroup(column, N_("Rulers")),
      {{N_("Visible"), controls::Check(), {&T::RulersVisible, &T::SetRulersVisible}},
       {N_("Show numbers"), controls::Check(), {&T::RulersShowNumbers, &T::SetRulersShowNumbers}},
       {N_("Size"), controls::Number(size), {&T::RulersSize, &T::SetRulersSize}},
       {N_("RulersOrigin"),
        controls::Choice({N_("zwrulOrigTopLeft"), N_("zwrulOrigCenter")}),
        {&T::RulersOrigin, &T::SetRulersOrigin}},
       {N_("Color"), color, {&T::RulersColor, &T::SetRulersColor}}});
}

void AddMarkFields(TEditorBinder& binder, QBoxLayout& hottrack, QBoxLayout& selection,
                   const TControlMaker& color, TNumberRange pointSize) {
  using TAccess = TEditorBinder::TAccess;
  const auto add = [&](QFormLayout& form, TAccess in, TAccess out, TAccess size, TAccess line,
                       TAccess style, TAccess reference) {
    binder.Add(form, {{N_("Point in color"), color, in},
                      {N_("Point out color"), color, out},
                      {N_("Point size"), controls::Number(pointSize), size},
                      {N_("Line color"), color, line},
                      {N_("Line style"), controls::PenStyle(), style},
                      {N_("Ref point color"), color, reference}});
  };
  add(AddFormGroup(hottrack, N_("Hottrack")),
      {&T::HottrackPointInColor, &T::SetHottrackPointInColor},
      {&T::HottrackPointOutColor, &T::SetHottrackPointOutColor},
      {&T::HottrackPointSize, &T::SetHottrackPointSize},
      {&T::HottrackLineColor, &T::SetHottrackLineColor},
      {&T::HottrackLineStyle, &T::SetHottrackLineStyle},
      {&T::HottrackRefPointColor, &T::SetHottrackRefPointColor});
  add(AddFormGroup(selection, N_("Selection")),
      {&T::SelectionPointInColor, &T::SetSelectionPointInColor},
      {&T::SelectionPointOutColor, &T::SetSelectionPointOutColor},
      {&T::SelectionPointSize, &T::SetSelectionPointSize},
      {&T::SelectionLineColor, &T::SetSelectionLineColor},
      {&T::SelectionLineStyle, &T::SetSelectionLineStyle},
      {&T::SelectionRefPointColor, &T::SetSelectionRefPointColor});
}

void AddPictureFields(TBinder<TZWDePictureProps>& binder, QFormLayout& form, TNumberRange indent,
                      TFormField** transparent) {
  using P = TZWDePictureProps;
  binder.Add(form,
             {{N_("Position"),
               controls::Choice({N_("zwdpoTopLeft"), N_("zwdpoTopRight"), N_("zwdpoBottomLeft"),
                                 N_("zwdpoBottomRight"), N_("zwdpoCenter"), N_("zwdpoTiled"),
                                 N_("zwdpoStretch")}),
               {&P::Orient, &P::SetOrient}},
              {N_("HorizontalIndent"),
               controls::Number(indent),
               {&P::HorizontalIndent, &P::SetHorizontalIndent}},
              {N_("VerticalIndent"),
               controls::Number(indent),
               {&P::VerticalIndent, &P::SetVerticalIndent}},
              {N_("Visible"), controls::Check(), {&P::Visible, &P::SetVisible}},
              {N_("Transparent"),
               controls::Check(),
               {&P::Transparent, &P::SetTransparent},
               {.Field = transparent}},
              {N_("StorePicture"), controls::Check(), {&P::StorePicture, &P::SetStorePicture}}});
}

}  // namespace orv
