#include "packages/aux/code_editor/code_memo.h"

#include <QDropEvent>
#include <QMimeData>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "common/files/text_encoding.h"
#include "packages/aux/code_editor/ruvo_lexer.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString DroppedFile(const QMimeData& data) {
  return data.hasUrls() ? data.urls().value(0).toLocalFile() : QString();
}

}  // namespace

QStringList SplitLines(QString text) {
  QStringList lines = text.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n').split(u'\n');
  if (lines.back().isEmpty()) lines.removeLast();
  return lines;
}

TCodeMemo::TCodeMemo(TRuvoDialect dialect) : FLexer(new TRuvoLexer(*this, dialect)) {
  setUtf8(true);
  setEolMode(EolUnix);
  TakeColors();
  setAutoIndent(true);
  setIndentationsUseTabs(false);
  setTabWidth(2);
  setAutoCompletionSource(AcsAPIs);
  setAutoCompletionThreshold(4);
  setMarginLineNumbers(0, true);
  setMarginWidth(0, u"00000"_s);
  setMarginWidth(1, 0);
  setScrollWidth(1);
  setScrollWidthTracking(true);
}

// Sets the colours from the palette, which QScintilla ignores by itself.
void TCodeMemo::TakeColors() {
  FLexer->SetColors(palette());
  setLexer(FLexer);
  setCaretForegroundColor(palette().color(QPalette::Text));
  setEdgeColor(palette().color(QPalette::Mid));
  setMarginsFont(FLexer->defaultFont());
  setMarginsForegroundColor(palette().color(QPalette::PlaceholderText));
  setMarginsBackgroundColor(palette().color(QPalette::Window));
}

void TCodeMemo::changeEvent(QEvent* event) {
  QsciScintilla::changeEvent(event);
  if (event->type() == QEvent::PaletteChange) TakeColors();
}

QStringList TCodeMemo::Lines() const {
  QStringList lines = SplitLines(text());
  for (QString& line : lines) {
    while (line.endsWith(u' ')) line.chop(1);
  }
  return lines;
}

void TCodeMemo::SetLines(const QStringList& lines) {
  setText(lines.join(u'\n'));
  setModified(false);
}

void TCodeMemo::AppendLines(const QStringList& lines) {
  if (lines.isEmpty()) return;
  const QString present = text();
  const QString added =
      (present.isEmpty() || present.endsWith(u'\n') ? u""_s : u"\n"_s) + lines.join(u'\n');
  // QScintilla's append() would clear the undo history.
  SendScintilla(SCI_DOCUMENTEND);
  replaceSelectedText(added);
}

void TCodeMemo::LoadFromFile(const QString& fileName) {
  const QByteArray bytes = QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName)));
  selectAll();
  replaceSelectedText(SplitLines(DecodeText(bytes, DetectEncoding(bytes))).join(u'\n'));
  setCursorPosition(0, 0);
}

void TCodeMemo::SaveToFile(const QString& fileName) const {
  QString text;
  for (const QString& line : Lines()) text += line + u"\r\n"_s;
  base::WriteFileSafely(HostPath(fileName), EncodeText(text, {}).toStdString());
}

// Esc closes a list of completions first, and only then the dialog.
void TCodeMemo::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Escape && !isListActive() && !isCallTipActive())
    return event->ignore();
  QsciScintilla::keyPressEvent(event);
}

bool TCodeMemo::canInsertFromMimeData(const QMimeData* source) const {
  return !DroppedFile(*source).isEmpty() || QsciScintilla::canInsertFromMimeData(source);
}

void TCodeMemo::dropEvent(QDropEvent* event) {
  // Text from this memo is moved, and not copied.
  if (event->source() == this) return QsciScintilla::dropEvent(event);
  QDragLeaveEvent leave;
  dragLeaveEvent(&leave);
  event->setDropAction(Qt::CopyAction);
  event->accept();
  if (const QString file = DroppedFile(*event->mimeData()); !file.isEmpty())
    RunShowingErrors(this, [&] { LoadFromFile(file); });
  else
    replaceSelectedText(event->mimeData()->text());
}

}  // namespace orv
