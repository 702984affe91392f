#include "plugins/designer/properties/look/fill_outline_page.h"

#include <QPushButton>
#include <QVBoxLayout>

#include "model/document/groups/pack.h"
#include "model/document/objects_db.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/properties/look/shape_groups.h"

namespace orv {
namespace {

// Returns whether the object has a pen and a fill. For packs and pictures, this page only offers
// the colour management.
bool HasPenAndFill(const TZWDeShapeBase& object) {
  return !IsOneOf<TzelPackPackage, TzelPicture>(object);
}

}  // namespace

TFillOutlinePage::TFillOutlinePage(QWidget& shapeGroups)
    : FGroups(new TPenAndFill(FColors.CustomColors)), FColorManagement(FColors.MakeButton()) {
  auto* const column = new QVBoxLayout(this);
  column->addWidget(FGroups);
  column->addWidget(&shapeGroups);
  column->addWidget(FColorManagement, 0, Qt::AlignLeft);
  column->addStretch();
  FBinder.Add(
      FGroups->FillForm(),
      {{N_("Transparent"),
        controls::Check(),
        Through<TzelBarcode>(&TzelBarcode::GetDrawTransparent, &TzelBarcode::SetDrawTransparent),
        {.Field = &FTransparent,
         .OnEdit = [this] { EnableFields(); },
         .AppliesTo = IsOneOf<TzelBarcode>}}});
  FGroups->OnPenColor = [this](TColor before, TColor now) {
    EnableFields();
    OnPenColor(before, now);
  };
  FGroups->OnFillColor = [this](TColor now) {
    EnableFields();
    OnFillColor(now);
  };
}

bool TFillOutlinePage::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<TDrawnObject>(object) && (HasPenAndFill(object) || services::ExpertMode());
}

void TFillOutlinePage::Load(TZWDeShapeBase& object) {
  FColors.Load(dynamic_cast<TDrawnObject&>(object).GetColorManagementProperties(),
               &Session().Document.UserSettings());
  FColorManagement->setVisible(services::ExpertMode());
  FGroups->setVisible(HasPenAndFill(object));
  FGroups->ShowFill(!IsLine(object));
  FGroups->ShowInches(Session().InInches);
  FGroups->Load(object.Pen().Values(), object.Brush().Values());
  FBinder.Load(object);
  EnableFields();
}

void TFillOutlinePage::EnableFields() {
  const TZWDeShapeBase& object = *Session().Object;
  const bool isBarcode = IsOneOf<TzelBarcode>(object);
  const bool showsNoOutline =
      IsOneOf<TzelText>(object) && FGroups->PenColor() == FGroups->FillColor();
  FGroups->EnablePenSize(!isBarcode && !showsNoOutline);
  FGroups->EnablePenStyle(!isBarcode);
  FGroups->EnableBrushStyle(!isBarcode);
  FGroups->EnableBrushColor(!isBarcode || !FTransparent->Value<bool>());
}

void TFillOutlinePage::Store(TZWDeShapeBase& object) {
  TZWDePenRec pen = object.Pen().Values();
  TZWDeBrushRec brush = object.Brush().Values();
  FGroups->Store(pen, brush);
  if (brush != object.Brush().Values()) object.SetBrushRec(brush);
  if (pen != object.Pen().Values()) object.SetPenRec(pen);
  FBinder.Store(object);
  if (!FColors.IsTouched()) return;
  FColors.Store(dynamic_cast<TDrawnObject&>(object).GetColorManagementProperties(),
                &Session().Document.UserSettings());
  object.Changed();
}

}  // namespace orv
