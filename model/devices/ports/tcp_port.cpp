#include "model/devices/ports/tcp_port.h"
#include "common/text/translate.h"

namespace orv {

const TzelDevicePortClass TzelTCPDevicePort::kClass =
    TzelDevicePortClass::Of<TzelTCPDevicePort>("TzelTCPDevicePort");

TzelTCPDevicePort::TzelTCPDevicePort(TCatalogueDevice* device)
    : TWithSettings(device, TzelDevicePortType::zeldptTCP, N_("TCP_Port")) {}

void TzelTCPDevicePort::SetHostName(const QString& value) {
  if (value == FSettings.HostName) return;
  Change([&] {
    FSettings.HostName = value;
    FSettings.IPAddr.clear();
  });
}

void TzelTCPDevicePort::SetPingTimeout(int value) {
  constexpr int kShortestTimeout = 10;
  StoreIfOther(FSettings.PingTimeout, std::max(value, kShortestTimeout));
}

void TzelTCPDevicePort::RemovePassword(pugi::xml_node node) {
  const pugi::xml_node password = node.child(TTCPPortSettings::kPasswordElement);
  if (std::string_view(password.text().get()) != TTCPPortSettings::kFactoryWebWord)
    node.remove_child(password);
}

}  // namespace orv
