#include "plugins/designer/fields/pen_and_fill.h"

#include <QFormLayout>
#include <QHBoxLayout>
#include <QToolButton>

#include "common/text/translate.h"
#include "packages/framework/controls/style_selectors.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/field_lists.h"

namespace orv {
namespace {

constexpr TNumberRange kPenSize{0.05, 100, 2, 0.1};
constexpr TNumberRange kPenSizeOfInches{0.0254, 100, 2, 0.1};

}  // namespace

TPenAndFill::TPenAndFill(QStringList& customColors) {
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins({});
  AddOutline(AddFormGroup(*row, N_("Outline")), customColors);
  FLink =
      MakeIconButton("link", N_("Link colors"), N_("Keeps fill and outline color equal."), [this] {
        if (FLink->isChecked()) PenColorChosen();
      });
  FLink->setCheckable(true);
  row->addWidget(FLink);
  FFillForm = &AddFormGroup(*row, N_("Fill"));
  AddFill(*FFillForm, customColors);
}

void TPenAndFill::AddOutline(QFormLayout& form, QStringList& customColors) {
  const auto setWidth = [](TZWDePenRec& pen, float mm) { pen.Width = std::round(mm * 100) / 100; };
  FPen.Add(form, {{N_("Color"),
                   controls::Color(&customColors),
                   &TZWDePenRec::Color,
                   {.Hint = N_("Change the outline color."),
                    .Field = &FPenColor,
                    .OnEdit = [this] { PenColorChosen(); },
                    .HintTitle = N_("Outline color")}},
                  {N_("Style"),
                   controls::PenStyle(),
                   &TZWDePenRec::Style,
                   {.Hint = N_("Specify the outline style of the selected objects."),
                    .Field = &FPenStyle,
                    .HintTitle = N_("Outline style")}},
                  {N_("LineSize"),
                   controls::Length(kPenSize),
                   {&TZWDePenRec::Width, setWidth},
                   {.Hint = N_("Specify the outline size of the selected objects"),
                    .Field = &FPenSize,
                    .HintTitle = N_("Outline size")}}});
}

void TPenAndFill::AddFill(QFormLayout& form, QStringList& customColors) {
  FBrush.Add(form, {{N_("Color"),
                     controls::Color(&customColors),
                     &TZWDeBrushRec::Color,
                     {.Hint = N_("Change the fill color."),
                      .Field = &FBrushColor,
                      .OnEdit =
                          [this] {
                            ShowFilling();
                            FillColorChosen();
                          },
                      .HintTitle = N_("Fill color")}},
                    {N_("Style"),
                     controls::BrushStyle(),
                     &TZWDeBrushRec::Style,
                     {.Hint = N_("Specify the fill style of the selected objects."),
                      .Field = &FBrushStyle,
                      .HintTitle = N_("Fill style")}}});
}

void TPenAndFill::ShowInches(bool value) {
  FPen.ShowInches(value);
  FPenSize->Control<TzelSpinEdit>().SetRange(value ? kPenSizeOfInches : kPenSize);
}

void TPenAndFill::Load(const TZWDePenRec& pen, const TZWDeBrushRec& brush) {
  FPen.Load(pen);
  FBrush.Load(brush);
  FOldPenColor = pen.Color;
  FLink->setChecked(pen.Color == brush.Color);
  ShowSamples();
}

void TPenAndFill::Store(TZWDePenRec& pen, TZWDeBrushRec& brush) const {
  FPen.Store(pen);
  FBrush.Store(brush);
}

std::vector<TFormField*> TPenAndFill::Fields() const {
  return FFillForm->parentWidget()->isHidden() ? FPen.Fields() : FieldsOf(FPen, FBrush);
}

void TPenAndFill::SetFillColor(TColor color) {
  FBrushColor->Set(color);
  ShowSamples();
}

void TPenAndFill::ShowFill(bool value) {
  FFillForm->parentWidget()->setVisible(value);
  FLink->setVisible(value);
}

void TPenAndFill::EnableBrushColor(bool value) {
  FBrushColor->SetEnabled(value);
  FLink->setEnabled(value);
}

void TPenAndFill::PenColorChosen() {
  ShowSamples();
  const TColor before = std::exchange(FOldPenColor, PenColor());
  if (FLink->isChecked() && FillColor() != PenColor()) {
    FBrushColor->Set(PenColor());
    FillColorChosen();
  }
  if (OnPenColor) OnPenColor(before, PenColor());
}

// Selects the solid fill style if there is none, because the chosen colour would be invisible.
void TPenAndFill::ShowFilling() {
  if (FillColor() != clNone && FBrushStyle->Control().isEnabled() &&
      FBrushStyle->Value<TBrushStyle>() == TBrushStyle::bsClear)
    FBrushStyle->Set(TBrushStyle::bsSolid);
}

void TPenAndFill::FillColorChosen() {
  ShowSamples();
  if (FLink->isChecked() && FillColor() != PenColor()) {
    FPenColor->Set(FillColor());
    PenColorChosen();
  }
  if (OnFillColor) OnFillColor(FillColor());
}

void TPenAndFill::ShowSamples() {
  FPenStyle->Control<TzelStyleSelector>().SetSampleColor(PenColor());
  FBrushStyle->Control<TzelStyleSelector>().SetSampleColor(FillColor());
}

}  // namespace orv
