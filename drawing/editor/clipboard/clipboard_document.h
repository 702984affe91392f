// The XML of shapes and laser profiles on the clipboard: a root element "os" with an "o" for each
// of them.
#pragma once

#include <QByteArray>
#include <pugixml.hpp>
#include <unordered_set>

#include "orvdrawengr_export.h"

namespace orv {

// Adds the declaration and the root element to an empty document. Returns the root.
ORVDRAWENGR_EXPORT pugi::xml_node BeginClipboardDocument(pugi::xml_document& document);

// Parses clipboard data and returns its root element. Null when it is not such a document or is
// nested too deeply, since any program can write to the clipboard.
ORVDRAWENGR_EXPORT pugi::xml_node ReadClipboardDocument(pugi::xml_document& document,
                                                        const QByteArray& data);

// Gives a new identifier to each copied shape whose own is `taken`, and updates the references of
// the other copied shapes.
ORVDRAWENGR_EXPORT void RenumberShapes(pugi::xml_node root,
                                       const std::unordered_set<uint32_t>& taken);

}  // namespace orv
