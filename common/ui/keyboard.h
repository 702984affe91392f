// The state of the keyboard.
#pragma once

#include <QGuiApplication>

namespace orv::TzelUtils {

inline bool IsShiftPressed() {
  return QGuiApplication::keyboardModifiers().testFlag(Qt::ShiftModifier);
}

}  // namespace orv::TzelUtils
