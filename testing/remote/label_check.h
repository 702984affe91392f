// Checks that a label is read from its file exactly as it was saved.
#pragma once

#include <QString>

namespace orv {
class TzelDocument;
}

namespace orv::testing {

// Returns the label's page, layers and objects as the XML in which they are saved.
QString LayoutOf(TzelDocument& document);

// Throws std::runtime_error when the layouts differ. `event` names what happened in between, such
// as "saving".
void CheckSameLayout(const QString& before, const QString& after, const QString& event);

// Checks the file of a document that was just saved. Throws std::runtime_error when the file cannot
// be read completely, or contains another layout.
void CheckSavedFile(TzelDocument& document);

}  // namespace orv::testing
