#include "plugins/tools/trace_console/memo/editor_strings.h"

#include <QStringList>
#include <cmath>

namespace orv {

using namespace Qt::StringLiterals;

QString TEditorStrings::Text(int first, int last) const {
  QString text;
  for (int row = first; row <= last; ++row) text += (*this)[row] + u"\r\n"_s;
  return text;
}

int TEditorStrings::Add(const QString& text, const TLineAttr& attr) {
  FLines.push_back({text, attr});
  Changed();
  return Count();
}

void TEditorStrings::Put(int index, const QString& text) {
  FLines.at(index).Text = text;
  Changed();
}

void TEditorStrings::SetAttrs(int index, const TLineAttr& attr) {
  FLines.at(index).Attr = attr;
  Changed();
}

void TEditorStrings::Clear() {
  FLines.clear();
  Changed();
}

void TEditorStrings::SetMaxLines(int value) {
  if (std::exchange(FMaxLines, value) != value) Changed();
}

QString TEditorStrings::Between(QPoint begin, QPoint end) const {
  QStringList lines;
  for (int row = begin.y(); row <= end.y(); ++row) lines += Value(row);
  lines.last().truncate(end.x());
  lines.first().remove(0, begin.x());
  return lines.join(u'\n');
}

QPoint TEditorStrings::Replace(QPoint begin, QPoint end, const QString& text) {
  if (Count() <= end.y()) FLines.resize(end.y() + 1);
  QStringList lines = ((*this)[begin.y()].left(begin.x()) + text).split(u'\n');
  const QPoint behind(static_cast<int>(lines.last().size()),
                      begin.y() + static_cast<int>(lines.size()) - 1);
  lines.last() += (*this)[end.y()].mid(end.x());

  FLines.erase(FLines.begin() + begin.y() + 1, FLines.begin() + end.y() + 1);
  FLines.insert(FLines.begin() + begin.y() + 1, lines.size() - 1, {});
  for (int row = begin.y(); const QString& line : lines) FLines[row++].Text = line;
  return behind - QPoint(0, Changed());
}

QPoint TEditorStrings::CaretFromPos(int position) const {
  if (FLines.empty()) return {-1, -1};
  for (int row = 0; row < Count(); position -= Length(row++) + 2)
    if (position <= Length(row)) return {std::max(position, 0), row};
  return {Length(Count() - 1), Count() - 1};
}

int TEditorStrings::PosFromCaret(QPoint caret) const {
  if (caret.y() < 0) return -1;
  const bool isRowEnd = caret.x() <= 0 && caret.y() > 0;
  const int rows = std::min(caret.y() + (isRowEnd ? 1 : 0), Count());
  int position = isRowEnd || caret.y() >= Count() ? 0 : caret.x();
  for (int row = 0; row < rows; ++row) position += Length(row) + 2;
  return position;
}

int TEditorStrings::Changed() {
  const bool isFull = FMaxLines > 0 && Count() >= std::round(FMaxLines * 1.1);
  const int dropped = isFull ? Count() - FMaxLines : 0;
  FLines.erase(FLines.begin(), FLines.begin() + dropped);
  if (OnChange) OnChange();
  return dropped;
}

}  // namespace orv
