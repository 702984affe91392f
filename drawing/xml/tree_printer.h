// Prints a large tree while it is being built, in the form of ToText. What has been printed leaves
// the tree, whose nodes take ten times the memory of their text.
//
//   TTreePrinter printer(root);
//   for (const Thing& thing : things) {
//     thing.SaveToXML(list.append_child("Thing"));  // `list` lies in `root`
//     printer.PrintContentOf(list);
//   }
//   const std::string text = printer.Finish();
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

  // The element lies in the root, or is it. Both it and those around it can still get more children
  // at their end, but no more attributes.
  void PrintContentOf(pugi::xml_node element);
  // The root stays in its tree, with what had not been printed before.
  std::string Finish();

 private:
  void Open(pugi::xml_node element);
  void CloseLast();
  void PrintFirstChild(pugi::xml_node element);
  void Print(pugi::xml_node node);

  pugi::xml_node FRoot;
  // Whose start tag has been printed, from the root inwards.
  std::vector<pugi::xml_node> FOpen;
  std::string FText;
};

}  // namespace orv::xml
