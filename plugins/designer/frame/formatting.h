// Font, outline, fill and other settings of the selected objects. Each command is one step to undo.
#pragma once

#include "drawing/editor/editor.h"
#include "model/document/roots/package.h"
#include "model/objects/printer_code/ruvo.h"

namespace orv {

// Of texts. Sizes are millimetres, the squeeze is in percent.
void SetFont(TZWDeEditor& editor, const QString& name);
void SetFontSize(TZWDeEditor& editor, double size);
void SetFontSqueeze(TZWDeEditor& editor, int squeeze);
void SetFontAttribute(TZWDeEditor& editor, TFontStyle attribute, bool value);
// Whether any selected text has it.
bool FontAttributeChecked(const TZWDeEditor& editor, TFontStyle attribute);

// Of texts, barcodes and packs.
void AlignTextHorizontally(TZWDeEditor& editor, TAlignment value);
bool TestAlignedChecked(const TZWDeEditor& editor, TAlignment value);

// Where outline and fill have the same colour, each of these two sets both.
void SetPenColor(TZWDeEditor& editor, TColor color);
void SetBrushColor(TZWDeEditor& editor, TColor color);
void SetPenSize(TZWDeEditor& editor, double size);
void SetPenStyle(TZWDeEditor& editor, TPenStyle style);
void SetBrushStyle(TZWDeEditor& editor, TBrushStyle style);

// A group passes it on to its members.
void SetInvisible(TZWDeEditor& editor, bool value);
// Of the object or, for a group, of its first member that can be. Nothing when none can.
std::optional<bool> InvisibilityOf(const TZWDeShapeBase& shape);

void SetRuvoCodePosition(TZWDeEditor& editor, TRuvoCodePosition position);
void RemoveLinks(TZWDeEditor& editor);

}  // namespace orv
