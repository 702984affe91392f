// Font, outline, fill and other settings of the selected objects. Each command is one step to undo.
#pragma once

#include "drawing/editor/editor.h"
#include "model/document/roots/package.h"
#include "model/objects/printer_code/ruvo.h"

namespace orv {

// The functions for fonts change the selected texts. Sizes are in millimetres, and the squeeze is
// in percent.
void SetFont(TZWDeEditor& editor, const QString& name);
void SetFontSize(TZWDeEditor& editor, double size);
void SetFontSqueeze(TZWDeEditor& editor, int squeeze);
void SetFontAttribute(TZWDeEditor& editor, TFontStyle attribute, bool value);
// Returns whether any selected text has the attribute.
bool FontAttributeChecked(const TZWDeEditor& editor, TFontStyle attribute);

// Aligns the content of the selected texts, barcodes and packs.
void AlignTextHorizontally(TZWDeEditor& editor, TAlignment value);
// Returns whether the content of any selected text, barcode or pack has this alignment.
bool TestAlignedChecked(const TZWDeEditor& editor, TAlignment value);

// SetPenColor and SetBrushColor change both colours if the outline and the fill of an object have
// the same colour.
void SetPenColor(TZWDeEditor& editor, TColor color);
void SetBrushColor(TZWDeEditor& editor, TColor color);
void SetPenSize(TZWDeEditor& editor, double size);
void SetPenStyle(TZWDeEditor& editor, TPenStyle style);
void SetBrushStyle(TZWDeEditor& editor, TBrushStyle style);

// Makes the selected objects invisible or visible. A group passes this on to its members.
void SetInvisible(TZWDeEditor& editor, bool value);
// Returns whether the object is invisible. For a group, the first member that can be invisible
// decides. Returns std::nullopt if there is no such member.
std::optional<bool> InvisibilityOf(const TZWDeShapeBase& shape);

void SetRuvoCodePosition(TZWDeEditor& editor, TRuvoCodePosition position);
void RemoveLinks(TZWDeEditor& editor);

}  // namespace orv
