#include "packages/framework/forms/form.h"

#include <QLayout>
#include <QScreen>

#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

// Places a dialog in the middle of its parent window. Qt guesses the size of the window frame, so
// its first position would be higher than the later ones.
void CenterOnParent(QWidget& window) {
  if (!window.parentWidget()) return;
  if (window.layout()) window.layout()->activate();
  if (!window.testAttribute(Qt::WA_Resized)) window.adjustSize();
  const QWidget& parent = *window.parentWidget()->window();
  const QRect screen = parent.screen()->availableGeometry();
  const QSize frame = parent.frameSize() - parent.size();
  QRect place({}, window.size() + frame);
  place.moveCenter(parent.frameGeometry().center());
  window.move(std::max(screen.left(), std::min(place.left(), screen.right() - place.width())),
              std::max(screen.top(), std::min(place.top(), screen.bottom() - place.height())));
}

}  // namespace

TzelForm::TzelForm(const char* name, const char* caption, QWidget* parent) : QDialog(parent) {
  setObjectName(name);
  SetText(*this, caption, "windowTitle");
}

TModalResult TzelForm::ShowModal() {
  if (isVisible()) return TModalResult::mrClose;
  return exec() == Accepted ? TModalResult::mrOk : TModalResult::mrCancel;
}

void TzelForm::setVisible(bool visible) {
  if (visible && !std::exchange(FWasShown, true) && !FStorage.RestorePlacement() &&
      !testAttribute(Qt::WA_Moved))
    CenterOnParent(*this);
  if (!visible && isVisible()) FStorage.SavePlacement();
  // Without this, typing would add digits to the first field instead of replacing its number.
  if (visible && !focusWidget()) focusNextPrevChild(true);
  QDialog::setVisible(visible);
}

void TzelForm::reject() {
  if (!FCloseDisabled) QDialog::reject();
}

}  // namespace orv
