// The XML in which shapes and laser profiles lie on the clipboard: a root "os" with an "o" for
// each.
#pragma once

#include <QByteArray>
#include <pugixml.hpp>
#include <unordered_set>

#include "orvdrawengr_export.h"

namespace orv {

// Gives an empty document its declaration and its root, and returns the root.
ORVDRAWENGR_EXPORT pugi::xml_node BeginClipboardDocument(pugi::xml_document& document);

// The root. Any program can write the clipboard: null for data that is no such document, or that
// nests deeper than any drawing does.
ORVDRAWENGR_EXPORT pugi::xml_node ReadClipboardDocument(pugi::xml_document& document,
                                                        const QByteArray& data);

// Gives each shape whose identifier is taken a new one, which the other shapes there then refer to.
ORVDRAWENGR_EXPORT void RenumberShapes(pugi::xml_node root,
                                       const std::unordered_set<uint32_t>& taken);

}  // namespace orv
