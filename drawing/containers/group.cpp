#include "drawing/containers/group.h"

#include "drawing/shapes/shape_guards.h"

namespace orv {

using namespace Qt::StringLiterals;

const TZWDeShapeClass TZWDeGroup::kClass{"TZWDeGroup",
                                         [] { return ShapePtr(MakeShape<TZWDeGroup>()); }};

TPointF TZWDeGroup::TurnCenter() const {
  constexpr float kSame = 0.01f;  // the precision with which a group can be moved and resized back
  const TRectF bounds = GetBounds();
  const TPointF change = bounds.BottomRight() - bounds.TopLeft() - FTurnedSize;
  return std::abs(change.x) < kSame && std::abs(change.y) < kSame ? bounds.TopLeft() + FTurnCenter
                                                                  : GetGravityCenter();
}

void TZWDeGroup::KeepTurnCenter(TPointF center) {
  RecalculateBounds(true);
  FTurnCenter = center - GetBounds().TopLeft();
  FTurnedSize = GetBounds().BottomRight() - GetBounds().TopLeft();
}

void TZWDeGroup::SetRotation(float value) {
  const float angle = SignedRotation(value);
  // Undo records this value: setting it turns the members back.
  StoreRotation(angle == 0 ? 0 : -angle);
  if (angle == 0) return;
  const TShapeAction action(*this, TZWDeAction::zwacChanging, u"Rotation"_s);
  action.NotifyUndo();
  const TShapeUpdate update(*this);
  StoreRotation(angle < 0 ? angle + 360 : angle);

  const TPointF center = TurnCenter();
  for (int i = 0; i < ItemCount(); ++i) {
    TZWDeShapeBase& item = *GetItem(i);
    const TShapeUpdate itemUpdate(item);
    const TNotifyLock lock(item);
    item.RotateAroundPoint(angle, center, {});
  }
  KeepTurnCenter(center);
}

void TZWDeGroup::MoveBy(float x, float y) {
  if (ItemCount() == 0) return;
  const TShapeUpdate update(*this);
  for (int i = 0; i < ItemCount(); ++i) GetItem(i)->MoveByWithRef(x, y);
  RecalculateBounds(true);
}

void TZWDeGroup::RotateAroundPoint(double angle, TPointF center, TPointF translation) {
  if (angle == 0 || ItemCount() == 0) return;
  const TShapeUpdate update(*this);
  const TPointF own = TZWDeUtils::RotatePoint(TurnCenter(), angle, center) + translation;
  for (int i = 0; i < ItemCount(); ++i) GetItem(i)->RotateAroundPoint(angle, center, translation);
  KeepTurnCenter(own);
}

bool TZWDeGroup::PointOnShape(TPointF p, float fuzz, bool editing) const {
  return std::ranges::any_of(
      Items(), [&](const ShapePtr& item) { return item->PointOnShape(p, fuzz, editing); });
}

const TPropertyTable& TZWDeGroup::Published() const {
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&TZWDeGroup::Rotation, &TZWDeGroup::SetRotation>("Rotation", "Single")};
  static constexpr TPropertyTable kTable{"TZWDeGroup", kProperties};
  return kTable;
}

}  // namespace orv
