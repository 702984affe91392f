#include "model/objects/barcodes/object/barcode.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/formulas/formula.h"
#include "model/document/parts/document.h"
#include "model/document/roots/members.h"
#include "model/document/settings/user_settings.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/parts/part_classes.h"
#include "model/objects/barcodes/types/barcode_registry.h"

namespace orv {

using enum TzelDataBehavior;

TzelBarcode::TzelBarcode(TzelBarcodeType type)
    : IzelLinkedWidget(static_cast<TZWDeShapeBase&>(*this)) {
  using enum TZWDeShapeStyle;
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyles{zwssIsContainer, zwssUsesPicture} +
                  TZWDeShapeStyles{zwssSingleClickCreation, zwssCanRotate, zwssUsesCaption});
  StoreRotationCenter(TZWDeRotationCenter::zwdroRefPoint);
  auto part = CreateBarcodePart(type);
  FBarcodePart = part.get();
  part->SetBarsOwner(*this);
  Add(std::move(part));
  FBarcodePart->RecalculateBarCode();
}

const TZWDeShapeClass* TzelBarcode::ShapeClass() const {
  return TZWDeRegister::FindShape(QString::fromLatin1(ClassName()));
}

IzelDocument* TzelBarcode::Document() const {
  return GetLayer() ? DocumentOf(*this) : ObjectsDB;
}

void TzelBarcode::SetText(const QString& value) {
  if (value == GetText()) return;
  const QString text = CheckedText(value);
  if (text != GetText()) RecordChange(*this, "Text", [&] { StoreText(text); });
}

void TzelBarcode::StoreText(const QString& value) {
  if (value == GetText()) return;
  FBarcodePart->SetText(value);
  TzelPackage::SetText(value);
  PropagateChanges();
}

QString TzelBarcode::GetStdClipboardText() const {
  return GetPrefix() + TrimmedData(GetText()) + GetSuffix();
}

void TzelBarcode::SetBorder(float value) {
  if (value >= 0) Set(&TBarSettings::Border, value, "Border");
}

void TzelBarcode::SetMarkEachCellSeparately(bool value) {
  SetRecorded(*this, FMarkEachCellSeparately, value, "MSepCell");
}

void TzelBarcode::SetLayerResolution(TzelOnGetLayerResolutionEvent handler) {
  FBarcodePart->OnGetLayerResolution = std::move(handler);
}

void TzelBarcode::DoLayerResChange(TZWDeLayer& /*layer*/) {
  const TShapeUpdate update(*this);
  FBarcodePart->FollowResolution();
}

void TzelBarcode::ForceRedraw() {
  const TShapeUpdate update(*this);
  FBarcodePart->NeedToRecalculate();
  Changed(true);
}

void TzelBarcode::DoEndUpdate() {
  if (UpdateCount() == 1 && !InDestroy()) RenderPending();
}

void TzelBarcode::RenderPending() {
  if (!FBarcodePart->IsOutOfDate()) return;
  if (Document()) return FBarcodePart->RecalculateBarCode();
  KeepingCorner([] {});
}

void TzelBarcode::SetSurface(TShapeSurface* surface) {
  TzelPackage::SetSurface(surface);
  if (!GetLayer() || !FBarcodePart->IsOutOfDate()) return;
  // The barcode was moved to a layer with another resolution. The owner of the barcode reports that
  // change itself.
  const bool hasChanges = NeedsUpdate();
  const TShapeUpdate update(*this);
  FBarcodePart->RecalculateBarCode();
  if (!hasChanges) ResetChanges();
  for (TZWDeContainer* group = GetOwner(); group != GetLayer(); group = group->GetOwner())
    group->RecalculateBounds(false);
}

void TzelBarcode::DoInserted(IzelDocument& document) {
  if (!FHasFill) TakeLayerDefaults({}, document);
}

void TzelBarcode::TakeLayerDefaults(const TzelLayerObjectsDefaultProperties& /*defaults*/,
                                    IzelDocument& document) {
  Brush().SetColor(document.UserSettings().LabelColor());
  FHasFill = true;
}

void TzelBarcode::BrushChanged() {
  FBarcodePart->SetBrush(Brush());
  Changed();
}

void TzelBarcode::PenChanged() {
  FBarcodePart->SetPen(Pen());
  Changed();
}

TzelBCConstruction& TzelBarcode::GetBCConstruction() {
  if (!FBCConstruction) {
    FBCConstruction = std::make_unique<TzelBCConstruction>(static_cast<TZWDeShapeBase*>(this));
    FBCConstruction->OnItemValueChange = [this](auto&) { OnLinkedSourceDataChange(); };
  }
  return *FBCConstruction;
}

TzelDataBehavior TzelBarcode::GetDataBehavior() const {
  return HasDataItems() ? zeldbBarcodeWizard : TzelPackage::GetDataBehavior();
}

void TzelBarcode::SetDataBehavior(TzelDataBehavior value) {
  if (value == zeldbBarcodeWizard || !HasDataItems()) return TzelPackage::SetDataBehavior(value);
  // Undo stores the whole barcode, because no property has the name "Items".
  RecordChange(*this, "Items", [&] {
    TzelPackage::SetDataBehavior(value);
    FBCConstruction->Clear();
  });
}

void TzelBarcode::OnLinkedSourceDataChange() {
  if (HasDataItems()) {
    if (!FBCConstruction->InUpdate()) SetText(FBCConstruction->GetCompleteResult());
    return;
  }
  std::optional<QString> plain = DataLink().GetPlainText();
  if (plain) plain = CheckedText(*plain);
  const bool hasOtherPlainText = std::exchange(FPlainText, plain) != plain;
  TzelPackage::OnLinkedSourceDataChange();
  // StoreText only reports another text.
  if (hasOtherPlainText) PropagateChanges();
}

bool TzelBarcode::TakesPlainNumbers() const {
  return DataDigits(*this) > 0 && !dynamic_cast<const TzelFormula*>(DataLink().Variable());
}

void TzelBarcode::CheckForDependencies() {
  if (!HasDataItems()) return TzelPackage::CheckForDependencies();
  FBCConstruction->CheckForDependencies();
  if (std::ranges::none_of(FBCConstruction->All(), &TzelBCConstructionItem::IsLinked)) return;
  const TNotifyLock lock(*this);
  OnLinkedSourceDataChange();
}

void TzelBarcode::CopyBCParams(const TzelBarcode& source) {
  FMarkEachCellSeparately = source.FMarkEachCellSeparately;
  FBarcodePart->CopyBCParams(*source.FBarcodePart);
  SetAlignment(source.Alignment());
  AssignClients(source);
  if (source.HasDataItems()) {
    GetBCConstruction().Assign(*source.FBCConstruction);
  } else if (FBCConstruction) {
    FBCConstruction->Clear();
  }
  SetText(source.GetText());
}

void TzelBarcode::Assign2(const TzelBarcode& source, bool recursive) {
  if (&source == this) return;
  // Undo stores the whole barcode, because no property has the name "Assign".
  RecordChange(*this, "Assign", [&] {
    FBarcodePart->CopyOptions(*source.FBarcodePart);
    if (recursive) CopyBCParams(source);
  });
}

void TzelBarcode::Assign(const TZWDeShapeBase& source) {
  const auto* const barcode = dynamic_cast<const TzelBarcode*>(&source);
  if (!barcode) return TzelPackage::Assign(source);
  RecordChange(*this, "Assign", [&] {
    // The base class is assigned first, because taking over the bounds changes the size of the
    // modules.
    TzelPackage::Assign(source);
    Assign2(*barcode, true);
    FHasFill |= barcode->FHasFill;
    SetDrawTransparent(barcode->GetDrawTransparent());
    if (Published().Find(u"MaxWidth")) FMaxWidth = barcode->MaxWidth();
    SetMembersInvisible(*this, FInvisible);
    FBarcodePart->StoreHeight(static_cast<float>(barcode->FBarcodePart->Size().height()));
    SetRefPoint(barcode->RefPoint());
    FBarcodePart->RecalculateBarCode();
  });
  IzelDocument* const document = Document();
  if (document && (barcode->Verifier() || Verifier()))
    document->GetBCVerifier().SetLinkedShape(barcode->Verifier() ? this : nullptr);
}

void TzelBarcode::ApplyCorrections(const TzelCorrections& corrections) {
  TzelPackage::ApplyCorrections(corrections);
  if (corrections.Rotation2) DoRotationCorrection2();
}

void TzelBarcode::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  TzelPackage::GetZelOfficeHint(point, hint);
  const QString name = TzelRegisterBarcode::FindBarcodeName(ShapeClass());
  AddHintLine(hint, N_("Barcode"), name.isEmpty() ? GetBarcodeTypeAsText().toUpper() : name);
}

}  // namespace orv
