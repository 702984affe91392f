#include "host/new_label/layout_page.h"

#include <QKeyEvent>
#include <QPlainTextEdit>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "model/document/settings/layout_properties.h"
#include "packages/framework/binder/layout_choices.h"
#include "packages/framework/page/page_diagram.h"

namespace orv {
namespace {

constexpr TNumberRange Range(double min, double max) {
  return {min, max, 2, 0.1};
}

void WarnIf(bool isWrong, QWidget& control) {
  QPalette palette;
  if (isWrong) palette.setColor(QPalette::Text, Qt::red);
  control.setPalette(palette);
}

}  // namespace

TLayoutPage::TLayoutPage(const TzelLayoutProperties& layout, const TLabelSizes& sizes)
    : FDiagram(new TPageDiagram) {
  auto* const row = new QHBoxLayout(this);
  auto& left = AddLayout<QVBoxLayout>(*row, 1);
  AddGeneral(left);
  left.addWidget(FDiagram, 1);
  AddSizes(AddLayout<QVBoxLayout>(*row));

  FGeneral.Load(layout);
  ShowUnit();
  FSizes.Load(sizes);
  FitPaper();
}

void TLayoutPage::AddGeneral(QBoxLayout& column) {
  using T = TzelLayoutProperties;
  const auto changeUnit = [this] {
    ShowUnit();
    FitPaper();
  };
  TFormField* description;
  FGeneral.Add(AddFormGroup(column, N_("General")),
               {{N_("Unit"),
                 controls::MeasuringUnit(),
                 {&T::MeasuringUnit, &T::SetMeasuringUnit},
                 {.Field = &FUnit, .OnEdit = changeUnit}},
                {N_("DisplayName"), controls::Text(), {&T::DisplayName, &T::SetDisplayName}},
                {N_("Orientation"),
                 controls::Orientation(),
                 {&T::LayoutOrientation, &T::SetLayoutOrientation},
                 {.Field = &FOrientation, .OnEdit = [this] { ShowSizes(); }}},
                {N_("Country"), controls::Country(), {&T::LayoutCountry, &T::SetLayoutCountry}},
                {N_("Description"),
                 controls::Memo(),
                 {&T::Description, &T::SetDescription},
                 {.Field = &description}}});
  description->Control().setMaximumHeight(4 * fontMetrics().height());
  description->Control().installEventFilter(this);
}

void TLayoutPage::AddSizes(QBoxLayout& column) {
  using T = TLabelSizes;
  const auto fit = [this] { FitPaper(); };
  const auto show = [this] { ShowSizes(); };
  const TControlMaker width = controls::Length(Range(1, 500));
  const TControlMaker height = controls::Length(Range(1, 9999));
  FSizes.Add(
      AddFormGroup(column, N_("Layout properties")),
      {{N_("LabelColumns"), controls::Number({1, 99}), &T::Columns, {.OnEdit = fit}},
       {N_("LabelWidth"), width, &T::LabelWidth, {.Field = &FLabelWidth, .OnEdit = fit}},
       {N_("LabelHeight"), height, &T::LabelHeight, {.Field = &FLabelHeight, .OnEdit = fit}},
       {N_("PageWidth"), width, &T::PaperWidth, {.Field = &FPaperWidth, .OnEdit = show}},
       {N_("PageHeight"), height, &T::PaperHeight, {.Field = &FPaperHeight, .OnEdit = show}}});
  FSizes.Add(AddFormGroup(column, N_("Spacings")),
             {{N_("Gap"), controls::Length(Range(0, 200)), &T::Gap, {.OnEdit = fit}},
              {N_("Horizontal gap"),
               controls::Length(Range(0, 100)),
               &T::HorizontalGap,
               {.Field = &FHorizontalGap, .OnEdit = fit}}});
  const TControlMaker margin = controls::Length(Range(-20, 20));
  FSizes.Add(AddFormGroup(column, N_("Starting point")),
             {{N_("LeftPos"), margin, &T::MarginLeft, {.Field = &FMarginLeft, .OnEdit = show}},
              {N_("TopPos"), margin, &T::MarginTop, {.Field = &FMarginTop, .OnEdit = show}}});
  column.addStretch();
  for (TFormField* const paper : {FPaperWidth, FPaperHeight})
    connect(&paper->Control<TzelSpinEdit>(), &TzelSpinEdit::editingFinished, this, fit);
}

// Passes Enter on to the dialog, even from the description, where Ctrl+Enter starts a new line.
bool TLayoutPage::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() != QEvent::KeyPress) return false;
  const auto* const press = static_cast<QKeyEvent*>(event);
  if (press->key() != Qt::Key_Return && press->key() != Qt::Key_Enter) return false;
  if (press->modifiers() & Qt::ControlModifier)
    static_cast<QPlainTextEdit*>(watched)->insertPlainText(QStringLiteral("\n"));
  else
    event->ignore();
  return true;
}

void TLayoutPage::ShowUnit() {
  const bool inInches = FUnit->Value<TzelMeasuringUnit>() == TzelMeasuringUnit::zelmuINCH;
  const TPageLimits limits = PageLimits(inInches);
  FSizes.ShowInches(inInches);
  for (TFormField* const size : {FLabelWidth, FLabelHeight, FPaperWidth, FPaperHeight}) {
    auto& spin = size->Control<TzelSpinEdit>();
    spin.SetRange(Range(limits.SmallestSize, spin.Range().Max));
  }
  for (TFormField* const margin : {FMarginLeft, FMarginTop})
    margin->Control<TzelSpinEdit>().SetRange(Range(limits.SmallestMargin, limits.LargestMargin));
}

void TLayoutPage::FitPaper() {
  TLabelSizes sizes = Sizes();
  sizes.FitPaper();
  FPaperWidth->Set(sizes.PaperWidth);
  FPaperHeight->Set(sizes.PaperHeight);
  if (sizes.Columns == 1) FHorizontalGap->Set(sizes.HorizontalGap);
  FHorizontalGap->SetVisible(sizes.Columns > 1);
  ShowSizes();
}

void TLayoutPage::ShowSizes() {
  const TLabelSizes sizes = Sizes();
  WarnIf(sizes.IsLabelTooWide(), FPaperWidth->Control());
  WarnIf(sizes.LabelHeight > sizes.PaperHeight, FPaperHeight->Control());
  FDiagram->Show(
      sizes, sizes.Columns, {sizes.MarginLeft, sizes.MarginTop},
      FOrientation->Value<TzelLayoutOrientation>() == TzelLayoutOrientation::zelLayLandscape);
}

TLabelSizes TLayoutPage::Sizes() const {
  TLabelSizes sizes;
  FSizes.StoreAll(sizes);
  return sizes;
}

void TLayoutPage::Fill(TzelLayoutProperties& layout) const {
  Sizes().Fill(layout);
  FGeneral.Store(layout);
}

}  // namespace orv
