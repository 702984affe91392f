#include "plugins/designer/properties/barcode/barcode_draft.h"

#include "drawing/editor/editor.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/objects_db.h"
#include "plugins/designer/properties/page/edit_session.h"

namespace orv {
namespace {

int ResolutionFor(const TEditSession& session) {
  constexpr int kWithoutLayer = 24;
  const TZWDeLayer* const own = session.Object->GetLayer();
  const TZWDeLayer* const layer = own ? own : session.Editor.GetActiveLayer();
  return layer ? layer->GetResolution() : kWithoutLayer;
}

// Sets the resolution of a barcode without a layer. Otherwise the layer determines it.
void TellResolution(TzelBarcode& barcode, int dotsPerMM) {
  barcode.SetLayerResolution(
      [dotsPerMM](TZWDeShapeBase&, int& resolution) { resolution = dotsPerMM; });
}

QByteArray StateOf(const TzelBarcode& barcode) {
  pugi::xml_document document;
  barcode.SaveToXML(document.append_child(barcode.ClassName()));
  return xml::ToText(document);
}

}  // namespace

TBarcodeDraft::TBarcodeDraft(TEditSession& session)
    : FSession(session),
      FLayerResolution(ResolutionFor(session)),
      FCopy(CopyBCParameters(Original(), *Original().ShapeClass())),
      FLoaded(StateOf(*FCopy)) {
  TellResolution(Original(), FLayerResolution);
}

TzelBarcode& TBarcodeDraft::Original() const {
  return static_cast<TzelBarcode&>(*FSession.Object);
}

bool TBarcodeDraft::IsChanged() const {
  return StateOf(*FCopy) != FLoaded;
}

TBarcodeDraft::TBarcodePtr TBarcodeDraft::MakeBarcode(const TZWDeShapeClass& symbology) const {
  TBarcodePtr barcode(static_cast<TzelBarcode*>(symbology.Create().release()));
  barcode->ObjectsDB = &FSession.Document;
  barcode->AssignID(Original());
  barcode->SetTmpLayerRes(Original().TmpLayerRes());
  TellResolution(*barcode, FLayerResolution);
  return barcode;
}

TBarcodeDraft::TBarcodePtr TBarcodeDraft::CopyBCParameters(const TzelBarcode& source,
                                                           const TZWDeShapeClass& symbology) const {
  TBarcodePtr copy = MakeBarcode(symbology);
  const TShapeUpdate update(*copy);
  copy->Assign2(source, true);
  // Data and size are copied from the original, even if the user has tried other symbologies in
  // between.
  const TzelBarcode& original = Original();
  if (!copy->HasDataItems()) copy->SetText(original.GetText());
  if (&symbology != original.ShapeClass() && !original.GetBounds().IsEmpty())
    copy->SetBounds(original.GetBounds());
  copy->SetRefPoint(original.RefPoint());
  // The barcode wizard creates the list of items, which is no change while it is empty.
  copy->GetBCConstruction();
  return copy;
}

void TBarcodeDraft::SetSymbology(const TZWDeShapeClass& symbology) {
  // When the user returns to the original symbology, the barcode gets its original settings.
  FCopy = CopyBCParameters(&symbology == Original().ShapeClass() ? Original() : *FCopy, symbology);
}

void TBarcodeDraft::Store() {
  if (FCopy->ShapeClass() != Original().ShapeClass()) return Replace(MakeReplacement());
  if (!IsChanged()) return;
  const TShapeUpdate update(Original());
  Original().Assign2(*FCopy, true);
  Original().ForceRedraw();
}

TBarcodeDraft::TBarcodePtr TBarcodeDraft::MakeReplacement() const {
  const TzelBarcode& original = Original();
  TBarcodePtr barcode = MakeBarcode(*FCopy->ShapeClass());
  const TShapeUpdate update(*barcode);
  barcode->SetName(original.Name());
  barcode->Assign(original);
  barcode->Assign2(*FCopy, true);
  barcode->Rotation2(original.Rotation());
  barcode->SetRefPoint(original.RefPoint());
  barcode->SetPositionAgainstRefPoint();
  barcode->GetColorManagementProperties() = original.GetColorManagementProperties();
  barcode->Log = original.Log;
  barcode->SetLocked(original.Locked());
  barcode->SetVisible(original.Visible());
  return barcode;
}

void TBarcodeDraft::Replace(TBarcodePtr replacement) {
  TzelBarcode& original = Original();
  TzelBarcode& barcode = *replacement;
  const bool isVerified = original.Verifier() || barcode.Verifier();
  if (TZWDeContainer* const owner = original.GetOwner()) {
    const int index = original.GetIndex();
    const bool isSelected = FSession.Editor.IsSelected(&original);
    const TSkipDefaults ownLook(original.GetLayer());
    owner->Remove(original);
    owner->Insert(index, std::move(replacement));
    FSession.Document.CheckForDependencies();
    if (isSelected) FSession.Editor.AddSelection(&barcode);
  } else {
    FSession.Replacement = std::move(replacement);
  }
  FSession.Object = &barcode;
  FSession.BarCodeRecreated = true;
  if (isVerified) FSession.Document.GetBCVerifier().SetLinkedShape(&barcode);
}

}  // namespace orv
