#include "model/devices/ports/device_port.h"

#include <libintl.h>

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
  if (!address) return {};
  // An empty text is the key of the translations' own header.
  const QString name =
      FPortName.isEmpty() ? FPortName : QString::fromUtf8(gettext(qUtf8Printable(FPortName)));
  return name + u':' + *address;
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
