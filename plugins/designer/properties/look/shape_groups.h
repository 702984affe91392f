// The groups "Line", "Arc", "Polygon" and "Rectangle" of the page "Fill & outline".
#pragma once

#include "plugins/designer/properties/page/property_page.h"

namespace orv {

// A polyline or a curve, but no polygon.
bool IsLine(const TZWDeShapeBase& object);

// For a row that applies to objects of one class.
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

  // What the page "General" does to the object.
  void Resized(double longerSide);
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
