// Checks that a label comes back from its file as it was.
#pragma once

#include <QString>

namespace orv {
class TzelDocument;
}

namespace orv::testing {

// The label's page, layers and objects, as the XML that it would be saved with.
QString LayoutOf(TzelDocument& document);

// Throws std::runtime_error when the layouts differ. `event` names what happened between them, such
// as "saving".
void CheckSameLayout(const QString& before, const QString& after, const QString& event);

// Checks the file of a document that has just been saved. Throws std::runtime_error when the file
// cannot be read completely, or holds another layout.
void CheckSavedFile(TzelDocument& document);

}  // namespace orv::testing
