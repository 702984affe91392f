// Facts about the running session.
#pragma once

#include <QString>
#include <chrono>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelMiscInfo {
 public:
  explicit TzelMiscInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  // Returns the time since the computer was started.
  std::chrono::seconds TimeRunning() const;
  QString TimeRunningAsString() const;  // "3 02:15:07", the days first

  bool Online() const;  // whether there is a default route
  QString CurrentColorScheme() const;
  QString OpenGLVersion() const;  // empty if OpenGL is not available

 private:
  QString FSystemRoot;
};

}  // namespace orv
