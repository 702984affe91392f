// The user's own commands for the start and end of document and page, as the DEVMODE holds them.
#pragma once

#include <string>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// A command font's texts have 2 and 3 the other way round.
enum class CommandKind : uint16_t { Empty, File, ParsedText, Text };

inline constexpr size_t kLongestCommand = 79;

// In the order of the page, which is not that of the DEVMODE: start and end of each position.
inline constexpr const char* kCustomCommandNames[] = {
    "StartDocument", "EndDocument", "StartDatDocument", "EndDatDocument",
    "StartPage",     "EndPage",     "StartDatPage",     "EndDatPage"};
inline constexpr int kCustomCommandCount = std::size(kCustomCommandNames);

struct CustomCommand {
  CommandKind Kind = CommandKind::Empty;
  std::string Text;  // of a file: its path
};

CustomCommand GetCustomCommand(const DriverDevMode& devMode, int number);
// A command without a text becomes an empty one.
void SetCustomCommand(DriverDevMode& devMode, int number, const CustomCommand& command);

}  // namespace thermui
