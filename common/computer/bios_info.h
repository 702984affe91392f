// The firmware that starts the computer.
#pragma once

#include <QDate>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelBiosInfo {
 public:
  explicit TzelBiosInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  QString Name() const;  // includes the version
  QString Copyright() const;
  QString ExtendedInfo() const;  // of the mainboard
  QDate Date() const;            // invalid if unknown

 private:
  QString Fact(const char* name) const;

  QString FSystemRoot;
};

}  // namespace orv
