// The modifier keys that change the effect of the mouse on a surface.
#pragma once

#include <Qt>

#include "common/set.h"

namespace orv {

enum class TZWDeShiftKey { zwskShift, zwskAlt, zwskCtrl };
using TZWDeShiftKeys = TSet<TZWDeShiftKey>;

namespace TZWDeUtils {

inline TZWDeShiftKeys ShiftToZwShift(Qt::KeyboardModifiers modifiers) {
  TZWDeShiftKeys keys;
  keys.Set(TZWDeShiftKey::zwskShift, modifiers.testFlag(Qt::ShiftModifier));
  keys.Set(TZWDeShiftKey::zwskAlt, modifiers.testFlag(Qt::AltModifier));
  keys.Set(TZWDeShiftKey::zwskCtrl, modifiers.testFlag(Qt::ControlModifier));
  return keys;
}

inline Qt::KeyboardModifiers ZwShiftToShift(TZWDeShiftKeys keys) {
  Qt::KeyboardModifiers modifiers;
  modifiers.setFlag(Qt::ShiftModifier, keys.Contains(TZWDeShiftKey::zwskShift));
  modifiers.setFlag(Qt::AltModifier, keys.Contains(TZWDeShiftKey::zwskAlt));
  modifiers.setFlag(Qt::ControlModifier, keys.Contains(TZWDeShiftKey::zwskCtrl));
  return modifiers;
}

}  // namespace TZWDeUtils
}  // namespace orv
