#include "driver/ui/lists/custom_commands.h"

#include "base/fixed_text.h"

namespace thermui {
namespace {

// The DEVMODE stores the four plain commands first, then the four for data.
int SetOf(int number) {
  return number / 2 % 2;
}
int PlaceOf(int number) {
  return number / 4 * 2 + number % 2;
}

}  // namespace

CustomCommand GetCustomCommand(const DriverDevMode& devMode, int number) {
  const CustomCommands& set = devMode.Private.Commands[SetOf(number)];
  const std::string_view text = base::TextOf(set.Texts[PlaceOf(number)]);
  if (text.empty()) return {};
  return {static_cast<CommandKind>(set.Kinds[PlaceOf(number)]), std::string(text)};
}

void SetCustomCommand(DriverDevMode& devMode, int number, const CustomCommand& command) {
  CustomCommands& set = devMode.Private.Commands[SetOf(number)];
  set.Kinds[PlaceOf(number)] = command.Text.empty() ? 0 : static_cast<uint16_t>(command.Kind);
  base::SetText(set.Texts[PlaceOf(number)], command.Text);
}

}  // namespace thermui
