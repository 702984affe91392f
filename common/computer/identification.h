// The names of the computer and its user, and their network addresses.
#pragma once

#include <QString>
#include <QStringList>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelIdentification {
 public:
  explicit TzelIdentification(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  QString LocalComputerName() const;
  QString LocalUserName() const;
  QString RegisteredOwner() const;  // the user's full name
  QString LocalWorkgroup() const;   // workgroup of the file sharing service
  QString DomainName() const;
  QString Summary() const;  // the descriptive host name, such as "Anna's laptop"

  QString IPAddress() const;  // the first of GetIpAddresses
  // The IPv4 addresses of all network adapters that are up, but for the loopback. Laser markers are
  // reached by IPv4.
  QStringList GetIpAddresses() const;
  // The MAC addresses of all network adapters that are up, but for the loopback.
  QStringList GetMacAddresses() const;
  // Resolves a host name, which may block for seconds. Empty when the name is unknown.
  QString GetHostIPAddress(const QString& hostName) const;

  // Name, serial number and file system of the drive that holds `path`.
  QString GetVolumeName(const QString& path) const;
  QString GetVolumeSerialNumber(const QString& path) const;
  QString GetVolumeFileSystem(const QString& path) const;

 private:
  QString FSystemRoot;
};

}  // namespace orv
