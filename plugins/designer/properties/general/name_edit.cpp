#include "plugins/designer/properties/general/name_edit.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QKeyEvent>

#include "model/document/parts/naming.h"

namespace orv {
namespace {

// Returns the character as it may occur in a name. The result is empty if the character is not
// allowed.
QString Admitted(QChar character, bool isFirst) {
  const bool isAscii = character.unicode() < 128;
  if (isAscii && character.isLetter()) return character;
  if (isFirst) return {};
  if (character == u' ' || character == u'_') return QChar(u'_');
  return isAscii && character.isDigit() ? QString(character) : QString();
}

}  // namespace

QString ArrangeNameToConvention(const QString& text) {
  QString name;
  for (qsizetype i = 0; i < text.size() && name.size() < kMaxNameLength; ++i)
    name += Admitted(text[i], i == 0);
  return name;
}

TNameEdit::TNameEdit() {
  setMaxLength(kMaxNameLength);
}

void TNameEdit::keyPressEvent(QKeyEvent* event) {
  const QString typed = event->text();
  if (event->matches(QKeySequence::Paste)) {
    const QString pasted = QGuiApplication::clipboard()->text();
    if (pasted.isEmpty()) return;
    selectAll();
    insert(ArrangeNameToConvention(pasted));
  } else if (typed.isEmpty() || !typed.front().isPrint() ||
             (event->modifiers() & (Qt::ControlModifier | Qt::AltModifier))) {
    QLineEdit::keyPressEvent(event);
  } else {
    const int position = hasSelectedText() ? selectionStart() : cursorPosition();
    if (const QString admitted = Admitted(typed.front(), position == 0); !admitted.isEmpty())
      insert(admitted);
  }
}

}  // namespace orv
