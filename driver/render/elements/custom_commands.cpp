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
  const std::string_view text = base::TextOf(group.Texts[index % kPerGroup]);
  switch (group.Kinds[index % kPerGroup]) {
    case kFileName:
      SendFileToPrinter(pdev, text);
      break;
    case kTemplate:
      SendUserTemplate(pdev, text);
      break;
    case kPlainText:
      WriteEscapeBytes(pdev, text);
      break;
  }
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
