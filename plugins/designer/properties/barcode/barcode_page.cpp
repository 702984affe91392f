#include "plugins/designer/properties/barcode/barcode_page.h"

#include <QBoxLayout>
#include <QPushButton>
#include <QToolButton>
#include <QToolTip>

#include "model/document/values/edit_mask.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "packages/framework/binder/own_edits.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/controls/mask_edit.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/fields/shape_font_edit.h"
#include "plugins/designer/properties/barcode/barcode_inspector.h"
#include "plugins/designer/properties/barcode/symbology_tree.h"
#include "plugins/designer/properties/barcode/verifier_dialog.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

// Sets the barcode's text. If the second part of its mask is "0", the literals are not stored, and
// are blanks in the value.
void SetValue(TzelBarcode& barcode, QString value) {
  if (barcode.Mask().section(u';', 1, 1) == u"0") value.remove(u' ');
  barcode.SetText(value);
}

}  // namespace

TBarcodePage::TBarcodePage() : FSymbologies(new TSymbologyTree), FInspector(new TBarcodeInspector) {
  auto* const column = new QVBoxLayout(this);
  auto* const value = new QHBoxLayout;
  column->addLayout(value);
  AddValue(*value);
  auto* const lists = new QHBoxLayout;
  column->addLayout(lists, 1);
  lists->addWidget(FSymbologies, 2);
  lists->addWidget(FInspector, 3);
  FSymbologies->OnSelect = [this](const TZWDeShapeClass& symbology) { SetSymbology(symbology); };
  FInspector->OnVerifier = [this] {
    if (IsOpen())
      ShowBCVerifier(this, *Session().Object, FDraft->Copy().GetCanVerify(), Session().Document);
  };
  setFocusProxy(&FValue->Control());
}

void TBarcodePage::AddValue(QBoxLayout& row) {
  const auto line = [this](const std::function<void()>& edited) {
    const auto fontName = [this] { return std::as_const(*Session().Object).Font().Name(); };
    return controls::LineControl(new TShapeFontEdit<TzelMaskEdit>(fontName, true), edited);
  };
  FBinder.Add(AddFormGroup(row), {{N_("Barcode value:"),
                                   line,
                                   {&TzelBarcode::GetText, SetValue},
                                   {.Field = &FValue, .OnEdit = [this] { KeepValue(); }}}});
  connect(&FValue->Control<TzelMaskEdit>(), &QLineEdit::inputRejected, this,
          [this] { ExplainRefusal(); });
  FRemoveLink = MakeRemoveLinkButton([this] { Session().RemoveLink(); });
  FWizard = MakePushButton(N_("Wizard"), "", [this] { RunWizard(); });
  SetHint(*FWizard, N_("Barcode wizard"),
          N_("Display the wizard to create special barcodes like EAN128."));
  row.addWidget(FRemoveLink);
  row.addWidget(FWizard);
}

void TBarcodePage::Load(TZWDeShapeBase& object) {
  FDraft.emplace(Session());
  FInspector->DotsPerMM = FDraft->GetLayerResolution();
  FInspector->InInches = Session().InInches;
  FSymbologies->SelectBCNode(FDraft->Copy().ShapeClass());
  FValue->Control<TzelMaskEdit>().SetEditMask(FDraft->Copy().Mask());
  FBinder.Load(static_cast<const TzelBarcode&>(object));
  KeepValue();
  ShowCopy();
}

void TBarcodePage::Unload() {
  FInspector->Inspect(nullptr);
  FDraft.reset();
}

void TBarcodePage::ShowCopy() {
  TzelBarcode& copy = FDraft->Copy();
  const bool isLinked = Session().IsLinked() || copy.HasDataItems();
  FInspector->Inspect(&copy);
  FValue->Control<TzelMaskEdit>().SetEditMask(copy.Mask());
  FValue->SetEnabled(!isLinked);
  FRemoveLink->setVisible(isLinked);
  FWizard->setVisible(services::SymbologyWizardExists(copy));
  if (isVisible()) AssignMnemonics(*window());
}

void TBarcodePage::SetSymbology(const TZWDeShapeClass& symbology) {
  if (&symbology == FDraft->Copy().ShapeClass()) return;
  FInspector->Inspect(nullptr);
  FDraft->SetSymbology(symbology);
  ShowCopy();
  const qsizetype length = TEditMask(FDraft->Copy().Mask()).Length();
  FValue->Set(length > 0 ? QString(FEnteredValue).remove(u' ').left(length) : FEnteredValue);
  OnHelpChange();
}

void TBarcodePage::KeepValue() {
  FEnteredValue = FValue->Value<QString>();
  // Blanks only belong to the value if there is no mask.
  if (!FDraft->Copy().Mask().isEmpty()) FEnteredValue.remove(u' ');
}

void TBarcodePage::ExplainRefusal() const {
  const QWidget& field = FValue->Control();
  const QString text =
      Tr("%1 does not accept this character here. For another kind of value, choose "
         "its symbology first.")
          .arg(TzelRegisterBarcode::FindBarcodeName(FDraft->Copy().ShapeClass()));
  // Further to the left, the tool tip would cover the list of symbologies.
  QToolTip::showText(field.mapToGlobal(field.rect().center()), PlainToolTip(text));
}

void TBarcodePage::RunWizard() {
  FInspector->EndEditNode();
  if (!services::RunSymbologyWizard(FDraft->Copy())) return;
  FValue->Set(FDraft->Copy().GetText());
  KeepValue();
  ShowCopy();
}

void TBarcodePage::LinkRemoved() {
  FDraft->Copy().SetDataBehavior(zeldbNone);
  ShowCopy();
}

bool TBarcodePage::Check(TZWDeShapeBase&) {
  FInspector->EndEditNode();
  return true;
}

void TBarcodePage::Store(TZWDeShapeBase&) {
  const bool takesValue = IsTouched();
  FDraft->Store();
  auto& barcode = static_cast<TzelBarcode&>(*Session().Object);
  if (barcode.HasDataItems()) barcode.DataLink().ClearLink();
  if (barcode.GetDataBehavior() != zeldbNone) return barcode.PropagateChanges();
  // Stores the value even if it is unchanged, because another symbology may have changed it in the
  // copy.
  if (takesValue) FBinder.StoreAll(barcode);
}

TPageHelp TBarcodePage::Help() const {
  return {N_("Barcode settings"),
          TzelRegisterBarcode::GetBarcodeHelpText(FDraft->Copy().ShapeClass())};
}

}  // namespace orv
