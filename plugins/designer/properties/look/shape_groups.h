// The groups "Line", "Arc", "Polygon" and "Rectangle" of the page "Fill & outline".
#pragma once

#include "plugins/designer/properties/page/property_page.h"

namespace orv {

// Returns whether the object is a polyline or a curve, but not a polygon.
bool IsLine(const TZWDeShapeBase& object);

// The getter and setter of a row that applies only to objects of one class.
template <typename Class, typename Getter, typename Setter>
TBinder<TZWDeShapeBase>::TAccess Through(Getter get, Setter set) {
  return {[get](const TZWDeShapeBase& object) {
            return std::invoke(get, static_cast<const Class&>(object));
          },
          [set](TZWDeShapeBase& object, auto value) {
            std::invoke(set, static_cast<Class&>(object), value);
          }};
}

class TShapeGroups : public TPropertyPage {
 public:
  TShapeGroups();

  // Limits the radius after the page "General" has changed the object's size.
  void Resized(double longerSide);
  // Turns the shown angles of an arc after the page "General" has turned the object.
  void Turned(double further);

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  void Store(TZWDeShapeBase& object) override { FBinder.Store(object); }

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  using TTest = bool (*)(const TZWDeShapeBase&);

  QFormLayout& AddGroup(const char* title, TTest appliesTo);
  void AddLine();
  void AddArc();
  void AddPolygon();
  void AddRectangle();

  TBinder<TZWDeShapeBase> FBinder;
  std::vector<std::pair<QWidget*, TTest>> FGroups;
  TFormField* FStartAngle = nullptr;
  TFormField* FEndAngle = nullptr;
  TFormField* FRadius = nullptr;
};

}  // namespace orv
