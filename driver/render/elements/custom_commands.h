// Sends printer commands that the user has written.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// The DEVMODE's eight custom commands, named after their places in the job.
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

// Expands a short template that the user has written; empty when it has an error.
std::string ExpandUserTemplate(DriverPdev& pdev, std::string_view text);

// Sends commands that were typed into an edit field. Adds a missing line end for printers that read
// one command a line, or the driver's next command would be on the same line.
void SendTypedCommands(DriverPdev& pdev, std::string commands);

// Sends a file's content. `fileName` is in the ANSI code page. False when it names no regular file
// or cannot be read.
bool SendFileToPrinter(DriverPdev& pdev, std::string_view fileName);

}  // namespace thermdrv
