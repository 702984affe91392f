// Lining up, turning and packing the selected objects. Each command is one step to undo.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TzelLayoutProperties;

// The object that was selected first stays, and the others move to it, each as it shows: a turned
// text with the edges that are seen.
void AlignAllLeft(TZWDeEditor& editor);
void AlignAllCenter(TZWDeEditor& editor);
void AlignAllRight(TZWDeEditor& editor);
void AlignAllTop(TZWDeEditor& editor);
void AlignAllMiddle(TZWDeEditor& editor);
// A text that is not turned counts with its base line.
void AlignAllBottom(TZWDeEditor& editor);

// Each object to the middle of the label.
void AlignHorizontallyOverWidth(TZWDeEditor& editor, const TzelLayoutProperties& layout);
void AlignVerticallyOverHeight(TZWDeEditor& editor, const TzelLayoutProperties& layout);

// By 90 degrees. Several objects turn about their common centre.
void RotateLeft(TZWDeEditor& editor);
void RotateRight(TZWDeEditor& editor);

// These make the label's own kinds of group and pack, and select them.
void ArrangeGroup(TZWDeEditor& editor);
void ArrangePack(TZWDeEditor& editor);

// Fits the frame of each picture to what it shows.
void ResizeFrame(TZWDeEditor& editor);

}  // namespace orv
