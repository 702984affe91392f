// What a class shows of itself by name: the inspector lists it by category, undo and the export
// read and write it as text. Each class has one table, which continues its base's:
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
  const char* Category;  // none counts as miscellaneous
  TTypeKind Kind;
  // The names of an enumeration's or a set's members, in their order.
  std::span<const char* const> Members;

  // Enumerators and colours are their number, sets their bits, objects a TPublisher*.
  QVariant (*Get)(const TPublisher& object);
  void (*Set)(TPublisher& object, const QVariant& value);  // null when it can only be read

  // What the type of an integer can hold. Neither is a real number, which would lose digits.
  int64_t Min = std::numeric_limits<int64_t>::min();
  uint64_t Max = std::numeric_limits<uint64_t>::max();

  // An enumerator is its name, a set "[one,two]", an object its class name in parentheses.
  ORVDRAWENGR_EXPORT QString Text(const TPublisher& object) const;
  // False, and nothing is written, when the text is no value of the property.
  ORVDRAWENGR_EXPORT bool SetText(TPublisher& object, const QString& text) const;
};

struct TPropertyTable {
  const char* ClassName;
  std::span<const TPublishedProperty> Own;
  const TPropertyTable* Base = nullptr;

  // In any letter case; null for none.
  ORVDRAWENGR_EXPORT const TPublishedProperty* Find(QStringView name) const;
  // Those of the bases among them, by name.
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

// The class that a member is called on: its own, unless another is named.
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

// One line of a class's table, from its getter and, unless it can only be read, its setter. What it
// has from a base that publishes nothing names the class as Owner.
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
