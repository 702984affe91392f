// The device as it would be saved. Comparing two states tells whether a dialog has changed the
// device; its events do not, because some setters fire none.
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
