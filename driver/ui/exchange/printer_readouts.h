// Two kinds of answer that printers give: a sensor report, and the values of registers.
#pragma once

#include "driver/ui/exchange/exchange_client.h"

namespace thermui {

// Asks for the report and stores its values. False, and nothing changed, without a report.
bool ReadSensorStatus(PageData& data);

// The value in an answer of the form "~", seven digits of length, ESC "ZOK", value.
std::optional<std::string> ParseRegisterAnswer(std::string_view answer);

// Asks up to six times. `name` is the register's command without its ESC.
std::optional<std::string> QueryPassThroughValue(const ExchangeDocument& document,
                                                 std::string_view name);

// A list selects the item of that number. Without an answer the control is disabled.
void ShowPassThroughValue(Window& window, const ExchangeDocument& document, std::string_view name,
                          int control);

}  // namespace thermui
