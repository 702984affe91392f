#include "common/computer/identification.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>
#include <netpacket/packet.h>
#include <pwd.h>
#include <unistd.h>

#include <QDir>
#include <QStorageInfo>
#include <QSysInfo>
#include <array>
#include <memory>

#include "common/computer/system_text.h"
#include "common/files/ini_file.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

QString AddressText(const sockaddr* address) {
  std::array<char, INET6_ADDRSTRLEN> text{};
  const void* const bytes =
      address->sa_family == AF_INET
          ? static_cast<const void*>(&reinterpret_cast<const sockaddr_in*>(address)->sin_addr)
          : &reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr;
  inet_ntop(address->sa_family, bytes, text.data(), text.size());
  return QString::fromLatin1(text.data());
}

QString MacText(const sockaddr* address) {
  const auto* const link = reinterpret_cast<const sockaddr_ll*>(address);
  const QByteArray bytes(reinterpret_cast<const char*>(link->sll_addr), link->sll_halen);
  return QString::fromLatin1(bytes.toHex(':').toUpper());
}

// Calls `visit` with each address of each active network adapter.
template <typename F>
void ForEachAddress(F visit) {
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(first, freeifaddrs);
  for (const ifaddrs* each = first; each; each = each->ifa_next) {
    const bool isUp = (each->ifa_flags & (IFF_UP | IFF_LOOPBACK)) == IFF_UP;
    if (isUp && each->ifa_addr) visit(each->ifa_addr);
  }
}

const passwd* Account() {
  return getpwuid(getuid());
}

}  // namespace

QString TzelIdentification::LocalComputerName() const {
  return QSysInfo::machineHostName();
}

QString TzelIdentification::LocalUserName() const {
  const passwd* const account = Account();
  return account ? QString::fromUtf8(account->pw_name) : QString();
}

QString TzelIdentification::RegisteredOwner() const {
  // The field starts with the user's name. Room and telephone numbers may follow.
  const passwd* const account = Account();
  return account ? QString::fromUtf8(account->pw_gecos).section(',', 0, 0) : QString();
}

QString TzelIdentification::LocalWorkgroup() const {
  return TzelIniFile(FSystemRoot + u"/etc/samba/smb.conf"_s)
      .ReadString(u"global"_s, u"workgroup"_s);
}

QString TzelIdentification::DomainName() const {
  const QString domain = FirstLineOf(FSystemRoot + u"/proc/sys/kernel/domainname"_s);
  return domain == u"(none)"_s ? QString() : domain;
}

QString TzelIdentification::Summary() const {
  return FieldsOf(FSystemRoot + u"/etc/machine-info"_s, '=').value(u"PRETTY_HOSTNAME"_s);
}

QString TzelIdentification::IPAddress() const {
  return GetIpAddresses().value(0);
}

QStringList TzelIdentification::GetIpAddresses() const {
  QStringList addresses;
  ForEachAddress([&](const sockaddr* address) {
    if (address->sa_family == AF_INET) addresses += AddressText(address);
  });
  return addresses;
}

QStringList TzelIdentification::GetMacAddresses() const {
  QStringList addresses;
  ForEachAddress([&](const sockaddr* address) {
    if (address->sa_family == AF_PACKET) addresses += MacText(address);
  });
  addresses.removeAll(QString());
  return addresses;
}

QString TzelIdentification::GetHostIPAddress(const QString& hostName) const {
  addrinfo* first = nullptr;
  if (getaddrinfo(hostName.toUtf8().constData(), nullptr, nullptr, &first) != 0) return {};
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> owner(first, freeaddrinfo);
  return AddressText(first->ai_addr);
}

QString TzelIdentification::GetVolumeName(const QString& path) const {
  return QStorageInfo(path).name();
}

QString TzelIdentification::GetVolumeSerialNumber(const QString& path) const {
  const QString device =
      QFileInfo(QString::fromUtf8(QStorageInfo(path).device())).canonicalFilePath();
  for (const QFileInfo& link : QDir(u"/dev/disk/by-uuid"_s).entryInfoList(QDir::System)) {
    if (!device.isEmpty() && link.canonicalFilePath() == device) return link.fileName();
  }
  return {};
}

QString TzelIdentification::GetVolumeFileSystem(const QString& path) const {
  return QString::fromUtf8(QStorageInfo(path).fileSystemType());
}

}  // namespace orv
