// Tells whether a dialog has changed a device. Its events do not: some setters fire none.
#pragma once

#include "drawing/xml/xml_values.h"
#include "model/devices/printer/direct_printer.h"

namespace orv {

inline QByteArray StoredState(const TzelCustomDevice& device) {
  // These two are settled when they are first read, which is no change of the user's.
  device.GetLabelSensor();
  if (const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(&device))
    printer->PrintMode();

  pugi::xml_document document;
  device.SaveToXML(document.append_child("Device"));
  return xml::ToText(document);
}

}  // namespace orv
