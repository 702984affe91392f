// One row of an inspector, with the rows below it. The rows are fixed when they are made; their
// values are read from the object whenever they are asked for.
#pragma once

#include <memory>

#include "drawing/controls/inspector/inspector_events.h"

namespace orv {

enum class TNodeRepresentation { nrCategory, nrStandard, nrIndividualSetValue };

class TPropertyData {
 public:
  // The row above all categories. The events have to outlive it.
  TPropertyData(TPublisher* object, const TInspectorEvents& events);

  const TPropertyData* Parent() const { return FParent; }
  int Index() const { return FIndex; }
  int ChildCount() const { return static_cast<int>(FChildren.size()); }
  TPropertyData& Child(int index) const { return *FChildren[static_cast<size_t>(index)]; }
  // What the rows below it belong to.
  TPublisher* Object() const { return FChildInspector ? FChildInspector->Component() : nullptr; }

  TNodeRepresentation Behaviour() const { return FBehaviour; }
  // Null for a category; that of the set for its members.
  const TPublishedProperty* PropInfo() const { return FPropInfo; }
  // What has that property, as long as it is there.
  TPublisher* Holder() const {
    return FPropInfo && IsReachable() ? FInspector->Component() : nullptr;
  }
  const QString& Name() const { return FName; }
  QString LocalizedName() const { return FEvents.Translate(FName); }
  bool IsBoolean() const;
  bool CanEdit() const;

  QString ValueText() const;
  // The colour of a colour, pen or brush.
  std::optional<TColor> Swatch() const;
  // The translated values that an enumeration or a set's member can take, and the index of its
  // present one.
  QStringList Choices() const;
  int Choice() const;

  // The row may be gone when these return: whoever hears of the change may show another object.
  void Write(QString text);
  void Choose(int choice);

 private:
  TPropertyData(TPropertyData& parent, TNodeRepresentation behaviour, const QString& name);
  TPropertyData& AddChild(TNodeRepresentation behaviour, const QString& name);
  void AddProperty(TMObjectInspector& inspector, const TPublishedProperty& property);
  void AddPropertiesOf(TPublisher& part);
  // False when the property belongs to a part that its holder has replaced or destroyed since.
  bool IsReachable() const;
  bool IsSetMember() const { return FBehaviour == TNodeRepresentation::nrIndividualSetValue; }
  QString ThroughHandler(const TzelGetSetValueEvent& event, QString text) const;

  const TInspectorEvents& FEvents;
  TPropertyData* FParent = nullptr;
  int FIndex = 0;
  TNodeRepresentation FBehaviour = TNodeRepresentation::nrCategory;
  QString FName;
  const TPublishedProperty* FPropInfo = nullptr;
  TMObjectInspector* FInspector = nullptr;  // of the object that has the property
  std::unique_ptr<TMObjectInspector> FChildInspector;
  std::vector<std::unique_ptr<TPropertyData>> FChildren;
};

}  // namespace orv
