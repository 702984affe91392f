#include "drawing/editor/clipboard/clipboard_document.h"

#include <unordered_map>

#include "drawing/shapes/registry/shape_id.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// The deepest nesting of XML elements. Loading, painting and saving are recursive, and a group
// within a group takes two levels.
constexpr int kDeepest = 256;

struct TDepthCheck : pugi::xml_tree_walker {
  bool for_each(pugi::xml_node&) override { return depth() < kDeepest; }
};

using TNewIDs = std::unordered_map<uint32_t, uint32_t>;

void RenumberMembers(pugi::xml_node list, const std::unordered_set<uint32_t>& taken,
                     TNewIDs& newIDs) {
  for (const pugi::xml_node shape : list.children("o")) {
    pugi::xml_attribute id = shape.attribute("ID");
    const uint32_t copied = id.as_uint();
    if (taken.contains(copied)) id = newIDs[copied] = TZWDeUtils::GenerateGlobalUniqueID();
    RenumberMembers(shape.child("os"), taken, newIDs);
  }
}

struct TSourceRenumbering : pugi::xml_tree_walker {
  explicit TSourceRenumbering(const TNewIDs& newIDs) : FNewIDs(newIDs) {}
  bool for_each(pugi::xml_node& node) override {
    // The element in which a shape names the source of its data.
    if (std::string_view(node.name()) != "DLSID") return true;
    const auto found = FNewIDs.find(node.text().as_uint());
    if (found != FNewIDs.end()) node.text() = found->second;
    return true;
  }
  const TNewIDs& FNewIDs;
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

void RenumberShapes(pugi::xml_node root, const std::unordered_set<uint32_t>& taken) {
  TNewIDs newIDs;
  RenumberMembers(root, taken, newIDs);
  TSourceRenumbering sources(newIDs);
  if (!newIDs.empty()) root.traverse(sources);
}

}  // namespace orv
