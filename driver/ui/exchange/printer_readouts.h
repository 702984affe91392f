// Reads two kinds of data from printers: a sensor report and the values of registers.
#pragma once

#include "driver/ui/exchange/exchange_client.h"

namespace thermui {

// Reads the sensor report and stores its values in the settings. Returns false, with nothing
// changed, when the printer sends no report.
bool ReadSensorStatus(PageData& data);

// Extracts the value from a reply of the form "~", seven digits of length, ESC "ZOK", value.
std::optional<std::string> ParseRegisterAnswer(std::string_view answer);

// Reads a register, with up to six attempts. `name` is the register's command without its ESC.
std::optional<std::string> QueryPassThroughValue(const ExchangeDocument& document,
                                                 std::string_view name);

// Reads a register and shows its value in a control; in a list, selects the item with that index.
// Disables the control when the printer does not reply.
void ShowPassThroughValue(Window& window, const ExchangeDocument& document, std::string_view name,
                          int control);

}  // namespace thermui
