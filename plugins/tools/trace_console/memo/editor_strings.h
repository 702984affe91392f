// The lines of a memo. Each line has its own colours and style.
#pragma once

#include <QColor>
#include <QPoint>
#include <deque>
#include <functional>

namespace orv {

struct TLineAttr {
  // Foreground and background. If a colour is invalid, the memo's own colour is used.
  QColor FC, BC;
  bool Bold = false, Italic = false, Underline = false, StrikeOut = false;
  uint8_t ex_style = 0;  // a number that is passed to OnMouseOver
};

// The lines of a memo. Positions in them consist of a column and a row. If there is no line with an
// index, std::out_of_range is thrown.
class TEditorStrings {
 public:
  std::function<void()> OnChange;

  int Count() const { return static_cast<int>(FLines.size()); }
  const QString& operator[](int index) const { return FLines.at(index).Text; }
  // The text of a row; empty for a row without a line.
  QString Value(int row) const { return row >= 0 && row < Count() ? (*this)[row] : QString(); }
  int Length(int row) const { return static_cast<int>(Value(row).size()); }
  const TLineAttr& GetAttrs(int index) const { return FLines.at(index).Attr; }
  // The lines from `first` to `last`, each followed by CR LF.
  QString Text(int first, int last) const;
  QString Text() const { return Text(0, Count() - 1); }

  // Adds a line and returns the new number of lines.
  int Add(const QString& text, const TLineAttr& attr = {});
  void Put(int index, const QString& text);
  void SetAttrs(int index, const TLineAttr& attr);
  void Clear();
  // Sets how many of the newest lines are kept. Older lines are deleted in batches, once there are
  // 10 % too many. With 0 or less, all lines are kept.
  void SetMaxLines(int value);

  // The characters between two places, with "\n" between lines.
  QString Between(QPoint begin, QPoint end) const;
  // Replaces the text between two positions, and returns the position behind the new text. Missing
  // lines are added. A column beyond the end of its line means the end of the line.
  QPoint Replace(QPoint begin, QPoint end, const QString& text);

  // Positions count the characters of `Text`. For column 0, PosFromCaret returns the position
  // behind the row, except in the first row.
  QPoint CaretFromPos(int position) const;
  int PosFromCaret(QPoint caret) const;

 private:
  struct TLine {
    QString Text;
    TLineAttr Attr;
  };

  // Drops surplus lines after a change, and returns how many.
  int Changed();

  std::deque<TLine> FLines;
  int FMaxLines = 0;
};

}  // namespace orv
