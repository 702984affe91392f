// The stored form of a device. A dialog compares two of them to find out whether the device has
// changed, because some of the device's setters do not trigger events.
#pragma once

#include "drawing/xml/xml_values.h"
#include "model/devices/printer/direct_printer.h"

namespace orv {

inline QByteArray StoredState(const TzelCustomDevice& device) {
  // The first call of these getters may change the stored value, which is no change by the user.
  device.GetLabelSensor();
  if (const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(&device))
    printer->PrintMode();

  pugi::xml_document document;
  device.SaveToXML(document.append_child("Device"));
  return xml::ToText(document);
}

}  // namespace orv
