#include "driver/render/elements/custom_commands.h"

#include <filesystem>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/render/context/job_output.h"
#include "driver/render/templates/expand.h"
#include "platform/files.h"
#include "platform/mapped_file.h"

namespace thermdrv {
namespace {

// Our own printers read a command a line. A text that was typed into one line has no end of it, and
// would take the driver's next command along.
std::string WithLineEnd(const DriverPdev& pdev, std::string text) {
  constexpr int32_t kReadsLines = 850;
  const bool isOpen = !text.empty() && text.back() != '\r' && text.back() != '\n';
  if (isOpen && pdev.PrinterType() == kReadsLines) text += "\r\n";
  return text;
}

}  // namespace

void SendCustomCommand(DriverPdev& pdev, CustomCommand command) {
  enum Kind { kFileName = 1, kTemplate = 2, kPlainText = 3 };
  constexpr int kPerGroup = 4;
  const int index = static_cast<int>(command);
  const CustomCommands& group = pdev.DevMode.Private.Commands[index / kPerGroup];
  const int kind = group.Kinds[index % kPerGroup];
  std::string text(base::TextOf(group.Texts[index % kPerGroup]));
  if (kind == kFileName) SendFileToPrinter(pdev, text);
  if (kind == kTemplate &&
      !ExpandTemplate(pdev, kNoSlot, std::string(text), text, kCustomCommandLimit))
    return;
  if (kind == kTemplate || kind == kPlainText) WriteEscapeBytes(pdev, WithLineEnd(pdev, text));
}

void SendUserTemplate(DriverPdev& pdev, std::string_view text) {
  std::string bytes;
  if (ExpandTemplate(pdev, kNoSlot, text, bytes, kCustomCommandLimit))
    WriteEscapeBytes(pdev, bytes);
}

bool SendFileToPrinter(DriverPdev& pdev, std::string_view fileName) {
  const std::filesystem::path path = platform::NativePath(base::DecodeBytes(fileName));
  // The name may come with a label file. A pipe would block, and a device may never end.
  std::error_code error;
  if (!std::filesystem::is_regular_file(path, error)) return false;
  const auto file = platform::MappedFile::Open(path);
  if (file) WriteEscapeBytes(pdev, file->Bytes());
  return file.has_value();
}

}  // namespace thermdrv
