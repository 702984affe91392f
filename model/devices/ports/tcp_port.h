// The port of a printer on the network.
#pragma once

#include "model/devices/ports/device_port.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TTCPPortSettings {
  // The login and the password that printers have when they leave the factory. They are no secret.
  static constexpr char kFactoryWebWord[] = "pelto";
  static constexpr char kPasswordElement[] = "WebPassword";
  static constexpr int kUsualPingTimeout = 100;

  QString IPAddr;
  int IPPort = 9100;
  QString HostName;
  QString Proto = QStringLiteral("TCP");
  QString WebLogin = QString::fromLatin1(kFactoryWebWord);
  QString WebPassword = QString::fromLatin1(kFactoryWebWord);
  int PingTimeout = kUsualPingTimeout;

  static void Fields(auto& self, auto field) {
    field("IPAddr", self.IPAddr);
    field("IPPort", self.IPPort);
    field("HostName", self.HostName);
    field("Prot", self.Proto);
    field("WebLogin", self.WebLogin);
    field(kPasswordElement, self.WebPassword);
    field.Optional("PtmeOut", self.PingTimeout, kUsualPingTimeout);
  }
};

class ZELOBJECTSDB_EXPORT TzelTCPDevicePort : public TPortWith<TTCPPortSettings> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelTCPDevicePort(TCatalogueDevice* device = nullptr);
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  const QString& IPAddr() const { return FSettings.IPAddr; }
  void SetIPAddr(const QString& value) { StoreIfOther(FSettings.IPAddr, value); }
  int IPPort() const { return FSettings.IPPort; }
  void SetIPPort(int value) { StoreIfOther(FSettings.IPPort, value); }
  // Setting another host name clears the IP address.
  const QString& HostName() const { return FSettings.HostName; }
  void SetHostName(const QString& value);
  const QString& Proto() const { return FSettings.Proto; }
  void SetProto(const QString& value) { StoreIfOther(FSettings.Proto, value); }
  const QString& WebInterfaceLogin() const { return FSettings.WebLogin; }
  void SetWebInterfaceLogin(const QString& value) { StoreIfOther(FSettings.WebLogin, value); }
  const QString& WebInterfacePassword() const { return FSettings.WebPassword; }
  void SetWebInterfacePassword(const QString& value) { StoreIfOther(FSettings.WebPassword, value); }
  // The time to wait for a ping's answer in milliseconds, at least 10.
  int PingTimeout() const { return FSettings.PingTimeout; }
  void SetPingTimeout(int value);

  // Removes the user's password from the stored element of a port. The elements of other kinds of
  // ports do not change.
  static void RemovePassword(pugi::xml_node node);

 protected:
  std::optional<QString> Address() const override { return IPAddr(); }
};

}  // namespace orv
