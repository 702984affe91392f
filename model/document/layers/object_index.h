// An index of all objects on the layers of a document, including those in groups and packs. It
// knows which names are in use and which objects are data widgets, and gives names to new objects.
#pragma once

#include <QHash>
#include <unordered_map>

#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"

namespace orv {

class IzelQuillanWidget;

class TObjectIndex {
 public:
  explicit TObjectIndex(IzelDocument& document) : FDocument(document) {}

  // Adds the shape and its members, and gives them unique names unless the document is loading.
  void Enter(TZWDeShapeBase& shape);
  // Removes the shape and its members.
  void Leave(TZWDeShapeBase& shape);
  bool Contains(const TZWDeShapeBase* shape) const { return FEntries.contains(shape); }

  TWidgetList& Widgets() { return FWidgets; }

  bool IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const;
  bool IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const;
  // Names the shape by its class's prefix and the smallest free number.
  void SetObjectName(TZWDeShapeBase& shape);
  // Makes the shape's name its export name, followed by the smallest number that makes it unique.
  void SetQuillanName(TZWDeShapeBase& shape);

 private:
  struct TEntry {
    TZWDeShapeNotifier Notifier;
    // Null for a shape that is not exported. This is cached, because a dynamic_cast for each change
    // would be too slow.
    const IzelQuillanWidget* Exported = nullptr;
    QString Name;
    QString QuillanName;
    size_t MemberCount = 0;
  };

  void MakeNamesUnique(TZWDeShapeBase& shape);
  void EnterMembers(const TZWDeShapeBase& shape, TEntry& entry);
  void Refresh(TZWDeShapeBase& shape, TEntry& entry);
  void SetNames(TEntry& entry, const QString& name, const QString& quillanName);

  IzelDocument& FDocument;
  TWidgetList FWidgets;
  std::unordered_map<const TZWDeShapeBase*, TEntry> FEntries;
  // The number of objects with each name.
  QHash<QString, int> FNames;
  // The number of objects with each export name, ignoring letter case.
  QHash<QString, int> FQuillanNames;
  // The number for each prefix up to which all automatic names are in use.
  QHash<QString, int> FTakenUpTo;
};

}  // namespace orv
