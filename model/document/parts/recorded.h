// How a setter of an object, or of one of its parts, makes one step of undo, and how undo finds its
// way back:
//
//   void TBox::SetDepth(int value) { SetRecorded(*this, FDepth, value, "Depth"); }
//   void TBox::SetLimit(int value) {
//     SetRecorded(*this, FLimit, value, "Limit", [&] { SetDepth(std::min(FDepth, FLimit)); });
//   }
//   const TPublishedProperty* TBox::FindUndoProperty(QStringView name) const {
//     static constexpr TPublishedProperty kUndo[] = {
//         Undoable<&TBox::Depth, &TBox::SetDepth>("Depth"),
//         UndoableState<"Limit", &TBox::SaveLimitAndDepth, &TBox::RestoreLimitAndDepth>(),
//         UndoablePart<"Mask", &TBox::Mask>()};  // with FMask{this, "Mask"}
//     return FindUndo(kUndo, name, TBase::FindUndoProperty(name));
//   }
//
// A property that is published under the name of its action needs no line in kUndo.
#pragma once

#include <algorithm>
#include <functional>

#include "drawing/shapes/shape_base.h"
#include "model/document/parts/persistent.h"

namespace orv {

// Runs `change` as a single action in a batch, and reports a change. The individual changes of the
// shape and its members are not recorded.
ZELOBJECTSDB_EXPORT void RecordChange(TZWDeShapeBase& shape, const QString& name,
                                      const std::function<void()>& change,
                                      TZWDeAction action = TZWDeAction::zwacChanging);
inline void RecordChange(TZWDeShapeBase& shape, const char* name,
                         const std::function<void()>& change,
                         TZWDeAction action = TZWDeAction::zwacChanging) {
  RecordChange(shape, QString::fromLatin1(name), change, action);
}
// Runs a change of a part like that of a shape. A part that belongs to no shape only reports the
// change.
ZELOBJECTSDB_EXPORT void RecordChange(TzelPersistent& part, const char* name,
                                      const std::function<void()>& change,
                                      TZWDeAction action = TZWDeAction::zwacChanging);

// Stores a new value and runs its side effects, as one step of undo. Returns false when the value
// is the same.
template <typename Changer, typename T>
bool SetRecorded(Changer& changer, T& field, const std::type_identity_t<T>& value, const char* name,
                 const std::function<void()>& sideEffects = {}) {
  if (field == value) return false;
  RecordChange(changer, name, [&] {
    field = value;
    if (sideEffects) sideEffects();
  });
  return true;
}

// Stores a new value of a part and reports the change, without a step of undo. Returns false when
// the value is the same.
template <typename T>
bool SetReported(TzelPersistent& part, T& field, const std::type_identity_t<T>& value) {
  if (field == value) return false;
  if (part.GetShape()) part.GetShape()->Changing();
  field = value;
  part.Changed();
  return true;
}

// The undo property of an action that is undone by setting the old value.
template <auto Getter, auto Setter, typename Owner = void>
constexpr TPublishedProperty Undoable(const char* name) {
  using Type = typename published::Accessor<decltype(Getter)>::Type;
  TPublishedProperty property = Publish<Getter, Setter, Owner>(name, "");
  if constexpr (std::is_same_v<Type, bool>) {
    property.Members = kBooleanNames;
  } else if constexpr (std::is_enum_v<Type> || published::IsSet<Type>::value) {
    property.Kind = TTypeKind::tkInteger;
  }
  return property;
}

namespace recorded {

template <size_t Size>
struct TName {
  constexpr TName(const char (&text)[Size]) { std::copy_n(text, Size, Text); }
  char Text[Size];
};

using TStateAccess = std::function<void(pugi::xml_node)>;
ZELOBJECTSDB_EXPORT QVariant SaveState(const TStateAccess& save);
ZELOBJECTSDB_EXPORT void RestoreState(TPublisher& shape, const char* name, const QVariant& state,
                                      const TStateAccess& restore);

template <typename Member>
struct ClassOf;
template <typename Type, typename Class>
struct ClassOf<Type Class::*> {
  using Owner = Class;
};

// Casts the object to the class that has the member, which may be any of its base classes.
template <auto Member>
auto& Having(const TPublisher& object) {
  return dynamic_cast<typename ClassOf<decltype(Member)>::Owner&>(const_cast<TPublisher&>(object));
}

template <TName Name, auto Save, auto Restore>
constexpr TPublishedProperty StateProperty() {
  TPublishedProperty property = Publish<&TZWDeShapeBase::Name>(Name.Text, "");
  property.Get = [](const TPublisher& object) {
    return SaveState([&](pugi::xml_node node) { Save(object, node); });
  };
  property.Set = [](TPublisher& object, const QVariant& state) {
    RestoreState(object, Name.Text, state, [&](pugi::xml_node node) { Restore(object, node); });
  };
  return property;
}

template <auto Member>
void CallWithNode(const TPublisher& object, pugi::xml_node node) {
  (Having<Member>(object).*Member)(node);
}
template <auto Getter>
void SavePart(const TPublisher& object, pugi::xml_node node) {
  std::invoke(Getter, Having<Getter>(object)).SaveToXML(node);
}
template <auto Getter>
void LoadPart(const TPublisher& object, pugi::xml_node node) {
  std::invoke(Getter, Having<Getter>(object)).LoadFromXML(node);
}

}  // namespace recorded

// The undo property of an action with side effects. `Save` writes everything that the action can
// change to an element, and `Restore` restores it.
template <recorded::TName Name, auto Save, auto Restore>
constexpr TPublishedProperty UndoableState() {
  using namespace recorded;
  return StateProperty<Name, &CallWithNode<Save>, &CallWithNode<Restore>>();
}

// The undo property of a part that was constructed with this undo name. `Getter` is its getter or
// the field itself.
template <recorded::TName Name, auto Getter>
constexpr TPublishedProperty UndoablePart() {
  using namespace recorded;
  return StateProperty<Name, &SavePart<Getter>, &LoadPart<Getter>>();
}

inline const TPublishedProperty* FindUndo(std::span<const TPublishedProperty> own, QStringView name,
                                          const TPublishedProperty* inherited) {
  const TPublishedProperty* const found = TPropertyTable{"", own}.Find(name);
  return found ? found : inherited;
}

}  // namespace orv
