// One row of an inspector, with its child rows. The rows are created once, but their values are
// read from the object each time.
#pragma once

#include <memory>

#include "drawing/controls/inspector/inspector_events.h"

namespace orv {

enum class TNodeRepresentation { nrCategory, nrStandard, nrIndividualSetValue };

class TPropertyData {
 public:
  // Creates the root row, whose children are the categories. `events` has to outlive it.
  TPropertyData(TPublisher* object, const TInspectorEvents& events);

  const TPropertyData* Parent() const { return FParent; }
  int Index() const { return FIndex; }
  int ChildCount() const { return static_cast<int>(FChildren.size()); }
  TPropertyData& Child(int index) const { return *FChildren[static_cast<size_t>(index)]; }
  // The object whose properties the child rows show.
  TPublisher* Object() const { return FChildInspector ? FChildInspector->Component() : nullptr; }

  TNodeRepresentation Behaviour() const { return FBehaviour; }
  // The property of the row. Null for a category; the members of a set have the set's property.
  const TPublishedProperty* PropInfo() const { return FPropInfo; }
  // The object that has the property, null when it no longer exists.
  TPublisher* Holder() const {
    return FPropInfo && IsReachable() ? FInspector->Component() : nullptr;
  }
  const QString& Name() const { return FName; }
  QString LocalizedName() const { return FEvents.Translate(FName); }
  bool IsBoolean() const;
  bool CanEdit() const;

  QString ValueText() const;
  // The colour to show for a colour, pen or brush property.
  std::optional<TColor> Swatch() const;
  // The translated values that an enumeration or a member of a set can have, and the index of the
  // current one.
  QStringList Choices() const;
  int Choice() const;

  // Write and Choose may destroy this row: a handler of the change may show another object.
  void Write(QString text);
  void Choose(int choice);

 private:
  TPropertyData(TPropertyData& parent, TNodeRepresentation behaviour, const QString& name);
  TPropertyData& AddChild(TNodeRepresentation behaviour, const QString& name);
  void AddProperty(TMObjectInspector& inspector, const TPublishedProperty& property);
  void AddPropertiesOf(TPublisher& part);
  // Returns false when the property belongs to a part that has been replaced or destroyed since.
  bool IsReachable() const;
  bool IsSetMember() const { return FBehaviour == TNodeRepresentation::nrIndividualSetValue; }
  QString ThroughHandler(const TzelGetSetValueEvent& event, QString text) const;

  const TInspectorEvents& FEvents;
  TPropertyData* FParent = nullptr;
  int FIndex = 0;
  TNodeRepresentation FBehaviour = TNodeRepresentation::nrCategory;
  QString FName;
  const TPublishedProperty* FPropInfo = nullptr;
  TMObjectInspector* FInspector = nullptr;  // reads the object that has the property
  std::unique_ptr<TMObjectInspector> FChildInspector;
  std::vector<std::unique_ptr<TPropertyData>> FChildren;
};

}  // namespace orv
