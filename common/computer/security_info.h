// What the user may do on this computer.
#pragma once

#include <QStringList>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSecurityInfo {
 public:
  // Whether he can take administrator rights, and whether the program runs with them.
  bool IsUserAdmin() const;
  bool IsElevated() const;
  // Whether an administrator's programs run without his rights until he grants them.
  bool IsUACEnabled() const { return IsUserAdmin() && !IsElevated(); }
  bool IsRemoteDesktopUser() const;

  // What the program may do beyond an ordinary one: "CAP_NET_ADMIN" and so on.
  QStringList UserPrivileges() const;

  // False, with the list as it was, when there is no such group.
  bool LocalGroupMembers(const QString& groupName, QStringList& members) const;
};

}  // namespace orv
