// The lines of a memo, each with its own colours and style.
#pragma once

#include <QColor>
#include <QPoint>
#include <deque>
#include <functional>

namespace orv {

struct TLineAttr {
  // Foreground and background. The memo's own colour takes the place of an invalid one.
  QColor FC, BC;
  bool Bold = false, Italic = false, Underline = false, StrikeOut = false;
  uint8_t ex_style = 0;  // for the memo's user
};

// A place is a column and a row. An index without a line throws std::out_of_range.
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
  // Sets how many of the newest lines stay. The others are dropped in batches, once there are a
  // tenth too many. 0 or less keeps all.
  void SetMaxLines(int value);

  // The characters between two places, with "\n" between lines.
  QString Between(QPoint begin, QPoint end) const;
  // Replaces the text between two places, and gives the place behind the new one. Lines that are
  // missing are added. A column beyond its line's end stands for that end.
  QPoint Replace(QPoint begin, QPoint end, const QString& text);

  // Positions count characters of `Text`. Column 0 of a row but the first stands for that row's
  // end.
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
