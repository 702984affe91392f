// The user's rights on this computer.
#pragma once

#include <QStringList>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelSecurityInfo {
 public:
  // Returns whether the user can get administrator rights.
  bool IsUserAdmin() const;
  // Returns whether the program is running with administrator rights.
  bool IsElevated() const;
  // Returns whether the user is an administrator whose programs only get administrator rights when
  // he confirms that.
  bool IsUACEnabled() const { return IsUserAdmin() && !IsElevated(); }
  bool IsRemoteDesktopUser() const;

  // The capabilities in effect for this process, such as "CAP_NET_ADMIN".
  QStringList UserPrivileges() const;

  // Returns false and leaves `members` unchanged when there is no such group.
  bool LocalGroupMembers(const QString& groupName, QStringList& members) const;
};

}  // namespace orv
