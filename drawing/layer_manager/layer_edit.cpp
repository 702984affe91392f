// Renaming a layer in place: the edit, and the layer manager's side of it.
#include "drawing/layer_manager/layer_edit.h"

#include <QKeyEvent>
#include <QToolTip>

#include "drawing/layer_manager/layer_manager.h"

namespace orv {

TZWDeLayerEdit::TZWDeLayerEdit(TZWDeCustomLayerManager& owner) : QLineEdit(&owner), FOwner(owner) {}

void TZWDeLayerEdit::Commit() {
  try {
    FOwner.DoEndEdit();
  } catch (const std::exception& error) {
    const QString message = QString::fromUtf8(error.what()).toHtmlEscaped();
    QToolTip::showText(mapToGlobal(rect().bottomLeft()), QStringLiteral("<p>%1</p>").arg(message));
  }
}

bool TZWDeLayerEdit::HandleKey(const QKeyEvent& key) {
  switch (key.key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
    case Qt::Key_Tab:
      Commit();
      return true;
    case Qt::Key_Escape:
      FOwner.DoCancelEdit();
      return true;
    case Qt::Key_Up:
    case Qt::Key_Down:
      cursorForward(key.modifiers().testFlag(Qt::ShiftModifier), key.key() == Qt::Key_Up ? -1 : 1);
      return true;
    default:
      return false;
  }
}

bool TZWDeLayerEdit::event(QEvent* event) {
  // Esc and Enter belong to the editor field, even if the window has commands with these keys.
  if (event->type() == QEvent::ShortcutOverride && !static_cast<QKeyEvent*>(event)->modifiers()) {
    event->accept();
    return true;
  }
  if (event->type() == QEvent::KeyPress && HandleKey(static_cast<QKeyEvent&>(*event))) return true;
  return QLineEdit::event(event);
}

void TZWDeLayerEdit::focusOutEvent(QFocusEvent* event) {
  QLineEdit::focusOutEvent(event);
  if (event->reason() != Qt::PopupFocusReason) Commit();
}

void TZWDeCustomLayerManager::RenameLayer() {
  TZWDeLayer* layer = static_cast<TZWDeLayer*>(FPressedCaption.Shapes(0));
  if (!layer && Editor()) layer = Editor()->GetActiveLayer();
  if (layer && !layer->Locked()) BeginEdit(*layer);
}

void TZWDeCustomLayerManager::BeginEdit(TZWDeLayer& layer) {
  DoEndEdit();
  if (!Rows().Find(&layer)) return;
  int caption = 0;
  for (int i = 0; i < layer.GetIndex(); ++i)
    caption += FRows.Layers()[static_cast<size_t>(i)].RowCount();
  ScrollIntoView(caption);
  const std::vector<TLayerRow> rows = Rows().Page(FTopPosition, GetClientRect());
  if (caption - FTopPosition >= std::ssize(rows)) return;
  QRect place = rows[static_cast<size_t>(caption - FTopPosition)].Rect.ToQt();
  if (!FEdit) FEdit = new TZWDeLayerEdit(*this);
  place.setHeight(std::max(place.height(), FEdit->sizeHint().height()));
  FEdit->setGeometry(place.translated(ClientBounds().TopLeft().ToQt()));
  FEdit->setText(layer.Name());
  FEdit->selectAll();
  FRenamed.RegisterShape(layer);
  FEdit->show();
  FEdit->setFocus();
}

void TZWDeCustomLayerManager::DoCancelEdit() {
  FRenamed.UnregisterAll();
  if (!FEdit) return;
  if (FEdit->hasFocus()) setFocus();
  FEdit->hide();
}

void TZWDeCustomLayerManager::DoEndEdit() {
  TZWDeShapeBase* const layer = FRenamed.Shapes(0);
  if (!layer) return;
  DoCancelEdit();
  if (FEdit->isModified()) layer->SetName(FEdit->text());
  update();
}

}  // namespace orv
