#include "model/devices/ports/device_port.h"

#include "common/text/translate.h"
#include "drawing/xml/xml_values.h"

namespace orv {

TzelCustomDevicePort::TzelCustomDevicePort(TCatalogueDevice* device, TzelDevicePortType type,
                                           const char* name)
    : TzelBaseOwner(device), FPortType(type), FPortName(QString::fromLatin1(name)) {}

const TPicture* TzelCustomDevicePort::PortPicture() const {
  if (!GetDevice()) return nullptr;
  return FPortPicture.Get(
      [&](TPicture& picture) { GetDevice()->GetDevicePortPicture(FPortType, picture); });
}

QString TzelCustomDevicePort::HintValue() const {
  const std::optional<QString> address = Address();
  return address ? Tr(qUtf8Printable(FPortName)) + u':' + *address : QString();
}

void TzelCustomDevicePort::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  FPortName = xml::ReadText(node, "PortName", FPortName);
}

void TzelCustomDevicePort::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  xml::Write(node, "PortName", FPortName);
}

}  // namespace orv
