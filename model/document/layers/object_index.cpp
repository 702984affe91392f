#include "model/document/layers/object_index.h"

#include <ranges>

#include "drawing/containers/shape_tree.h"
#include "drawing/shapes/shape_guards.h"
#include "model/document/parts/naming.h"
#include "model/document/roots/package.h"

namespace orv {
namespace {

const QString& QuillanNameOf(const IzelQuillanWidget* exported) {
  static const QString none;
  return exported ? exported->GetQuillanName() : none;
}

// Compares the pointers first, because a shape's name and our copy of it usually share their
// characters.
bool AreEqual(const QString& a, const QString& b) {
  return (a.constData() == b.constData() && a.size() == b.size()) || a == b;
}

void Recount(QHash<QString, int>& counts, const QString& before, const QString& after) {
  if (!before.isEmpty() && --counts[before] == 0) counts.remove(before);
  if (!after.isEmpty()) ++counts[after];
}

// Has to be called when a name becomes free. "Box12" can be the twelfth "Box" or the second "Box1".
void Release(const QString& name, QHash<QString, int>& takenUpTo) {
  for (qsizetype i = name.size() - 1; i > 0 && name[i].isDigit(); --i) {
    const auto taken = takenUpTo.find(name.first(i));
    if (taken != takenUpTo.end()) *taken = std::clamp(name.sliced(i).toInt() - 1, 0, *taken);
  }
}

}  // namespace

void TObjectIndex::Enter(TZWDeShapeBase& shape) {
  if (Contains(&shape)) return;
  shape.ObjectsDB = &FDocument;
  TEntry& entry = FEntries[&shape];
  entry.Exported = dynamic_cast<const IzelQuillanWidget*>(&shape);
  // Enters the members first, so that a new group does not take the name of one of them.
  EnterMembers(shape, entry);
  if (!FDocument.IsLoading()) MakeNamesUnique(shape);
  FWidgets.Add(shape);
  entry.Notifier.OnChange = [this, &entry](TZWDeShapeNotifier&, TZWDeShapeBase& changed) {
    Refresh(changed, entry);
  };
  entry.Notifier.RegisterShape(shape);
  Refresh(shape, entry);
}

void TObjectIndex::Leave(TZWDeShapeBase& shape) {
  const auto found = FEntries.find(&shape);
  if (found == FEntries.end()) return;
  SetNames(found->second, {}, {});
  FEntries.erase(found);
  FWidgets.Delete(shape);
  shape.ObjectsDB = nullptr;
  for (const ShapePtr& member : MembersOf(shape) | std::views::reverse) Leave(*member);
}

void TObjectIndex::Refresh(TZWDeShapeBase& shape, TEntry& entry) {
  SetNames(entry, shape.Name(), QuillanNameOf(entry.Exported));
  // During a batch, a container does not tell its layer about new members.
  EnterMembers(shape, entry);
}

void TObjectIndex::EnterMembers(const TZWDeShapeBase& shape, TEntry& entry) {
  const size_t count = MembersOf(shape).size();
  if (std::exchange(entry.MemberCount, count) >= count) return;
  for (size_t i = 0; i < MembersOf(shape).size(); ++i) Enter(*MembersOf(shape)[i]);
}

void TObjectIndex::SetNames(TEntry& entry, const QString& name, const QString& quillanName) {
  if (!AreEqual(name, entry.Name)) {
    Release(entry.Name, FTakenUpTo);
    Recount(FNames, std::exchange(entry.Name, name), name);
  }
  if (!AreEqual(quillanName, entry.QuillanName)) {
    Recount(FQuillanNames, std::exchange(entry.QuillanName, quillanName).toCaseFolded(),
            quillanName.toCaseFolded());
  }
}

bool TObjectIndex::IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const {
  const auto own = FEntries.find(shape);
  const bool isOwn = own != FEntries.end() && own->second.Name == name;
  return !name.isEmpty() && FNames.value(name) == (isOwn ? 1 : 0);
}

bool TObjectIndex::IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const {
  const QString folded = name.toCaseFolded();
  const auto own = FEntries.find(shape);
  const bool isOwn = own != FEntries.end() && own->second.QuillanName.toCaseFolded() == folded;
  return !name.isEmpty() && FQuillanNames.value(folded) == (isOwn ? 1 : 0);
}

void TObjectIndex::MakeNamesUnique(TZWDeShapeBase& shape) {
  const TShapeUpdate update(shape);
  if (!IsNameUnique(shape.Name(), &shape)) SetObjectName(shape);
  const QString quillanName = QuillanNameOf(FEntries.at(&shape).Exported);
  const auto* const package = dynamic_cast<const TzelPackage*>(&shape);
  if (package && package->QuillanNameNotUnique && !quillanName.isEmpty()) return;
  if (!IsQuillanNameUnique(quillanName, &shape)) SetQuillanName(shape);
}

void TObjectIndex::SetObjectName(TZWDeShapeBase& shape) {
  const QString prefix = DefaultPrefixOf(shape.ClassName());
  if (prefix.isEmpty()) return;
  int& taken = FTakenUpTo[prefix];
  while (FNames.contains(prefix + QString::number(taken + 1))) ++taken;
  const TNotifyLock lock(shape);
  shape.TZWDeShapeBase::SetName(prefix + QString::number(taken + 1));
}

void TObjectIndex::SetQuillanName(TZWDeShapeBase& shape) {
  auto* const exported = dynamic_cast<TExportedObject*>(&shape);
  if (!exported || shape.Name().isEmpty()) return;
  QString candidate = shape.Name().left(kMaxNameLength);
  // Counts from 1 for each object, because few objects get here: names are unique, so only those
  // that differ in letter case alone have the same export name.
  for (int k = 1; !IsQuillanNameUnique(candidate, &shape); ++k) {
    const QString number = QString::number(k);
    candidate = shape.Name().left(kMaxNameLength - number.size()) + number;
  }
  exported->StoreQuillanName(candidate);
}

}  // namespace orv
