// The mouse cursors of the tools: cross hairs beside a picture of what the tool makes.
#pragma once

#include <QCursor>
#include <optional>

#include "drawing/editor/editor.h"

namespace orv {

class TObjectInserter;

// The chosen tool's cursor. Nothing where the editor's own cursor is right.
std::optional<QCursor> GetLabelCursor(const TZWDeEditor& editor, const TObjectInserter& inserter);

}  // namespace orv
