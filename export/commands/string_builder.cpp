#include "export/commands/string_builder.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

bool BreaksLine(QChar c) {
  return c == u'\r' || c == u'\n' || c == u'\x1B';
}

}  // namespace

QString CommandLine(QStringView command, QStringView content) {
  QString line;
  line.reserve(command.size() + content.size() + 2);
  for (const QChar c : command) line += BreaksLine(c) ? u' ' : c;
  for (const QChar c : content) {
    if (BreaksLine(c)) {
      line += QString::asprintf("[U:$%02X]", c.unicode());
    } else {
      line += c;
    }
  }
  line += "\r\n"_L1;
  return line;
}

void TzelStringBuilder::InsertAt(TMark mark, const QString& lines) {
  Insert(PositionOf(mark), lines, mark);
}

void TzelStringBuilder::DeclareAt(TMark mark, QStringView command, QStringView content) {
  const auto next = static_cast<TMark>(static_cast<int>(mark) + 1);
  Insert(PositionOf(mark), CommandLine(command, content), next);
}

void TzelStringBuilder::Replace(const QString& lines, const QString& others) {
  const qsizetype position = FText.indexOf(lines);
  if (position < 0) return;
  FText.replace(position, lines.size(), others);
  for (qsizetype& mark : FMarks)
    if (mark > position) mark += others.size() - lines.size();
}

void TzelStringBuilder::SetMark(TMark mark) {
  FMarks[static_cast<size_t>(mark)] = PositionOf(mark);
}

qsizetype TzelStringBuilder::PositionOf(TMark mark) const {
  const qsizetype position = FMarks[static_cast<size_t>(mark)];
  return position == kNotSet ? FText.size() : position;
}

void TzelStringBuilder::Insert(qsizetype position, const QString& lines, TMark firstMoved) {
  FText.insert(position, lines);
  for (size_t i = 0; i < FMarks.size(); ++i) {
    if (FMarks[i] > position || (FMarks[i] == position && i >= static_cast<size_t>(firstMoved)))
      FMarks[i] += lines.size();
  }
}

}  // namespace orv
