#include "plugins/designer/properties/text/font_tab.h"

#include <QBoxLayout>
#include <QFormLayout>
#include <QLabel>
#include <QPushButton>

#include "drawing/geometry/convert.h"
#include "model/objects/text/text.h"
#include "packages/framework/binder/toggles.h"
#include "packages/framework/controls/labels.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/properties/general/geometry_fields.h"
#include "plugins/designer/properties/text/font_hints.h"
#include "plugins/designer/properties/text/text_frame_dialog.h"

namespace orv {
namespace {

using T = TzelText;

constexpr double kGreatestFontHeight = 300;
constexpr double kFarthest = 9999;

bool IsOutline(const T& text) {
  return text.Brush().Style() == TBrushStyle::bsClear;
}

void SetOutline(T& text, bool value) {
  text.Brush().SetStyle(value ? TBrushStyle::bsClear : TBrushStyle::bsSolid);
}

// Returns the distance of the base line from the top of the label, or from its left edge for a
// vertical text.
double BaseLineOf(const T& text) {
  return TZWDeUtils::RotatePointToScreen(text.RefPoint(), text.Rotation(), text.RotationPoint()).y /
         CoordsPixelsPerMMConvertValue;
}

TControlMaker AlignmentButtons() {
  using enum TAlignment;
  return controls::OneToggle(
      {{int(taLeftJustify), "format-justify-left", N_("Align text left"), "", "actAlignTextLeft"},
       {int(taCenter), "format-justify-center", N_("Center"), "", "actAlignTextCenter"},
       {int(taRightJustify), "format-justify-right", N_("Align text right"), "",
        "actAlignTextRight"}});
}

}  // namespace

TFontTab::TFontTab() {
  auto* const row = new QHBoxLayout(this);
  QFormLayout& font = AddFormGroup(*row, N_("Font properties"));
  FFont.AddTo(font, kGreatestFontHeight);
  AddLook(font);
  auto* const column = new QVBoxLayout;
  row->addLayout(column);
  AddSpacing(AddFormGroup(*column, N_("Spacing")));
  AddMultiLine(AddFormGroup(*column, N_("Multi line")));
}

void TFontTab::AddLook(QFormLayout& form) {
  FBinder.Add(form, {{N_("Alignment"),
                      AlignmentButtons(),
                      {&T::Alignment, &T::SetAlignment},
                      {.Field = &FAlignment, .StoreOrder = 2}},
                     {N_("Outline"),
                      controls::Check(),
                      {IsOutline, SetOutline},
                      {.Hint = N_("Make the selected text outline.")}},
                     {N_("Negative"),
                      controls::Check(),
                      {&T::Negative, &T::SetNegative},
                      {.Hint = N_("Make the selected text in negative."),
                       .Field = &FNegative,
                       .OnEdit = [this] { EnableFrame(); }}}});
  FFrame =
      MakePushButton(N_("Frame"), N_("Draws a frame around the text."), [this] { AskForFrame(); });
  FFrame->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
  form.addRow(FFrame);

  QLabel* const info = NewLabel(N_("* Move the mouse here over to get some font information *"));
  info->setWordWrap(true);
  info->setForegroundRole(QPalette::Link);
  new TFontHelpHint(*info, TfhType::fhTypography, [this] { return FFont.Shown(); });
  form.addRow(info);
}

void TFontTab::AddSpacing(QFormLayout& form) {
  TFormField* kerning = nullptr;
  FBinder.Add(
      form, {{N_("Squeeze"),
              controls::Number({TTextValues::kLeastSqueeze, TTextValues::kMostSqueeze}, "%"),
              {&T::Squeeze, &T::SetSqueeze},
              {.Hint = N_("Allows you to make text wider or narrower")}},
             {N_("BaseLine"),
              controls::Length({-kFarthest, kFarthest, 2, 0.1}),
              {BaseLineOf, [this](T& text, double mm) { StoreBaseLine(text, mm); }},
              {.Hint = N_("Where the letters stand, from the top of the label"),
               .Field = &FBaseLine,
               .StoreOrder = 1}},
             {N_("Tracking"),
              controls::Length({0, 100, 1, 0.1}),
              {&T::Tracking, &T::SetTracking},
              {.Hint = N_("More room between the letters")}},
             {N_("Kerning"), controls::Check(), {&T::Kerning, &T::SetKerning}, {.Field = &kerning}},
             {N_("ForceTextHeight"),
              controls::Check(),
              {&T::ForceTextHeight, &T::SetForceTextHeight},
              {.Hint = N_("Pulling at the text then changes only its width")}}});
  new TFontHelpHint(kerning->Control(), TfhType::fhKerning, [this] { return FFont.Shown(); });
}

void TFontTab::AddMultiLine(QFormLayout& form) {
  FBinder.Add(form,
              {{N_("LineSpacing"),
                controls::Number({-100, 400}, "%"),
                {&T::LineSpacing, &T::SetLineSpacing},
                {.Hint = N_("More or less room between the lines"), .StoreOrder = 2}},
               {N_("MaxWidth"),
                controls::Length({0, kFarthest, 1, 0.5}),
                {&T::MaxWidth, &T::SetMaxWidth},
                {.Hint = N_("Longer lines are broken. 0 sets no limit."), .Field = &FMaxWidth}}});
}

bool TFontTab::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<T>(object);
}

void TFontTab::Load(TZWDeShapeBase& object) {
  const auto& text = static_cast<const T&>(object);
  FFont.ShowInches(Session().InInches);
  FFont.Load({.Name = text.Font().Name(), .Size = text.FontHeight(), .Style = text.Font().Style()});
  auto& maxWidth = FMaxWidth->Control<TzelSpinEdit>();
  TNumberRange range = maxWidth.Range();
  range.Max = text.GetMaxWidthLimit() > 0 ? text.GetMaxWidthLimit() : kFarthest;
  maxWidth.SetRange(range);
  FBinder.ShowInches(Session().InInches);
  FBinder.Load(text);
  FTextFrame.reset();
  EnableFrame();
}

void TFontTab::EnableFrame() {
  FFrame->setEnabled(FNegative->Value<bool>());
}

void TFontTab::AskForFrame() {
  TzelTextFrame frame = FTextFrame.value_or(static_cast<const T&>(*Session().Object).TextFrame());
  if (ShowTextFrameDlg(this, FAlignment->Value<TAlignment>(), frame) == TModalResult::mrOk)
    FTextFrame = frame;
}

void TFontTab::Store(TZWDeShapeBase& object) {
  auto& text = static_cast<T&>(object);
  StoreFont(text);
  if (FTextFrame) text.SetTextFrame(*FTextFrame);
  StoreRows(FBinder, text);
}

void TFontTab::StoreFont(TzelText& text) const {
  TzelFont& font = text.TextFont();
  TZWDeShapeFontRec2 wanted{.Name = font.Name(), .Size = font.Height(), .Style = font.Style()};
  FFont.Store(wanted);
  font.SetName(wanted.Name);
  font.SetStyle(wanted.Style);
  if (wanted.Size != font.Height()) font.SetHeight(wanted.Size);
}

void TFontTab::StoreBaseLine(TzelText& text, double mm) const {
  constexpr double kTolerance = 0.01;
  const double shift = mm - BaseLineOf(text);
  if (Session().TopChanged || !FBaseLine->IsTouched() || std::abs(shift) <= kTolerance) return;
  const TPointF move = TZWDeUtils::MMToInternalUnits(IsLevel(text.Rotation()) ? TPointF(0, shift)
                                                                              : TPointF(shift, 0));
  RecordBounds(text);
  text.MoveByWithRef(move.x, move.y);
}

}  // namespace orv
