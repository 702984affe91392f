// What the user may do on this computer.
#pragma once

#include <QStringList>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSecurityInfo {
 public:
  // Whether the user can get administrator rights.
  bool IsUserAdmin() const;
  // Whether the program runs with administrator rights.
  bool IsElevated() const;
  // Whether the user is an administrator whose programs run without administrator rights until he
  // grants them.
  bool IsUACEnabled() const { return IsUserAdmin() && !IsElevated(); }
  bool IsRemoteDesktopUser() const;

  // The capabilities in effect for this process, such as "CAP_NET_ADMIN".
  QStringList UserPrivileges() const;

  // Returns false and leaves `members` unchanged when there is no such group.
  bool LocalGroupMembers(const QString& groupName, QStringList& members) const;
};

}  // namespace orv
