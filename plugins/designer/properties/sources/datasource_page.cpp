#include "plugins/designer/properties/sources/datasource_page.h"

#include <QGroupBox>
#include <QHBoxLayout>
#include <QStackedLayout>
#include <QTextDocument>

#include "common/text/text_utils.h"
#include "drawing/editor/editor.h"
#include "model/base/errors.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/fields/source_tree.h"
#include "plugins/designer/properties/date_time/date_time_group.h"
#include "plugins/designer/properties/formula/formula_group.h"
#include "plugins/designer/properties/widgets/counter_group.h"
#include "plugins/designer/properties/widgets/counter_mask.h"
#include "plugins/designer/properties/widgets/prompt_group.h"

namespace orv {

TDatasourcePage::TDatasourcePage()
    : FTree(new TSourceTree),
      FSettings(new QGroupBox),
      FStack(new QStackedLayout(FSettings)),
      FGroups{new TPromptGroup, new TDateTimeGroup, new TCounterGroup, new TFormulaGroup} {
  for (TPropertyPage* const group : FGroups) FStack->addWidget(group);
  auto* const row = new QHBoxLayout(this);
  row->addWidget(FTree, 2);
  row->addWidget(FSettings, 5);
  FTree->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
  FTree->setMinimumWidth(fontMetrics().averageCharWidth() * 34);
  FTree->OnSelect = [this] {
    FTreeWasUsed = true;
    ShowSettings(FTree->Selected() ? FTree->Selected()->Widget() : nullptr);
  };
  connect(FTree, &QTreeView::doubleClicked, this, [this] { OnDoubleClick(); });
}

TPropertyPage* TDatasourcePage::GroupFor(const TZWDeShapeBase* widget) const {
  for (TPropertyPage* const group : FGroups)
    if (widget && group->AppliesTo(*widget)) return group;
  return nullptr;
}

bool TDatasourcePage::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<TzelText, TzelBarcode, TzelPicture>(object) || GroupFor(&object);
}

void TDatasourcePage::Load(TZWDeShapeBase& object) {
  const TzelDatalink* const link = Session().Link();
  FTree->setVisible(link);
  // The minimum size includes the settings, so that the dialog keeps its size when they are shown
  // or hidden.
  FSettings->show();
  setMinimumSize(sizeHint());
  ShowSettings(link ? link->Variable() : &object);
}

void TDatasourcePage::Unload() {
  CloseGroup();
  FTree->Clear();
  FTreeIsFilled = FTreeWasUsed = false;
}

// Fills the tree only when the page is shown, because this may open databases.
void TDatasourcePage::showEvent(QShowEvent*) {
  if (!IsOpen() || !Session().Link() || std::exchange(FTreeIsFilled, true)) return;
  FTree->Show(Session().Document);
  FTree->ShowDataLink(*Session().Link());
}

void TDatasourcePage::LinkRemoved() {
  CloseGroup();
  ShowSettings(nullptr);
  FTreeWasUsed = false;
  if (FTreeIsFilled) FTree->ShowDataLink(*Session().Link());
}

// Shows the settings of a widget. If the user selects another source and then the widget again, the
// entered settings are still there.
void TDatasourcePage::ShowSettings(TZWDeShapeBase* widget) {
  TPropertyPage* const group = GroupFor(widget);
  if (group && widget != FWidget) {
    CloseGroup();
    group->Open(Session(), *widget);
    FGroup = group;
    FWidget = widget;
    FStack->setCurrentWidget(group);
    FSettings->setTitle(
        TzelUtils::DoubleAmpersand(widget->Name().isEmpty() ? KindName(*widget) : widget->Name()));
  }
  FSettings->setVisible(group);
  if (!isVisible()) return;
  AssignMnemonics(*window());
  OnHelpChange();
}

void TDatasourcePage::CloseGroup() {
  if (FGroup) FGroup->Close();
  FGroup = nullptr;
  FWidget = nullptr;
}

const TSourceNode* TDatasourcePage::ChosenSource() const {
  const TSourceNode* const node = FTreeWasUsed ? FTree->Selected() : nullptr;
  return node && (node->Widget() || node->Field() || node->VariableKind()) ? node : nullptr;
}

bool TDatasourcePage::StoresGroup() const {
  if (!FGroup) return false;
  if (ChosenSource()) return ChosenSource()->Widget() == FWidget;
  return FWidget == (Session().Link() ? Session().Link()->Variable() : Session().Object);
}

std::vector<TFormField*> TDatasourcePage::Fields() const {
  return FGroup ? FGroup->Fields() : std::vector<TFormField*>();
}

bool TDatasourcePage::IsTouched() const {
  return ChosenSource() || (StoresGroup() && FGroup->IsTouched());
}

bool TDatasourcePage::Check(TZWDeShapeBase& object) {
  if (const TZWDeShapeBase* const source = ChosenSource() ? ChosenSource()->Widget() : nullptr) {
    const IzelLinkedWidget* const own = AsWidget(&object);
    if (source == &object || (own && own->IsClient(*source))) throw EzelRegisterClientSelf();
  }
  return !StoresGroup() || FGroup->Check(*FWidget);
}

void TDatasourcePage::Store(TZWDeShapeBase& object) {
  // The barcode's data comes from the barcode wizard instead of a link.
  if (object.GetDataBehavior() == TzelDataBehavior::zeldbBarcodeWizard) return;
  if (const TSourceNode* const source = ChosenSource()) {
    TzelDatalink& link = *Session().Link();
    auto* const text = dynamic_cast<TzelText*>(&object);
    const auto* const counter = dynamic_cast<TzelCounter*>(source->Widget());
    // Printers print as many digits as the counter's maximum has, so the text gets a mask with that
    // length.
    if (text && counter && counter != link.Variable() && !text->GetMask().IsMasked())
      FitMaskToCounter(text->GetMask(), *counter);
    Session().Linker.Link(link, *source);
  }
  if (!StoresGroup() || !(FGroup->IsTouched() || IsNewObject(*FWidget))) return;
  if (FWidget == Session().Object) return FGroup->Store(*FWidget);
  // Creates an undo step for the widget. If the edited object is new, it has no step of its own
  // yet.
  const TEditStep step(Session().Editor);
  RecordWholeObject(*FWidget);
  FGroup->Store(*FWidget);
}

TPageHelp TDatasourcePage::Help() const {
  if (!FSettings->isHidden()) return FGroup->Help();
  const TSourceNode* const node = FTree->Selected();
  return {N_("Datasource settings"),
          node && node->VariableKind()
              ? Qt::convertFromPlainText(node->Hint(), Qt::WhiteSpaceNormal)
              : QString()};
}

}  // namespace orv
