// The mouse cursors of the tools: cross hairs beside a picture of the object that the tool creates.
#pragma once

#include <QCursor>
#include <optional>

#include "drawing/editor/editor.h"

namespace orv {

class TObjectInserter;

// Returns the cursor of the chosen tool, or std::nullopt if the editor's own cursor is to be used.
std::optional<QCursor> GetLabelCursor(const TZWDeEditor& editor, const TObjectInserter& inserter);

}  // namespace orv
