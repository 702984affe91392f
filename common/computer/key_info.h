// The state of the keyboard's locks, such as Num Lock.
#pragma once

#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelKeyInfo {
 public:
  explicit TzelKeyInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  bool NumLock() const { return IsLit("numlock"); }
  bool ScrollLock() const { return IsLit("scrolllock"); }
  bool CapsLock() const { return IsLit("capslock"); }

 private:
  bool IsLit(const char* name) const;

  QString FSystemRoot;
};

}  // namespace orv
