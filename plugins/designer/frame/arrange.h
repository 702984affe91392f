// Lining up, turning and packing the selected objects. Each command is one step to undo.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TzelLayoutProperties;

// Aligns the selected objects with the object that was selected first, which does not move. For a
// rotated text, the visible edges are aligned.
void AlignAllLeft(TZWDeEditor& editor);
void AlignAllCenter(TZWDeEditor& editor);
void AlignAllRight(TZWDeEditor& editor);
void AlignAllTop(TZWDeEditor& editor);
void AlignAllMiddle(TZWDeEditor& editor);
// Aligns the lower edges. For a text that is not rotated, the base line is aligned instead.
void AlignAllBottom(TZWDeEditor& editor);

// Moves each object to the middle of the label's width.
void AlignHorizontallyOverWidth(TZWDeEditor& editor, const TzelLayoutProperties& layout);
// Moves each object to the middle of the label's height.
void AlignVerticallyOverHeight(TZWDeEditor& editor, const TzelLayoutProperties& layout);

// RotateLeft and RotateRight turn the selection by 90 degrees. Several objects turn about their
// common centre.
void RotateLeft(TZWDeEditor& editor);
void RotateRight(TZWDeEditor& editor);

// Joins the selected objects into a group, and selects it.
void ArrangeGroup(TZWDeEditor& editor);
// Joins the selected objects into a pack, and selects it.
void ArrangePack(TZWDeEditor& editor);

// Fits the frame of each picture object to its picture.
void ResizeFrame(TZWDeEditor& editor);

}  // namespace orv
