// Pasting and deleting in a label's editor, as far as it differs from the plain editor, and the
// clipboard for laser profiles.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TzelDocument;

// Changes how the editor pastes and deletes: pasted objects are linked to the document, texts and
// pictures of other programs can be pasted, and the user is asked before an object is deleted on
// which others depend.
void HandlePastingAndDeleting(TZWDeEditor& editor, TzelDocument& document);
// Throws EzelException when the document has no layer to which objects can be added.
void EditPaste(TZWDeEditor& editor);

void CopyProfile(const TZWDeEditor& editor);
// Gives the selected objects the copied laser profile, if it was copied from a single object.
void PasteProfile(TZWDeEditor& editor);

}  // namespace orv
