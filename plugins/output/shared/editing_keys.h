// Makes a read-only view keep the keys for cutting, copying, pasting, deleting and selecting all.
// Qt would leave them to the window's shortcuts, and the designer would apply them to the label.
#pragma once

#include <QKeyEvent>
#include <algorithm>

namespace orv {

template <typename View>
class TKeepsEditingKeys : public View {
 protected:
  bool event(QEvent* event) override {
    constexpr QKeySequence::StandardKey kKeys[] = {QKeySequence::Cut, QKeySequence::Copy,
                                                   QKeySequence::Paste, QKeySequence::Delete,
                                                   QKeySequence::SelectAll};
    const auto isPressed = [&](auto key) { return static_cast<QKeyEvent*>(event)->matches(key); };
    if (event->type() != QEvent::ShortcutOverride || std::ranges::none_of(kKeys, isPressed))
      return View::event(event);
    event->accept();
    return true;
  }
};

}  // namespace orv
