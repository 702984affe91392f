// Adds the look and keys of the in-place editors to one of Qt's edit controls.
#pragma once

#include <QKeyEvent>

#include "drawing/controls/inspector/edits/edit_look.h"

namespace orv {

template <typename Control>
class TStyledEdit : public Control, public TEditLook {
 protected:
  explicit TStyledEdit(QWidget* parent)
      : Control(parent), TEditLook(*static_cast<Control*>(this)) {}

  void EditStyleChanged() override {
    if constexpr (requires(Control & control) { control.setFrame(true); })
      this->setFrame(EditStyle() != TEditStyle::esUnderline);
  }

  void focusInEvent(QFocusEvent* event) override {
    Control::focusInEvent(event);
    FocusChanged(true);
  }

  void focusOutEvent(QFocusEvent* event) override {
    Control::focusOutEvent(event);
    FocusChanged(false);
  }

  void keyPressEvent(QKeyEvent* event) override {
    if (const std::optional<bool> forwards = FocusStep(*event)) {
      this->focusNextPrevChild(*forwards);
      return;
    }
    QKeyEvent typed(event->type(), event->key(), event->modifiers(), TypedText(*event));
    Control::keyPressEvent(&typed);
    event->setAccepted(typed.isAccepted());
  }

  void paintEvent(QPaintEvent* event) override {
    Control::paintEvent(event);
    DrawUnderline();
  }
};

}  // namespace orv
