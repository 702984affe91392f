#include "drawing/xml/tree_printer.h"

#include <gtest/gtest.h>

#include "drawing/xml/xml_values.h"

namespace orv::xml {
namespace {

// Writes two layers with three objects each, and prints after every object or only at the end.
std::string Print(bool early) {
  pugi::xml_document document;
  pugi::xml_node root = document.append_child("Label");
  root.append_attribute("Name") = "a < \"b\"";
  TTreePrinter printer(root, "<?xml?>");
  Write(root, "Active", 1);
  for (const char* const name : {"One", "Two"}) {
    pugi::xml_node layer = root.append_child("Layer");
    Write(layer, "Name", name);
    pugi::xml_node objects = layer.append_child("os");
    for (int i = 0; i < 3; ++i) {
      Write(objects.append_child("o"), "Text", u"\r\n & Gr\u00F6\u00DFe"_qs);
      if (early) printer.PrintContentOf(objects);
      EXPECT_EQ(objects.first_child().empty(), early);
    }
    layer.append_child("Empty");
  }
  root.append_child("End");
  return printer.Finish();
}

TEST(TreePrinter, GivesTheTextOfTheWholeTree) {
  EXPECT_EQ(Print(true), Print(false));
  EXPECT_TRUE(Print(true).ends_with("</os><Empty/></Layer><End/></Label>"));
}

}  // namespace
}  // namespace orv::xml
