#include "drawing/editor/clipboard/clipboard_document.h"

#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// Loading, painting and saving recurse. A group within a group takes two levels.
constexpr int kDeepest = 256;

struct TDepthCheck : pugi::xml_tree_walker {
  bool for_each(pugi::xml_node&) override { return depth() < kDeepest; }
};

}  // namespace

pugi::xml_node BeginClipboardDocument(pugi::xml_document& document) {
  pugi::xml_node declaration = document.append_child(pugi::node_declaration);
  declaration.append_attribute("version") = "1.0";
  declaration.append_attribute("encoding") = "UTF-8";
  pugi::xml_node root = document.append_child("os");
  root.append_attribute("type") = "orv.zel.data";
  root.append_attribute("version") = "1.0";
  return root;
}

pugi::xml_node ReadClipboardDocument(pugi::xml_document& document, const QByteArray& data) {
  TDepthCheck check;
  return xml::Parse(document, data) && document.traverse(check) ? document.child("os")
                                                                : pugi::xml_node();
}

}  // namespace orv
