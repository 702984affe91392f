// The groups "Size", "Position" and "Rotation" of the page "General".
#pragma once

#include <array>

#include "plugins/designer/properties/general/geometry_fields.h"
#include "plugins/designer/properties/page/property_page.h"

namespace orv {

class TGeometryGroups : public TPropertyPage {
 public:
  TGeometryGroups();

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  void Store(TZWDeShapeBase& object) override;
  void StoreLast(TZWDeShapeBase& object) override;

  // Called after edits that concern other pages, with millimetres or degrees.
  std::function<void(double shift)> OnBaseLineMove;
  std::function<void(double longerSide)> OnResize;
  std::function<void(double further)> OnTurn;

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void AddLength(QFormLayout& form, const char* caption, TGeometryField field,
                 double TGeometryFields::*value);
  TFormField& FieldOf(TGeometryField field) const { return *FLengths[static_cast<int>(field)]; }
  void Edited(TGeometryField edited);
  void Turned();
  void ShowFollowing(TSet<TGeometryField> fields);

  TBinder<TGeometryFields> FBinder;
  TGeometryFields FValues;
  std::array<TFormField*, 6> FLengths{};
  TFormField* FRotation = nullptr;
};

}  // namespace orv
