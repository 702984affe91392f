// The places in a memo's lines at which the caret stops.
#pragma once

#include "plugins/tools/trace_console/memo/editor_strings.h"

namespace orv {

// The greatest column that the caret can reach.
inline constexpr int kMaxX = 512;

// Returns the columns at which the word at this column begins and ends. They are equal if there is
// no word.
std::pair<int, int> WordAround(const QString& line, int column);
QPoint PreviousWord(const TEditorStrings& lines, QPoint caret);
QPoint NextWord(const TEditorStrings& lines, QPoint caret);

// Returns the number of blanks at the beginning of a line.
int IndentOf(const QString& line);
int DefaultTabStop(int column, int tabSize);

// The following functions search at most `reach` lines above the caret.

// The next column at which a word begins in one of the lines above.
std::optional<int> SmartTabStop(const TEditorStrings& lines, QPoint caret, int reach);
// The indentation of the row, or of the nearest line above that is not empty.
int AutoIndentStop(const TEditorStrings& lines, int row, int reach);
// Returns the column to which the Backspace key moves the caret. In an indentation, this is the
// next smaller indentation.
int UnindentStop(const TEditorStrings& lines, QPoint caret, int reach);

}  // namespace orv
