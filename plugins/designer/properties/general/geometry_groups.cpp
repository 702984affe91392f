#include "plugins/designer/properties/general/geometry_groups.h"

#include <QBoxLayout>
#include <QFormLayout>

#include "model/document/groups/pack.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"
#include "plugins/designer/properties/general/rotation_edit.h"

namespace orv {
namespace {

using enum TGeometryField;

constexpr TSet kAllLengths{Top, Left, Bottom, Right, Width, Height};
constexpr double kFarthest = 9999;

}  // namespace

TGeometryGroups::TGeometryGroups() {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  auto* const row = new QHBoxLayout;
  column->addLayout(row);
  QFormLayout& size = AddFormGroup(*row, N_("Size"));
  AddLength(size, N_("Width"), Width, &TGeometryFields::Width);
  AddLength(size, N_("Height"), Height, &TGeometryFields::Height);
  QFormLayout& position = AddFormGroup(*row, N_("Position"));
  AddLength(position, N_("TopPos"), Top, &TGeometryFields::Top);
  AddLength(position, N_("BottomPos"), Bottom, &TGeometryFields::Bottom);
  AddLength(position, N_("LeftPos"), Left, &TGeometryFields::Left);
  AddLength(position, N_("RightPos"), Right, &TGeometryFields::Right);
  FBinder.Add(AddFormGroup(*column, N_("Rotation")),
              {{"",
                TRotationEdit::Control,
                &TGeometryFields::Rotation,
                {.Field = &FRotation, .OnEdit = [this] { Turned(); }}}});
}

void TGeometryGroups::AddLength(QFormLayout& form, const char* caption, TGeometryField field,
                                double TGeometryFields::*value) {
  const double least = field == Width || field == Height ? 0 : -kFarthest;
  FBinder.Add(form, {{caption,
                      controls::Length({least, kFarthest, 2}),
                      value,
                      {.Field = &FLengths[static_cast<int>(field)],
                       .OnEdit = [this, field] { Edited(field); }}}});
}

bool TGeometryGroups::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<TDrawnObject>(object);
}

void TGeometryGroups::Load(TZWDeShapeBase& object) {
  FValues = TGeometryFields::Of(object);
  FRotation->Control<TRotationEdit>().SetRightAnglesOnly(IsOneOf<TzelBarcode>(object));
  FRotation->Control().parentWidget()->setVisible(!IsOneOf<TzelPackPackage>(object));
  FBinder.ShowInches(Session().InInches);
  FBinder.Load(FValues);

  TSet<TGeometryField> derived;
  if (IsOneOf<TzelPackage>(object)) derived += FValues.FarEdge();
  if (IsOneOf<TzelText>(object)) derived += Height;
  if (IsOneOf<TzelBarcode>(object)) derived += Width;
  for (const TGeometryField field : kAllLengths)
    FieldOf(field).SetEnabled(!derived.Contains(field));
}

void TGeometryGroups::Edited(TGeometryField edited) {
  const double shift = FValues.Change(edited, FieldOf(edited).Value<double>());
  ShowFollowing(kAllLengths - edited);
  if (shift != 0) OnBaseLineMove(shift);
  if (edited == Width || edited == Height) OnResize(std::max(FValues.Width, FValues.Height));
}

void TGeometryGroups::Turned() {
  const double before = FValues.Rotation;
  FValues.Turn(*Session().Object, FRotation->Value<double>());
  ShowFollowing(kAllLengths);
  OnTurn(FValues.Rotation - before);
}

void TGeometryGroups::ShowFollowing(TSet<TGeometryField> fields) {
  for (const TGeometryField field : fields) FieldOf(field).Follow(FValues[field]);
}

void TGeometryGroups::Store(TZWDeShapeBase& object) {
  if (FRotation->IsTouched()) object.SetRotation(static_cast<float>(FValues.Rotation));
  Session().TopChanged = FValues.SetShapeBounds(object);
}

// Stores the bounds of a text again. Storing its content and font has changed its size, and moved
// the edges that the user has entered.
void TGeometryGroups::StoreLast(TZWDeShapeBase& object) {
  if (IsOneOf<TzelText>(object)) FValues.SetShapeBounds(object);
}

}  // namespace orv
