// The published properties of a class: the inspector lists them by category, and undo and the
// export read and write them as text. Each class has a table, which can refer to that of its base
// class:
//
//   const TPropertyTable& TBox::Published() const {
//     static constexpr TPublishedProperty kProperties[] = {
//         Publish<&TBox::Width, &TBox::SetWidth>("Width", "Single", "Layout")};
//     static constexpr TPropertyTable kTable{"TBox", kProperties};
//     return kTable;
//   }
#pragma once

#include <QString>
#include <QVariant>
#include <limits>
#include <span>
#include <type_traits>
#include <vector>

#include "common/set.h"
#include "drawing/colors/color.h"

namespace orv {

struct TPropertyTable;

class TPublisher {
 public:
  virtual const TPropertyTable& Published() const = 0;

 protected:
  ~TPublisher() = default;
};

enum class TTypeKind { tkInteger, tkFloat, tkEnumeration, tkSet, tkString, tkClass };

struct TPublishedProperty {
  const char* Name;
  const char* TypeName;
  const char* Category;  // empty for miscellaneous
  TTypeKind Kind;
  // The names of the members of an enumeration or set, in their order.
  std::span<const char* const> Members;

  // Reads the value. Enumerators and colours are returned as numbers, sets as their bits, and
  // objects as a TPublisher*.
  QVariant (*Get)(const TPublisher& object);
  void (*Set)(TPublisher& object, const QVariant& value);  // null for read-only

  // The range of an integer's type. These are no doubles, which would lose digits.
  int64_t Min = std::numeric_limits<int64_t>::min();
  uint64_t Max = std::numeric_limits<uint64_t>::max();

  // The value as text: the name of an enumerator, "[one,two]" for a set, the class name in
  // parentheses for an object.
  ORVDRAWENGR_EXPORT QString Text(const TPublisher& object) const;
  // Returns false and writes nothing when the text is not a valid value of the property. Unknown
  // members of a set are skipped.
  ORVDRAWENGR_EXPORT bool SetText(TPublisher& object, const QString& text) const;
};

struct TPropertyTable {
  const char* ClassName;
  std::span<const TPublishedProperty> Own;
  const TPropertyTable* Base = nullptr;

  // Finds a property by its name, in any letter case, also in the base classes. Null for none.
  ORVDRAWENGR_EXPORT const TPublishedProperty* Find(QStringView name) const;
  // All properties, those of the base classes included, sorted by name.
  ORVDRAWENGR_EXPORT std::vector<const TPublishedProperty*> All() const;
};

namespace published {

template <typename T>
struct IsSet : std::false_type {};
template <typename E>
struct IsSet<TSet<E>> : std::true_type {};

template <typename T>
inline constexpr bool IsObject = std::is_base_of_v<TPublisher, std::remove_pointer_t<T>>;

template <typename T>
constexpr TTypeKind KindOf() {
  if constexpr (std::is_same_v<T, QString>)
    return TTypeKind::tkString;
  else if constexpr (IsObject<T>)
    return TTypeKind::tkClass;
  else if constexpr (IsSet<T>::value)
    return TTypeKind::tkSet;
  else if constexpr (std::is_floating_point_v<T>)
    return TTypeKind::tkFloat;
  else if constexpr (std::is_same_v<T, TColor>)
    return TTypeKind::tkInteger;
  else if constexpr (std::is_enum_v<T> || std::is_same_v<T, bool>)
    return TTypeKind::tkEnumeration;
  else
    return TTypeKind::tkInteger;
}

template <typename T>
QVariant ToVariant(const T& value) {
  if constexpr (std::is_pointer_v<T>) {
    return QVariant::fromValue<TPublisher*>(value);
  } else if constexpr (IsObject<T>) {
    return QVariant::fromValue<TPublisher*>(const_cast<T*>(&value));
  } else if constexpr (IsSet<T>::value) {
    return qulonglong{value.Bits()};
  } else if constexpr (std::is_enum_v<T>) {
    return static_cast<int>(value);
  } else if constexpr (std::is_same_v<T, float>) {
    return double{value};
  } else {
    return QVariant(value);
  }
}

template <typename T>
T FromVariant(const QVariant& value) {
  if constexpr (IsSet<T>::value)
    return T::FromBits(value.toULongLong());
  else if constexpr (std::is_enum_v<T>)
    return static_cast<T>(value.toInt());
  else
    return value.value<T>();
}

template <typename Member>
struct Accessor;
template <typename Class, typename Value>
struct Accessor<Value (Class::*)() const> {
  using Owner = Class;
  using Type = std::remove_cvref_t<Value>;
};
template <typename Class, typename Value>
struct Accessor<Value (Class::*)()> : Accessor<Value (Class::*)() const> {};
template <typename Class, typename Result, typename Value>
struct Accessor<Result (Class::*)(Value)> {
  using Owner = Class;
  using Type = std::remove_cvref_t<Value>;
};

// The class for which an accessor is called. By default, this is the class that declares it.
template <typename Member, typename Named>
using OwnerOf = std::conditional_t<std::is_void_v<Named>, typename Accessor<Member>::Owner, Named>;

template <auto Getter, typename Named>
QVariant Read(const TPublisher& object) {
  using Owner = OwnerOf<decltype(Getter), Named>;
  return ToVariant<typename Accessor<decltype(Getter)>::Type>(
      (const_cast<Owner&>(static_cast<const Owner&>(object)).*Getter)());
}

template <auto Setter, typename Named>
void Write(TPublisher& object, const QVariant& value) {
  using Owner = OwnerOf<decltype(Setter), Named>;
  (static_cast<Owner&>(object).*
   Setter)(FromVariant<typename Accessor<decltype(Setter)>::Type>(value));
}

}  // namespace published

// Makes the table entry of a property from its getter and, unless it is read-only, its setter. For
// accessors that are inherited from a base that publishes nothing, `Owner` names the derived class.
template <auto Getter, auto Setter = nullptr, typename Owner = void>
constexpr TPublishedProperty Publish(const char* name, const char* typeName,
                                     const char* category = "",
                                     std::span<const char* const> members = {}) {
  using Type = typename published::Accessor<decltype(Getter)>::Type;
  TPublishedProperty property{name,     typeName,
                              category, published::KindOf<Type>(),
                              members,  &published::Read<Getter, Owner>,
                              nullptr};
  if constexpr (!std::is_null_pointer_v<decltype(Setter)>)
    property.Set = &published::Write<Setter, Owner>;
  if constexpr (std::is_integral_v<Type>) {
    property.Min = std::numeric_limits<Type>::min();
    property.Max = std::numeric_limits<Type>::max();
  }
  return property;
}

inline constexpr const char* kBooleanNames[] = {"False", "True"};

}  // namespace orv
