#include "drawing/controls/inspector/edits/edit_look.h"

#include <QKeyEvent>
#include <QPainter>

namespace orv {

void TEditLook::SetEditStyle(TEditStyle value) {
  if (value == FEditStyle) return;
  FEditStyle = value;
  EditStyleChanged();
  ShowColor();
  FControl.update();
}

void TEditLook::SetLineStyle(TLineStyle value) {
  if (FEditStyle != TEditStyle::esUnderline) return;
  FLineStyle = value;
  FControl.update();
}

void TEditLook::SetFocusedColor(TColor value) {
  FFocusedColor = value;
  ShowColor();
}

void TEditLook::SetRequired(bool value) {
  FRequired = value;
  TextChanged();
}

void TEditLook::SetRequiredColor(TColor value) {
  FRequiredColor = value;
  ShowColor();
}

void TEditLook::TextChanged() {
  FShowsRequired = FRequired && IsEmpty();
  ShowColor();
}

void TEditLook::FocusChanged(bool hasFocus) {
  FHasFocus = hasFocus;
  FShowsRequired = !hasFocus && FRequired && IsEmpty();
  ShowColor();
}

void TEditLook::ShowColor() {
  const TColor color = FShowsRequired ? FRequiredColor : FHasFocus ? FFocusedColor : clWindow;
  // Roles that are not set follow the theme, which is what clWindow stands for.
  QPalette own;
  if (color != clWindow) {
    own.setColor(QPalette::Base, ToQColor(color));
  } else if (FEditStyle == TEditStyle::esUnderline && !FHasFocus) {
    own.setColor(QPalette::Base, Qt::transparent);
  }
  FControl.setPalette(own);
}

void TEditLook::DrawUnderline() const {
  if (FEditStyle != TEditStyle::esUnderline) return;
  const bool raised = FLineStyle == TLineStyle::lsRaised;
  const QRect upper(0, FControl.height() - 2, FControl.width(), 1);
  QPainter painter(&FControl);
  painter.fillRect(upper, ToQColor(raised ? clBtnHighlight : clBtnShadow));
  painter.fillRect(upper.translated(0, 1), ToQColor(raised ? clBtnShadow : clBtnHighlight));
}

std::optional<bool> TEditLook::FocusStep(const QKeyEvent& event) const {
  const bool isEnter = event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter;
  if (isEnter && Keys.Contains(TKeySet::ksReturn)) return true;
  if (event.key() == Qt::Key_Escape && Keys.Contains(TKeySet::ksEscape)) return false;
  return {};
}

QString TEditLook::TypedText(const QKeyEvent& event) const {
  return FirstCharUpperCase && IsEmpty() ? event.text().toUpper() : event.text();
}

}  // namespace orv
