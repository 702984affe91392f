// Reads and writes values in XML: each is a child element whose text is the value. Booleans are "1"
// and "0", enumerators their ordinal, colours the signed number, reals decimals with ".".
#pragma once

#include <QByteArray>
#include <QString>
#include <cmath>
#include <concepts>
#include <limits>
#include <pugixml.hpp>
#include <utility>

#include "drawing/colors/color.h"

namespace orv::xml {

// Parses a text and keeps its line ends and blank texts as they were written. Returns false when it
// is not XML.
ORVDRAWENGR_EXPORT bool Parse(pugi::xml_document& document, QByteArrayView text);
// Like Parse, but without copying `text`. Parsing changes the text, which must exist as long as the
// tree.
ORVDRAWENGR_EXPORT bool ParseInPlace(pugi::xml_document& document, std::string& text);
// The node with its whole content as UTF-8 text, without indentation or line breaks.
ORVDRAWENGR_EXPORT QByteArray ToText(pugi::xml_node node);

template <typename T>
concept WholeNumber = std::integral<T> && !std::same_as<T, bool>;

// Appends a child element with the value and returns it.
ORVDRAWENGR_EXPORT pugi::xml_node Write(pugi::xml_node node, const char* name,
                                        const QString& value);
ORVDRAWENGR_EXPORT pugi::xml_node Write(pugi::xml_node node, const char* name, double value);
template <WholeNumber T>
pugi::xml_node Write(pugi::xml_node node, const char* name, T value) {
  pugi::xml_node child = node.append_child(name);
  child.text().set(value);
  return child;
}
template <std::same_as<bool> T>
pugi::xml_node Write(pugi::xml_node node, const char* name, T value) {
  return Write(node, name, int{value});
}
template <typename E>
requires std::is_enum_v<E> pugi::xml_node Write(pugi::xml_node node, const char* name, E value) {
  return Write(node, name, static_cast<int>(value));
}

// Returns the value of the child element `name`, or the fallback when that is missing or its text
// is no such value. An element without text gives 0, false or an empty text.
ORVDRAWENGR_EXPORT QString ReadText(pugi::xml_node node, const char* name,
                                    const QString& fallback = {});
ORVDRAWENGR_EXPORT bool ReadBool(pugi::xml_node node, const char* name, bool fallback);
ORVDRAWENGR_EXPORT double ReadDouble(pugi::xml_node node, const char* name, double fallback);
ORVDRAWENGR_EXPORT int64_t ReadInt64(pugi::xml_node node, const char* name, int64_t fallback);

template <std::floating_point T>
T ReadReal(pugi::xml_node node, const char* name, T fallback) {
  const double value = ReadDouble(node, name, fallback);
  return std::abs(value) <= std::numeric_limits<T>::max() ? static_cast<T>(value) : fallback;
}

template <WholeNumber T>
T ReadInteger(pugi::xml_node node, const char* name, T fallback) {
  const int64_t value = ReadInt64(node, name, fallback);
  return std::in_range<T>(value) ? static_cast<T>(value) : fallback;
}

inline TColor ReadColor(pugi::xml_node node, const char* name, TColor fallback) {
  return TColor{ReadInteger(node, name, static_cast<int32_t>(fallback))};
}

// Reads an enumerator of an enumeration that starts at 0 and ends with `last`.
template <typename E>
requires std::is_enum_v<E> E ReadOrdinal(pugi::xml_node node, const char* name, E fallback,
                                         E last) {
  const int value = ReadInteger(node, name, static_cast<int>(fallback));
  return value >= 0 && value <= static_cast<int>(last) ? static_cast<E>(value) : fallback;
}

}  // namespace orv::xml
