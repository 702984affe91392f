// The user's pack: label objects that are moved and turned as one. Searching the label for a name
// does not find the objects in a pack.
#pragma once

#include "model/document/roots/package.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPackPackage : public TzelPackage {
 public:
  static const TZWDeShapeClass kClass;

  TzelPackPackage();

  // Rotates the members by the difference to the old angle, cut to whole degrees.
  void SetRotation(float value) override;
  float BoundsAngle() const override { return 0; }
  void RotateAroundPoint(double angle, TPointF center, TPointF translation) override;
  void MoveBy(float x, float y) override;
  using TzelPackage::SetBounds;
  void SetBounds(float left, float top, float width, float height) override;
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  void CheckForDependencies() override;

  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPackPackage() override = default;

  void DoChanged(bool force) override;

 private:
  void SaveTurn(pugi::xml_node node) const;
  void RestoreTurn(pugi::xml_node node);
};

}  // namespace orv
