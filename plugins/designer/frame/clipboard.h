// What a label's editor does beyond the plain one when it pastes and deletes, and the clipboard of
// laser profiles.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TzelObjectsDB;

// Makes the editor tie pasted objects to the document, paste the texts and pictures of other
// programs, and ask before it deletes what others depend on.
void HandlePastingAndDeleting(TZWDeEditor& editor, TzelObjectsDB& document);
// Throws EzelException when the document has no layer that takes objects.
void EditPaste(TZWDeEditor& editor);

void CopyProfile(const TZWDeEditor& editor);
// Gives the selected objects the copied laser profile, if that was copied from a single object.
void PasteProfile(TZWDeEditor& editor);

}  // namespace orv
