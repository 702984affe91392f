// The command text of a job, built line by line.
#pragma once

#include <QString>
#include <array>

namespace orv {

// One line with its CR LF. No value can end the line or begin an escape sequence: in the command,
// which holds names and comments, CR, LF and ESC become blanks; in the content they become the
// printer's escapes for them.
QString CommandLine(QStringView command, QStringView content = {});

class TzelStringBuilder {
 public:
  // Places at which lines are put in later, in the order in which they lie in the text.
  enum class TMark { JobStartPosition, AfterJobStartPosition, EndHeaderIndex, QtyPosition };

  const QString& Text() const { return FText; }
  bool IsEmpty() const { return FText.isEmpty(); }

  void AppendLine(QStringView command, QStringView content = {}) {
    FText += CommandLine(command, content);
  }
  // Append, Prepend and InsertAt take whole lines, each with its CR LF, and add them unchanged.
  void Append(const QString& lines) { FText += lines; }
  void Prepend(const QString& lines) { Insert(0, lines, TMark::JobStartPosition); }
  // Puts the lines at the mark, behind those that were inserted there before. A mark that was not
  // set stands for the end of the text.
  void InsertAt(TMark mark, const QString& lines);
  // Puts the line at the mark, in front of those that were inserted there before.
  void DeclareAt(TMark mark, QStringView command, QStringView content = {});

  // Sets the mark to the end of the text, unless it is set already.
  void SetMark(TMark mark);
  // Frees the text's spare memory, once nothing more is added.
  void Finish() { FText.squeeze(); }

 private:
  static constexpr qsizetype kNotSet = -1;

  qsizetype PositionOf(TMark mark) const;
  // Marks behind `position` move with the text. Of the marks at `position` itself, only those from
  // `firstMoved` on do.
  void Insert(qsizetype position, const QString& lines, TMark firstMoved);

  QString FText;
  std::array<qsizetype, 4> FMarks{kNotSet, kNotSet, kNotSet, kNotSet};
};

}  // namespace orv
