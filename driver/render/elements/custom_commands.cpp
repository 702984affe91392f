#include "driver/render/elements/custom_commands.h"

#include <filesystem>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/render/context/job_output.h"
#include "driver/render/templates/expand.h"
#include "platform/files.h"
#include "platform/mapped_file.h"

namespace thermdrv {

void SendCustomCommand(DriverPdev& pdev, CustomCommand command) {
  enum Kind { kFileName = 1, kTemplate = 2, kPlainText = 3 };
  constexpr int kPerGroup = 4;
  const int index = static_cast<int>(command);
  const CustomCommands& group = pdev.DevMode.Private.Commands[index / kPerGroup];
  const int kind = group.Kinds[index % kPerGroup];
  const std::string_view text = base::TextOf(group.Texts[index % kPerGroup]);
  if (kind == kFileName) SendFileToPrinter(pdev, text);
  if (kind == kTemplate) SendTypedCommands(pdev, ExpandUserTemplate(pdev, text));
  if (kind == kPlainText) SendTypedCommands(pdev, std::string(text));
}

std::string ExpandUserTemplate(DriverPdev& pdev, std::string_view text) {
  std::string commands;
  return ExpandTemplate(pdev, kNoSlot, text, commands, kCustomCommandLimit) ? commands : "";
}

void SendTypedCommands(DriverPdev& pdev, std::string commands) {
  constexpr int32_t kReadsLines = 850;
  const bool isOpen = !commands.empty() && commands.back() != '\r' && commands.back() != '\n';
  if (isOpen && pdev.PrinterType() == kReadsLines) commands += "\r\n";
  WriteEscapeBytes(pdev, commands);
}

bool SendFileToPrinter(DriverPdev& pdev, std::string_view fileName) {
  const std::filesystem::path path = platform::NativePath(base::DecodeBytes(fileName));
  // The name may come from a label file, so only regular files are read. A pipe would block, and a
  // device might never end.
  std::error_code error;
  if (!std::filesystem::is_regular_file(path, error)) return false;
  const auto file = platform::MappedFile::Open(path);
  if (file) WriteEscapeBytes(pdev, file->Bytes());
  return file.has_value();
}

}  // namespace thermdrv
