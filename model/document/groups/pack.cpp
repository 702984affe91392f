#include "model/document/groups/pack.h"

#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/roots/members.h"

namespace orv {

const TZWDeShapeClass TzelPackPackage::kClass{
    "TzelPackPackage", [] { return ShapePtr(MakeShape<TzelPackPackage>()); }};

TzelPackPackage::TzelPackPackage() {
  StoreShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssPictureColorSplit);
}

void TzelPackPackage::SetRotation(float value) {
  if (value == Rotation()) return;
  RecordChange(*this, "Rotation", [&] {
    const float before = Rotation();
    Rotation2(value);
    RotateAroundPoint(std::trunc(Rotation() - before), GetGravityCenter(), {});
  });
}

void TzelPackPackage::RotateAroundPoint(double angle, TPointF center, TPointF translation) {
  if (angle == 0) return;
  const TShapeUpdate update(*this);
  // Combines the undo records of the members into a single step.
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  for (int i = 0; i < ItemCount(); ++i) GetItem(i)->RotateAroundPoint(angle, center, translation);
  RecalculateBounds(true);
}

// Stores the position as well. Rotating a package changes its centre, so rotating it back would
// displace it.
void TzelPackPackage::SaveTurn(pugi::xml_node node) const {
  xml::Write(node, "Rotation", Rotation());
  SavePlace(*this, node);
}

void TzelPackPackage::RestoreTurn(pugi::xml_node node) {
  SetRotation(xml::ReadReal(node, "Rotation", Rotation()));
  RestorePlace(*this, node);
}

void TzelPackPackage::MoveBy(float x, float y) {
  if (ItemCount() == 0) return TzelPackage::MoveBy(x, y);
  // Texts and barcodes rotate about their reference points, which have to move, too.
  const TShapeUpdate update(*this);
  for (int i = 0; i < ItemCount(); ++i) GetItem(i)->MoveByWithRef(x, y);
  RecalculateBounds(true);
}

void TzelPackPackage::SetBounds(float left, float top, float width, float height) {
  TzelPackage::SetBounds(left, top, width, height);
  UpdateRefPoint();
}

void TzelPackPackage::DoChanged(bool force) {
  TzelPackage::DoChanged(force);
  UpdateRefPoint();
}

bool TzelPackPackage::PointOnShape(TPointF p, float fuzz, bool editing) const {
  return std::ranges::any_of(
      Items(), [&](const ShapePtr& item) { return item->PointOnShape(p, fuzz, editing); });
}

void TzelPackPackage::CheckForDependencies() {
  TzelPackage::CheckForDependencies();
  CheckMembersForDependencies(*this);
}

const TPublishedProperty* TzelPackPackage::FindUndoProperty(QStringView name) const {
  using T = TzelPackPackage;
  static constexpr TPublishedProperty kUndo[] = {
      UndoableState<"Rotation", &T::SaveTurn, &T::RestoreTurn>()};
  return FindUndo(kUndo, name, TzelPackage::FindUndoProperty(name));
}

const TPropertyTable& TzelPackPackage::Published() const {
  static const TPropertyTable kTable{"TzelPackPackage", {}, &TzelPackage::Published()};
  return kTable;
}

}  // namespace orv
