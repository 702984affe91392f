// Whether a label comes back from its file as it was.
#pragma once

#include <QString>

namespace orv {
class TzelDocument;
}

namespace orv::testing {

// Its page, layers and objects, as the XML that it would be saved with.
QString LayoutOf(TzelDocument& document);

// Throws std::runtime_error when they differ. `event` lies between them, such as "saving".
void CheckSameLayout(const QString& before, const QString& after, const QString& event);

// For a document that has just been saved. Throws std::runtime_error when its file cannot be read
// whole, or holds another layout.
void CheckSavedFile(TzelDocument& document);

}  // namespace orv::testing
