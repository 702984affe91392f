// Commands of the user's own, which go to the printer as they are.
#pragma once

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

// Expands a short template that belongs to no slot, and writes it.
void SendUserTemplate(DriverPdev& pdev, std::string_view text);

// The name is in the ANSI code page. False when it is no plain file or cannot be read.
bool SendFileToPrinter(DriverPdev& pdev, std::string_view fileName);

}  // namespace thermdrv
