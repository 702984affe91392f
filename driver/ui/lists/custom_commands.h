// Reads and writes the user's custom commands for the start and end of document and page in the
// DEVMODE.
#pragma once

#include <string>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// Beware: AffixType, the similar enumeration for command fonts, has the values 2 and 3 swapped.
enum class CommandKind : uint16_t { Empty, File, ParsedText, Text };

inline constexpr size_t kLongestCommand = 79;

// In the order of the page "Custom Commands" (start and end of each position), which is not the
// order of the DEVMODE.
inline constexpr const char* kCustomCommandNames[] = {
    "StartDocument", "EndDocument", "StartDatDocument", "EndDatDocument",
    "StartPage",     "EndPage",     "StartDatPage",     "EndDatPage"};
inline constexpr int kCustomCommandCount = std::size(kCustomCommandNames);

struct CustomCommand {
  CommandKind Kind = CommandKind::Empty;
  std::string Text;  // for File, the file's path
};

CustomCommand GetCustomCommand(const DriverDevMode& devMode, int number);
// Stores a command. A command without a text is stored as Empty.
void SetCustomCommand(DriverDevMode& devMode, int number, const CustomCommand& command);

}  // namespace thermui
