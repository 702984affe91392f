// Commands of the user's own, which go to the printer as they are.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// The DEVMODE's eight commands, named for their places in the job.
enum class CustomCommand {
  BeforeStartDoc,
  AfterEndDoc,
  BeforeStartPage,
  AfterEndPage,
  AfterStartDoc,
  BeforeEndDoc,
  AfterStartPage,
  BeforeEndPage,
};

void SendCustomCommand(DriverPdev& pdev, CustomCommand command);

// Expands a short template that belongs to no slot. Empty when it is faulty.
std::string ExpandUserTemplate(DriverPdev& pdev, std::string_view text);

// Our own printers read a command a line. What was typed into one line has no end of it, and would
// take the driver's next command along, so it gets one.
void SendTypedCommands(DriverPdev& pdev, std::string commands);

// The name is in the ANSI code page. False when it is no plain file or cannot be read.
bool SendFileToPrinter(DriverPdev& pdev, std::string_view fileName);

}  // namespace thermdrv
