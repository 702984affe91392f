// Knows every object on the layers of a document, in groups and packs too: which names are taken,
// and which of the objects are data widgets. It gives objects that arrive names of their own.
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

  // Both with all that the shape holds. While the document is loading, names stay as they are.
  void Enter(TZWDeShapeBase& shape);
  void Leave(TZWDeShapeBase& shape);
  bool Contains(const TZWDeShapeBase* shape) const { return FEntries.contains(shape); }

  TWidgetList& Widgets() { return FWidgets; }

  bool IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const;
  bool IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const;
  // The prefix of the shape's class with the smallest number that is free.
  void SetObjectName(TZWDeShapeBase& shape);
  // The shape's name, with the smallest number behind it that makes it a free export name.
  void SetQuillanName(TZWDeShapeBase& shape);

 private:
  struct TEntry {
    TZWDeShapeNotifier Notifier;
    // Null for a shape that is not exported. Kept, because the cast is too slow for every change.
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
  // How many objects have each name. Export names are case-folded.
  QHash<QString, int> FNames;
  QHash<QString, int> FQuillanNames;
  // For each prefix, a number up to which all are taken.
  QHash<QString, int> FTakenUpTo;
};

}  // namespace orv
