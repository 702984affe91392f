// Prints a large XML tree while it is being built, in the form of ToText. Printed nodes are removed
// from the tree, since they take ten times the memory of their text.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "orvdrawengr_export.h"

namespace orv::xml {

class ORVDRAWENGR_EXPORT TTreePrinter {
 public:
  // The printed text is appended to `text`.
  explicit TTreePrinter(pugi::xml_node root, std::string text = {})
      : FRoot(root), FText(std::move(text)) {}

  // Prints the children of `element`, which is the root or lies in it, and removes them. Afterwards
  // it and the elements around it can still get more children at their end, but no more attributes.
  void PrintContentOf(pugi::xml_node element);
  // Prints the rest of the tree and returns the whole text. The root element itself is kept.
  std::string Finish();

 private:
  void Open(pugi::xml_node element);
  void CloseLast();
  void PrintFirstChild(pugi::xml_node element);
  void Print(pugi::xml_node node);

  pugi::xml_node FRoot;
  // The elements whose start tag has been printed but not their end tag, from the root inwards.
  std::vector<pugi::xml_node> FOpen;
  std::string FText;
};

}  // namespace orv::xml
