// How a document's settings shape the editor that shows it.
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

// Gives the label the orientation that the editor's icon shows. Its background picture turns with
// it, and so do its objects if `withObjects`.
void TurnLabel(TZWDeEditor& editor, TzelObjectsDB& document, bool withObjects);

}  // namespace orv
