#include "drawing/xml/tree_printer.h"

#include <algorithm>

namespace orv::xml {

void TTreePrinter::PrintContentOf(pugi::xml_node element) {
  Open(element);
  while (element.first_child()) PrintFirstChild(element);
}

std::string TTreePrinter::Finish() {
  if (FOpen.empty()) Print(FRoot);
  while (!FOpen.empty()) CloseLast();
  return std::move(FText);
}

void TTreePrinter::Open(pugi::xml_node element) {
  if (std::ranges::find(FOpen, element) != FOpen.end()) {
    while (FOpen.back() != element) CloseLast();
    return;
  }
  if (element != FRoot) {
    Open(element.parent());
    while (element.previous_sibling()) PrintFirstChild(element.parent());
  }
  pugi::xml_document start;
  pugi::xml_node empty = start.append_child(element.name());
  for (const pugi::xml_attribute attribute : element.attributes()) empty.append_copy(attribute);
  Print(empty);
  FText.replace(FText.size() - 2, 2, ">");  // replaces "/>"
  FOpen.push_back(element);
}

void TTreePrinter::CloseLast() {
  pugi::xml_node element = FOpen.back();
  while (element.first_child()) PrintFirstChild(element);
  FText.append("</").append(element.name()).append(">");
  FOpen.pop_back();
  if (element != FRoot) element.parent().remove_child(element);
}

void TTreePrinter::PrintFirstChild(pugi::xml_node element) {
  Print(element.first_child());
  element.remove_child(element.first_child());
}

void TTreePrinter::Print(pugi::xml_node node) {
  struct Writer : pugi::xml_writer {
    explicit Writer(std::string& text) : Text(text) {}
    void write(const void* data, size_t size) override {
      // Growing copies the text, so plenty of memory is reserved. Memory that is never written to
      // costs nothing.
      if (Text.capacity() - Text.size() < size) Text.reserve(4 * (Text.size() + size));
      Text.append(static_cast<const char*>(data), size);
    }
    std::string& Text;
  } writer(FText);
  node.print(writer, "", pugi::format_raw | pugi::format_no_declaration, pugi::encoding_utf8);
}

}  // namespace orv::xml
