#include "model/devices/ports/file_ports.h"

namespace orv {

const TzelDevicePortClass TzelUSBDevicePort::kClass =
    TzelDevicePortClass::Of<TzelUSBDevicePort>("TzelUSBDevicePort");
const TzelDevicePortClass TzelSerialDevicePort::kClass =
    TzelDevicePortClass::Of<TzelSerialDevicePort>("TzelSerialDevicePort");
const TzelDevicePortClass TzelParallelDevicePort::kClass =
    TzelDevicePortClass::Of<TzelParallelDevicePort>("TzelParallelDevicePort");
const TzelDevicePortClass TzelUNCDevicePort::kClass =
    TzelDevicePortClass::Of<TzelUNCDevicePort>("TzelUNCDevicePort");
const TzelDevicePortClass TzelWinDevicePort::kClass =
    TzelDevicePortClass::Of<TzelWinDevicePort>("TzelWinDevicePort");
const TzelDevicePortClass TzelFilePort::kClass =
    TzelDevicePortClass::Of<TzelFilePort>("TzelFilePort");

void TzelSerialDevicePort::SetSerialPort(const QString& value) {
  if (value != SerialPort()) SetDeviceFileName(value);
}

void TzelSerialDevicePort::LoadFromXML(pugi::xml_node node) {
  // This value applies when the element is missing.
  FSettings.BaudRate = TzelSerialBaudRate::zelsbr57600;
  FSettings.FlowControl = TzelSerialFlowControl::zelsfcNone;
  TWithSettings::LoadFromXML(node);
}

}  // namespace orv
