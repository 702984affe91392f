#include "plugins/designer/settings/page_setup_dialog.h"

#include <QFormLayout>

#include "common/text/translate.h"
#include "packages/framework/binder/align_captions.h"
#include "packages/framework/binder/form_group.h"
#include "packages/framework/binder/layout_choices.h"
#include "packages/framework/page/page_diagram.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

constexpr double kInch = 25.4;

// The horizontal gap also changes the paper width, so the width must be stored after it.
constexpr int kAfterGap = 1;

}  // namespace

TModalResult TfrmPageSetupDlg::ShowPageSetupDlg(QWidget* parent, TzelLayoutProperties& layout) {
  return TfrmPageSetupDlg(parent, layout).ShowModal();
}

TfrmPageSetupDlg::TfrmPageSetupDlg(QWidget* parent, TzelLayoutProperties& layout)
    : TfrmBaseDialog("frmPageSetupDlg", N_("Page setup"), parent),
      FLayout(layout),
      FDiagram(new TPageDiagram) {
  UseFixedSize();
  auto* const columns = new QHBoxLayout;
  auto* const sizes = new QVBoxLayout;
  auto* const general = new QVBoxLayout;
  Content().addLayout(columns);
  columns->addLayout(sizes);
  AddSizes(*sizes);
  AlignCaptions(*this);
  AddFormGroup(*columns, N_("Label layout")).addRow(FDiagram);
  columns->addLayout(general);
  AddGeneral(AddFormGroup(*general, N_("General")));
  UseUnit(layout.MeasuringUnit());
  FBinder.Load(layout);
  DisplayLabel();
  AssignMnemonics(*this);
  FLabelWidth->Control().setFocus();
}

void TfrmPageSetupDlg::AddGeneral(QFormLayout& form) {
  TFormField* name = nullptr;
  FBinder.Add(form, {{N_("MeasuringUnit"),
                      controls::MeasuringUnit(),
                      {&TLayout::MeasuringUnit, &TLayout::SetMeasuringUnit},
                      {.Field = &FUnit, .OnEdit = [this] { UnitChanged(); }}},
                     {N_("DisplayName"),
                      controls::Text(),
                      {&TLayout::DisplayName, &TLayout::SetDisplayName},
                      {.Field = &name}},
                     {N_("LayoutCountry"),
                      controls::Country(),
                      {&TLayout::LayoutCountry, &TLayout::SetLayoutCountry}},
                     {N_("LayoutOrientation"),
                      controls::Orientation(),
                      {&TLayout::LayoutOrientation, &TLayout::SetLayoutOrientation},
                      {.Field = &FOrientation, .OnEdit = [this] { DisplayLabel(); }}}});
  FBinder.Add(
      form,
      {{N_("Description"), controls::Memo(), {&TLayout::Description, &TLayout::SetDescription}}});
  SetText(name->Control(), N_("Type a label name here"), "placeholderText");
}

void TfrmPageSetupDlg::AddSizes(QBoxLayout& column) {
  using G = TPageGeometry;
  const auto widen = Couple(&G::LabelWidthOrGapChanged, FPaperWidth, &G::PaperWidth);
  const auto heighten = Couple(&G::LabelHeightOrGapChanged, FPaperHeight, &G::PaperHeight);
  const auto display = [this] { DisplayLabel(); };
  // UseUnit sets the limits later.
  const TControlMaker length = controls::Length({});
  FBinder.Add(AddFormGroup(column, N_("Label / paper")),
              {{N_("LabelWidth"),
                length,
                {&TLayout::Width, &TLayout::SetWidth},
                {.Field = &FLabelWidth, .OnEdit = widen}},
               {N_("LabelHeight"),
                length,
                {&TLayout::Height, &TLayout::SetHeight},
                {.Field = &FLabelHeight, .OnEdit = heighten}},
               {N_("PageWidth"),
                length,
                {&TLayout::PageWidth, &TLayout::SetPageWidth},
                {.Field = &FPaperWidth,
                 .OnEdit = Couple(&G::PaperWidthChanged, FHorizontalGap, &G::HorizontalGap),
                 .StoreOrder = kAfterGap}},
               {N_("PageHeight"),
                length,
                {&TLayout::PageHeight, &TLayout::SetPageHeight},
                {.Field = &FPaperHeight,
                 .OnEdit = Couple(&G::PaperHeightChanged, FLabelHeight, &G::LabelHeight)}}});
  FBinder.Add(
      AddFormGroup(column, N_("Spacings")),
      {{N_("LabelColumns"),
        controls::Number({1, 99}),
        {[](const TLayout& l) { return l.LayoutGrid().Columns(); },
         [](TLayout& l, int value) { l.LayoutGrid().SetColumns(value); }},
        {.Field = &FColumns, .OnEdit = display}},
       {N_("Gap"), length, {&TLayout::Gap, &TLayout::SetGap}, {.Field = &FGap, .OnEdit = heighten}},
       {N_("Horizontal gap"),
        length,
        {[](const TLayout& l) { return l.PageWidth() - l.Width(); },
         [](TLayout& l, double value) { l.LayoutGrid().SetColumnsGap(value); }},
        {.Field = &FHorizontalGap, .OnEdit = widen}}});
  FBinder.Add(AddFormGroup(column, N_("Starting point")),
              {{N_("LeftPos"),
                length,
                {[](const TLayout& l) { return l.Margins().Left(); },
                 [](TLayout& l, double value) { l.Margins().SetLeft(value); }},
                {.Field = &FStartLeft, .OnEdit = display}},
               {N_("TopPos"),
                length,
                {[](const TLayout& l) { return l.Margins().Top(); },
                 [](TLayout& l, double value) { l.Margins().SetTop(value); }},
                {.Field = &FStartTop, .OnEdit = display}}});
}

TPageGeometry TfrmPageSetupDlg::Geometry() const {
  return {FLabelWidth->Value<double>(), FHorizontalGap->Value<double>(),
          FPaperWidth->Value<double>(), FLabelHeight->Value<double>(),
          FGap->Value<double>(),        FPaperHeight->Value<double>()};
}

std::function<void()> TfrmPageSetupDlg::Couple(TCoupling rule, TFormField*& follower,
                                               double TPageGeometry::*value) {
  return [this, rule, &follower, value] {
    TPageGeometry geometry = Geometry();
    (geometry.*rule)();
    follower->Set(geometry.*value);
    DisplayLabel();
  };
}

void TfrmPageSetupDlg::UseUnit(TzelMeasuringUnit unit) {
  const bool inInches = unit == TzelMeasuringUnit::zelmuINCH;
  // The maximum lengths have the same numeric value in millimetres and inches.
  const double scale = inInches ? kInch : 1;
  const auto [smallest, smallestMargin, largestMargin] = PageLimits(inInches);
  const auto limit = [](std::initializer_list<TFormField*> fields, double min, double max) {
    for (TFormField* const field : fields)
      field->Control<TzelSpinEdit>().SetRange({min, max, 2, 0.1});
  };
  limit({FLabelWidth, FPaperWidth}, smallest, 500 * scale);
  limit({FLabelHeight, FPaperHeight}, smallest, 9999 * scale);
  limit({FGap}, 0, 200 * scale);
  limit({FHorizontalGap}, 0, 100 * scale);
  limit({FStartLeft, FStartTop}, smallestMargin, largestMargin);
  FBinder.ShowInches(inInches);
}

void TfrmPageSetupDlg::UnitChanged() {
  UseUnit(FUnit->Value<TzelMeasuringUnit>());
  DisplayLabel();
}

void TfrmPageSetupDlg::DisplayLabel() {
  const TPageGeometry geometry = Geometry();
  const int columns = FColumns->Value<int>();
  FDiagram->Show(
      geometry, columns, {FStartLeft->Value<double>(), FStartTop->Value<double>()},
      FOrientation->Value<TzelLayoutOrientation>() == TzelLayoutOrientation::zelLayLandscape);
  FHorizontalGap->SetVisible(columns > 1);

  QPalette colors;
  if (geometry.IsLabelTooWide()) colors.setColor(QPalette::Text, Qt::red);
  FLabelWidth->Control().setPalette(colors);
}

bool TfrmPageSetupDlg::OnOKButtonClick() {
  if (!FBinder.IsTouched()) return true;
  const TItemUpdate update(FLayout);
  // Also stores unchanged fields, because new columns need the gap.
  FBinder.StoreAll(FLayout);
  FLayout.Changed();  // columns do not report their changes themselves
  return true;
}

}  // namespace orv
