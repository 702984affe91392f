#include "plugins/designer/window/text_edit_menu.h"

#include <QApplication>
#include <QClipboard>
#include <QContextMenuEvent>
#include <QLineEdit>
#include <QPlainTextEdit>

#include "common/text/translate.h"
#include "packages/framework/controls/command.h"
#include "plugins/designer/base/designer_edit.h"
#include "plugins/designer/character_map/character_filters.h"
#include "plugins/designer/character_map/character_map.h"

namespace orv {
namespace {

// Returns the text field if the object is one, or the viewport of one, in a dialog of the designer.
// Otherwise returns null.
QWidget* DialogFieldOf(QObject* object) {
  QWidget* field = qobject_cast<QLineEdit*>(object);
  auto* const memo = qobject_cast<QPlainTextEdit*>(object->parent());
  if (memo && memo->viewport() == object) field = memo;
  if (!field || field->contextMenuPolicy() != Qt::DefaultContextMenu) return nullptr;
  const QWidget* const window = field->window();
  const bool isOurs =
      dynamic_cast<const TfrmBaseDialog*>(window) && !dynamic_cast<const TfrmCharMap*>(window);
  return isOurs && field->isEnabled() ? field : nullptr;
}

}  // namespace

TTextEditMenu::TTextEditMenu(QWidget* parent) : QMenu(parent) {
  setObjectName("popMnuTextEdit");
  FUndo = Add("actpopEditUndo", N_("Undo"), "edit-undo", "Ctrl+Z", "undo");
  addSeparator();
  FCut = Add("actpopEditCut", N_("Cut"), "edit-cut", "Ctrl+X", "cut");
  FCopy = Add("actpopEditCopy", N_("Copy"), "edit-copy", "Ctrl+C", "copy");
  FPaste = Add("actpopEditPaste", N_("Paste"), "edit-paste", "Ctrl+V", "paste");
  addSeparator();
  Add("actpopEditSelectAll", N_("Select All"), "edit-select-all", "Ctrl+A", "selectAll");
  addSeparator();
  FCharMap = MakeAction(*this, {"actpopEditCharMap", N_("Character map"), "", "label-characters",
                                "", [this] { InsertFromCharMap(); }});
  addAction(FCharMap);
  connect(this, &QMenu::aboutToShow, this, &TTextEditMenu::FollowFocus);
  qApp->installEventFilter(this);
}

QAction* TTextEditMenu::Add(const char* name, const char* caption, const char* icon,
                            const char* shortcut, const char* slot) {
  QAction* const action = MakeAction(*this, {name, caption, "", icon, shortcut, [this, slot] {
                                               if (FEdit) QMetaObject::invokeMethod(FEdit, slot);
                                             }});
  // The menu only displays these shortcuts. Text fields handle them themselves.
  action->setShortcutContext(Qt::WidgetShortcut);
  addAction(action);
  return action;
}

void TTextEditMenu::FollowFocus() {
  FEdit = QApplication::focusWidget();
  const auto* const line = qobject_cast<QLineEdit*>(FEdit);
  const auto* const memo = qobject_cast<QPlainTextEdit*>(FEdit);
  const bool canWrite = (line && !line->isReadOnly()) || (memo && !memo->isReadOnly());
  const bool hasSelection =
      line ? line->hasSelectedText() : memo && memo->textCursor().hasSelection();
  FUndo->setEnabled(canWrite &&
                    (line ? line->isUndoAvailable() : memo->document()->isUndoAvailable()));
  FCut->setEnabled(canWrite && hasSelection);
  FCopy->setEnabled(hasSelection);
  FPaste->setEnabled(canWrite && !QApplication::clipboard()->text().isEmpty());
  FCharMap->setEnabled(canWrite);
}

void TTextEditMenu::InsertFromCharMap() {
  const QPointer<QWidget> edit = FEdit;
  if (!edit) return;
  const auto* const ofShape = dynamic_cast<IZelDesignerEditInterface*>(edit.data());
  const bool isBarcode = ofShape && ofShape->GetShowBarcodeSpecialCodes();
  const TModalResult result =
      TfrmCharMap::ShowCharMap(edit, ofShape ? ofShape->GetShapeFontName() : edit->font().family(),
                               isBarcode ? kBarcodeCodesFilter : kBasicLatinFilter, true);
  if (result != TModalResult::mrOk) return;
  if (auto* const line = qobject_cast<QLineEdit*>(edit))
    line->insert(TfrmCharMap::GetSelectedChars());
  if (auto* const memo = qobject_cast<QPlainTextEdit*>(edit))
    memo->insertPlainText(TfrmCharMap::GetSelectedChars());
}

bool TTextEditMenu::eventFilter(QObject* watched, QEvent* event) {
  QWidget* const field = event->type() == QEvent::ContextMenu ? DialogFieldOf(watched) : nullptr;
  if (!field) return false;
  field->setFocus();
  popup(static_cast<QContextMenuEvent*>(event)->globalPos());
  return true;
}

}  // namespace orv
