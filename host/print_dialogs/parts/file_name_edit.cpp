#include "host/print_dialogs/parts/file_name_edit.h"

#include <QApplication>
#include <QKeyEvent>

#include "host/print_dialogs/parts/upload_rules.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr int kMaxLengths[] = {8, 50, 128};

}  // namespace

TFileNameEdit::TFileNameEdit() {
  setObjectName("edFilename");
  SetText(*this, N_("Type a filename here"), "placeholderText");
  SetHint(*this, "", N_("The filename is usually limited to 8 characters"));
  connect(this, &QLineEdit::textChanged, this,
          [this](const QString& name) { FNames[FKind] = name; });
}

void TFileNameEdit::SetNames(const QString& standaloneName, const QString& databaseName) {
  FNames = {standaloneName.toUpper().left(kMaxLengths[kShort]),
            standaloneName.left(kMaxLengths[kLong]), databaseName.left(kMaxLengths[kDatabase])};
  ShowName();
}

void TFileNameEdit::Choose(bool printerTakesLongNames, bool isForDatabase) {
  FTakesLongNames = printerTakesLongNames;
  const TKind kind = isForDatabase ? kDatabase : printerTakesLongNames ? kLong : kShort;
  if (std::exchange(FKind, kind) != kind) ShowName();
}

void TFileNameEdit::ShowName() {
  const QSignalBlocker quiet(this);
  setMaxLength(kMaxLengths[FKind]);
  setText(FNames[FKind]);
}

void TFileNameEdit::keyPressEvent(QKeyEvent* event) {
  const QString typed = event->text();
  const bool isCommand = event->modifiers().testAnyFlags(Qt::ControlModifier | Qt::AltModifier);
  if (typed.size() != 1 || !typed[0].isPrint() || isCommand) return QLineEdit::keyPressEvent(event);
  const QChar character = TypedNameCharacter(typed[0], FTakesLongNames);
  if (character.isNull()) return QApplication::beep();
  insert(character);
}

}  // namespace orv
