// The command text of a job, built line by line.
#pragma once

#include <QString>
#include <array>

namespace orv {

// Returns a line with CR LF. Values cannot end the line or begin an escape sequence: in the
// command, which contains names and comments, CR, LF and ESC are replaced by blanks, and in the
// content by the printer's escape sequences.
QString CommandLine(QStringView command, QStringView content = {});

class TzelStringBuilder {
 public:
  // Positions in the text at which lines are inserted later, in ascending order.
  enum class TMark { JobStartPosition, AfterJobStartPosition, EndHeaderIndex, QtyPosition };

  const QString& Text() const { return FText; }
  bool IsEmpty() const { return FText.isEmpty(); }

  void AppendLine(QStringView command, QStringView content = {}) {
    FText += CommandLine(command, content);
  }
  // Append, Prepend and InsertAt take whole lines, each with its CR LF, and add them unchanged.
  void Append(const QString& lines) { FText += lines; }
  void Prepend(const QString& lines) { Insert(0, lines, TMark::JobStartPosition); }
  // Inserts the lines at the mark, behind lines that were already inserted there. If the mark is
  // not set, appends them to the text.
  void InsertAt(TMark mark, const QString& lines);
  // Inserts the line at the mark, before lines that were already inserted there.
  void DeclareAt(TMark mark, QStringView command, QStringView content = {});
  // Puts other lines in the place of these. Does nothing if the text lacks them.
  void Replace(const QString& lines, const QString& others);

  // Sets the mark to the end of the text, unless it is set already.
  void SetMark(TMark mark);
  // Frees the spare memory of the text. Call this after everything was added.
  void Finish() { FText.squeeze(); }

 private:
  static constexpr qsizetype kNotSet = -1;

  qsizetype PositionOf(TMark mark) const;
  // Inserts lines. The marks behind `position` move with the text. Of the marks at `position`
  // itself, only `firstMoved` and the following ones do.
  void Insert(qsizetype position, const QString& lines, TMark firstMoved);

  QString FText;
  std::array<qsizetype, 4> FMarks{kNotSet, kNotSet, kNotSet, kNotSet};
};

}  // namespace orv
