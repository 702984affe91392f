// Lets a class list its stored fields once, for saving and for loading:
//
//   static void Fields(auto& self, auto field) {
//     field("Rows", self.FRows);
//     field("Unit", self.FUnit, TzelMeasuringUnit::zelmuINCH);  // an enumeration names its last
//     field.Optional("Message", self.FMessage);                 // not written while it is empty
//     field.Part("Margins", "TzelMargins", self.FMargins);
//   }
//   void SaveToXML(pugi::xml_node node) const { Fields(*this, xml::TWriter{node}); }
//   void LoadFromXML(pugi::xml_node node) { Fields(*this, xml::TReader{node}); }
#pragma once

#include "base/number_text.h"
#include "drawing/xml/xml_values.h"

namespace orv::xml {

inline void WriteID(pugi::xml_node node, uint32_t id) {
  node.append_attribute("ID").set_value(id);
}
// Reads the attribute "ID". Only its lowest 32 bits are used.
inline uint32_t ReadID(pugi::xml_node node, uint32_t fallback) {
  return static_cast<uint32_t>(
      base::ParseInteger<int64_t>(node.attribute("ID").value()).value_or(fallback));
}

// Appends an element for an owned part or a list item, with the name of its class as an attribute.
inline pugi::xml_node AppendPart(pugi::xml_node node, const char* name, const char* className) {
  pugi::xml_node child = node.append_child(name);
  child.append_attribute("Class").set_value(className);
  return child;
}

struct TWriter {
  template <typename T>
  void operator()(const char* name, const T& value, auto... /*last*/) const {
    Write(Node, name, value);
  }
  template <typename T>
  void Optional(const char* name, const T& value, const T& unwritten = {}) const {
    if (value != unwritten) Write(Node, name, value);
  }
  void Part(const char* name, const char* className, const auto& part) const {
    part.SaveToXML(AppendPart(Node, name, className));
  }

  pugi::xml_node Node;
};

// Loads fields. A field keeps its value when its element is missing or holds no valid value.
struct TReader {
  void operator()(const char* name, QString& value) const { value = ReadText(Node, name, value); }
  // XML cannot contain NUL, so that is stored as an empty text.
  void operator()(const char* name, QChar& value) const {
    const QString text = ReadText(Node, name, value);
    value = text.isEmpty() ? QChar() : text.front();
  }
  void operator()(const char* name, bool& value) const { value = ReadBool(Node, name, value); }
  void operator()(const char* name, TColor& value) const { value = ReadColor(Node, name, value); }
  template <std::floating_point T>
  void operator()(const char* name, T& value) const {
    value = ReadReal(Node, name, value);
  }
  template <WholeNumber T>
  void operator()(const char* name, T& value) const {
    value = ReadInteger(Node, name, value);
  }
  template <typename E>
  void operator()(const char* name, E& value, E last) const {
    value = ReadOrdinal(Node, name, value, last);
  }
  template <typename T>
  void Optional(const char* name, T& value, const T& /*unwritten*/ = {}) const {
    (*this)(name, value);
  }
  void Part(const char* name, const char* /*className*/, auto& part) const {
    if (const pugi::xml_node child = Node.child(name)) part.LoadFromXML(child);
  }

  pugi::xml_node Node;
};

}  // namespace orv::xml
