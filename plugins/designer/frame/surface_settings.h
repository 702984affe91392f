// Applies a document's settings to the editor that shows it.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TzelLayoutProperties;
class TzelObjectsDB;
class TzelUserSettings;

// Applies the settings that are the same for all documents.
void SetUpEditor(TZWDeEditor& editor);
// Applies the user's settings for grid, rulers, marks, guides and background.
void ApplyUserSettings(TZWDeEditor& editor, const TzelUserSettings& settings);
// Gives the editor the label's size, orientation and unit.
void SetDesignSurfaceProperties(TZWDeEditor& editor, const TzelLayoutProperties& layout);

// Gives the label the orientation that the editor's icon shows. The background picture is rotated
// too, and so are the objects if `withObjects` is set.
void TurnLabel(TZWDeEditor& editor, TzelObjectsDB& document, bool withObjects);

}  // namespace orv
