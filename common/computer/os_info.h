// The operating system that the program runs on.
#pragma once

#include <QHash>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelOSInfo {
 public:
  // `systemRoot` is for tests. It replaces the computer's "/", here and in the other classes.
  explicit TzelOSInfo(const QString& systemRoot = {});

  QString ProductName() const;         // "Debian GNU/Linux 12 (bookworm)"
  QString ProductID() const;           // "debian"
  QString ServicePackVersion() const;  // "12.5"
  // The kernel's version, such as 6, 1 and 0. VersionCSDString is its whole release text.
  int VersionMajor() const { return VersionPart(0); }
  int VersionMinor() const { return VersionPart(1); }
  int VersionBuild() const { return VersionPart(2); }
  QString VersionCSDString() const { return FRelease; }
  bool IsWindows64() const;  // whether it is a 64-bit system

  bool IsRunningInVirtualPC() const;
  bool IsRunningInWMWare() const;

 private:
  int VersionPart(int index) const;
  QString Maker() const;

  QString FSystemRoot;
  QHash<QString, QString> FFields;
  QString FRelease;
};

}  // namespace orv
