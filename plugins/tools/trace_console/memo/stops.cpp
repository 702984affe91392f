#include "plugins/tools/trace_console/memo/stops.h"

#include <bitset>

namespace orv {
namespace {

bool IsSeparator(QChar character) {
  return character.category() >= QChar::Separator_Space &&
         character.category() <= QChar::Separator_Paragraph;
}

int SkipBack(const QString& line, int column, bool separators) {
  while (column > 0 && IsSeparator(line[column - 1]) == separators) --column;
  return column;
}

int Skip(const QString& line, int column, bool separators) {
  while (column < line.size() && IsSeparator(line[column]) == separators) ++column;
  return column;
}

}  // namespace

std::pair<int, int> WordAround(const QString& line, int column) {
  if (column > line.size()) return {column, column};
  return {SkipBack(line, column, false), Skip(line, column, false)};
}

QPoint PreviousWord(const TEditorStrings& lines, QPoint caret) {
  const QString line = lines.Value(caret.y());
  if (const int end = SkipBack(line, std::min(caret.x(), lines.Length(caret.y())), true))
    return {SkipBack(line, end, false), caret.y()};
  return caret.y() > 0 ? QPoint(lines.Length(caret.y() - 1), caret.y() - 1) : QPoint();
}

QPoint NextWord(const TEditorStrings& lines, QPoint caret) {
  const QString line = lines.Value(caret.y());
  if (caret.x() < line.size()) return {Skip(line, Skip(line, caret.x(), false), true), caret.y()};
  if (caret.y() + 1 >= lines.Count()) return caret;
  return {Skip(lines[caret.y() + 1], 0, true), caret.y() + 1};
}

int IndentOf(const QString& line) {
  const auto isText = [](QChar character) { return character != u' '; };
  return static_cast<int>(std::ranges::find_if(line, isText) - line.begin());
}

int DefaultTabStop(int column, int tabSize) {
  return tabSize > 0 ? (column / tabSize + 1) * tabSize : column;
}

std::optional<int> SmartTabStop(const TEditorStrings& lines, QPoint caret, int reach) {
  // A tab stop is the column behind a group of marked columns.
  std::bitset<kMaxX> marked;
  int scanned = 0;
  bool isFound = false;
  for (int row = caret.y() - 1;
       row >= std::max(caret.y() - reach, 0) && !isFound && scanned < kMaxX / 4; --row) {
    const QString line = lines.Value(row).left(kMaxX);
    for (const int end = SkipBack(line, static_cast<int>(line.size()), true); scanned < end;
         ++scanned) {
      const bool isBlank = line[scanned] == u' ';
      marked[scanned] = isBlank || scanned == end - 1;
      isFound |= isBlank && scanned >= caret.x() - 1;
    }
  }
  for (int column = caret.x() + 1; column < kMaxX; ++column)
    if (marked[column - 1] && !marked[column]) return column;
  return {};
}

int AutoIndentStop(const TEditorStrings& lines, int row, int reach) {
  const int top = std::max(row - reach, 0);
  while (row > top && lines.Length(row) == 0) --row;
  return IndentOf(lines.Value(row));
}

int UnindentStop(const TEditorStrings& lines, QPoint caret, int reach) {
  // The indent is only reduced to that of a previous line if the caret is directly before the first
  // word, or at the end of a blank line.
  if (IndentOf(lines.Value(caret.y())) != caret.x()) return caret.x() - 1;
  for (int row = caret.y() - 1; row >= std::max(caret.y() - reach, 0); --row)
    if (const int indent = IndentOf(lines[row]); indent < std::min(caret.x(), lines.Length(row)))
      return indent;
  return 0;
}

}  // namespace orv
