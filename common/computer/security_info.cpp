#include "common/computer/security_info.h"

#include <grp.h>
#include <pwd.h>
#include <unistd.h>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

// The names of the capabilities, in the order of their bits.
constexpr char kCapabilities[] =
    "CHOWN DAC_OVERRIDE DAC_READ_SEARCH FOWNER FSETID KILL SETGID SETUID SETPCAP "
    "LINUX_IMMUTABLE NET_BIND_SERVICE NET_BROADCAST NET_ADMIN NET_RAW IPC_LOCK IPC_OWNER "
    "SYS_MODULE SYS_RAWIO SYS_CHROOT SYS_PTRACE SYS_PACCT SYS_ADMIN SYS_BOOT SYS_NICE "
    "SYS_RESOURCE SYS_TIME SYS_TTY_CONFIG MKNOD LEASE AUDIT_WRITE AUDIT_CONTROL SETFCAP "
    "MAC_OVERRIDE MAC_ADMIN SYSLOG WAKE_ALARM BLOCK_SUSPEND AUDIT_READ PERFMON BPF "
    "CHECKPOINT_RESTORE";

}  // namespace

bool TzelSecurityInfo::IsElevated() const {
  return geteuid() == 0;
}

bool TzelSecurityInfo::IsUserAdmin() const {
  if (IsElevated()) return true;
  const passwd* const account = getpwuid(getuid());
  if (!account) return false;
  const QString name = QString::fromUtf8(account->pw_name);
  for (const char* const group : {"sudo", "wheel", "admin"}) {
    QStringList members;
    if (LocalGroupMembers(group, members) && members.contains(name)) return true;
  }
  return false;
}

bool TzelSecurityInfo::IsRemoteDesktopUser() const {
  return qEnvironmentVariableIsSet("SSH_CONNECTION") || qEnvironmentVariableIsSet("XRDP_SESSION");
}

QStringList TzelSecurityInfo::UserPrivileges() const {
  const QString bits = FieldsOf(u"/proc/self/status"_s, ':').value(u"CapEff"_s);
  const quint64 effective = bits.toULongLong(nullptr, 16);
  const QStringList known = QString::fromLatin1(kCapabilities).split(' ');
  QStringList names;
  for (qsizetype i = 0; i < known.size(); ++i) {
    if (effective >> i & 1) names += u"CAP_"_s + known[i];
  }
  return names;
}

bool TzelSecurityInfo::LocalGroupMembers(const QString& groupName, QStringList& members) const {
  const group* const found = getgrnam(groupName.toUtf8().constData());
  if (!found) return false;
  const gid_t number = found->gr_gid;
  members.clear();
  for (char** member = found->gr_mem; *member; ++member) members += QString::fromUtf8(*member);
  // A group's list lacks the users for whom it is the primary group, so all accounts are searched.
  setpwent();
  while (const passwd* const account = getpwent()) {
    const QString name = QString::fromUtf8(account->pw_name);
    if (account->pw_gid == number && !members.contains(name)) members += name;
  }
  endpwent();
  return true;
}

}  // namespace orv
