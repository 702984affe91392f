// Who the computer and its user are, and where they are found in the network.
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
  QString LocalWorkgroup() const;   // of the file sharing service
  QString DomainName() const;
  QString Summary() const;  // how the computer introduces itself to people

  QString IPAddress() const;  // the first one
  // Of all network adapters that are up, without the computer's own loop. The addresses are those
  // of version 4, which laser markers are reached by: usually one for each adapter.
  QStringList GetIpAddresses() const;
  QStringList GetMacAddresses() const;
  // Empty when the name is not known. Asks the network, which may take its time.
  QString GetHostIPAddress(const QString& hostName) const;

  // Of the drive that holds the path.
  QString GetVolumeName(const QString& path) const;
  QString GetVolumeSerialNumber(const QString& path) const;
  QString GetVolumeFileSystem(const QString& path) const;

 private:
  QString FSystemRoot;
};

}  // namespace orv
