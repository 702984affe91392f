#include "model/devices/ports/port_registry.h"

#include "model/devices/ports/file_ports.h"
#include "model/devices/ports/laser_ports.h"
#include "model/devices/ports/tcp_port.h"

namespace orv {

namespace {

// The port classes in the order of the port types.
constexpr const TzelDevicePortClass* kOwnClasses[] = {
    &TzelTCPDevicePort::kClass,      &TzelUSBDevicePort::kClass, &TzelSerialDevicePort::kClass,
    &TzelParallelDevicePort::kClass, &TzelUNCDevicePort::kClass, &TzelWinDevicePort::kClass,
    &TzelFilePort::kClass,           &TzelFLTCPPort::kClass,     &TzelDPLPort::kClass};

}  // namespace

const TzelDevicePortClass* PortClassOf(TzelDevicePortType type) {
  const auto index = static_cast<size_t>(type);
  return index < std::size(kOwnClasses) ? kOwnClasses[index] : nullptr;
}

const TzelDevicePortClass* StoredPortClass(const QString& className) {
  if (const auto* const registered = TzelRegisterPortTypes::FindPortTypClass(className))
    return registered;
  const auto own = std::ranges::find_if(kOwnClasses, [&](const TzelDevicePortClass* known) {
    return className.compare(QLatin1StringView(known->Name), Qt::CaseInsensitive) == 0;
  });
  return own == std::end(kOwnClasses) ? nullptr : *own;
}

namespace TzelRegisterPortTypes {
namespace {

constinit TClassRegistry<TzelDevicePortInformation> Registry;

}  // namespace

bool RegisterPortType(const TzelDevicePortClass& portClass) {
  return Registry.Add(portClass.Name, {&portClass, portClass.Create(nullptr)->PortType()});
}

bool RegisterPortType(TzelDevicePortType type) {
  const TzelDevicePortClass* const portClass = PortClassOf(type);
  return portClass && RegisterPortType(*portClass);
}

void RegisterPortType(TzelDevicePortTypes types) {
  for (const TzelDevicePortType type : types) RegisterPortType(type);
}

void UnRegisterPortType(const TzelDevicePortClass& portClass) {
  Registry.Remove(portClass.Name);
}

void Clear() {
  Registry.Clear();
}

const TzelDevicePortClass* FindPortTypClass(const QString& className) {
  const TzelDevicePortInformation* const entry = Registry.Find(className);
  return entry ? entry->PortTypeClass : nullptr;
}

const TzelDevicePortInformation* GetPortInformations(const QString& className) {
  return Registry.Find(className);
}

QString GetPortName(TzelDevicePortType type) {
  const auto* const entry = Registry.FindBy(&TzelDevicePortInformation::DevicePortType, type);
  return entry ? QString::fromLatin1(entry->PortTypeClass->Name) : QString();
}

bool IsPortTypeRegistered(TzelDevicePortType type) {
  return !GetPortName(type).isEmpty();
}

}  // namespace TzelRegisterPortTypes
}  // namespace orv
