#include "driver/ui/settings_files/command_sections.h"

#include "base/ascii.h"
#include "base/text.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/ui/lists/custom_commands.h"
#include "driver/ui/settings_files/settings_format.h"
#include "platform/files.h"

namespace thermui {
namespace {

std::string KeyOf(int number, const char* suffix) {
  return std::string(kCustomCommandNames[number]) + suffix;
}

std::filesystem::path HostPath(const std::string& stored) {
  return platform::NativePath(base::DecodeBytes(stored));
}

// Returns true for a path with a drive letter, which is always below the root folder.
bool IsDrivePath(const std::string& path) {
  return path.size() > 2 && path[1] == ':' && base::IsLetter(path[0]);
}

// Returns the name of a command file that does not exist yet or already has this content, so that
// the commands of other printers are not overwritten.
std::string OwnCommandFile(int number, const std::string& bytes, const PendingFiles& pending) {
  for (int count = 1;; ++count) {
    std::string path = Numbered("C:\\Driver\\Commands\\" + KeyOf(number, ""), count) + ".PRN";
    const std::filesystem::path file = HostPath(path);
    if (pending.contains(file)) continue;
    if (!std::filesystem::exists(file) || ReadDriverFile(file.native()) == bytes) return path;
  }
}

std::string PlaceCommandFile(int number, const std::string& path, const std::string& bytes,
                             PendingFiles& pending) {
  if (IsDrivePath(path)) {
    if (!bytes.empty()) pending[HostPath(path)] = bytes;
    return path;
  }
  if (ReadDriverFile(HostPath(path).native()) == bytes) return path;
  std::string own = OwnCommandFile(number, bytes, pending);
  pending[HostPath(own)] = bytes;
  return own;
}

}  // namespace

void ExportCustomEscapeSection(const DriverDevMode& devMode, IniDocument& file) {
  for (const int number : {0, 4, 2, 6, 5, 1, 7, 3}) {
    const CustomCommand command = GetCustomCommand(devMode, number);
    if (command.Kind == CommandKind::Empty) continue;
    std::optional<std::string> bytes = command.Text;
    if (command.Kind == CommandKind::File) {
      file.Set(kCustomEscape, KeyOf(number, "File"), command.Text);
      const std::string path = HostPath(command.Text);
      bytes = DriverFileExists(path) ? ReadDriverFile(path) : "";
    }
    const std::string encoded = EscapeBytes(bytes.value_or(""));
    if (!bytes || encoded.size() > kLongestEncodedValue)
      throw ESettingsValue(KeyOf(number, "Data"));
    file.Set(kCustomEscape, KeyOf(number, "Data"), encoded);
  }
}

void ImportCustomEscapeSection(const std::string& file, DriverDevMode& devMode,
                               PendingFiles& commandFiles) {
  for (int number = 0; number < kCustomCommandCount; ++number) {
    const auto read = [&](const char* suffix, size_t longest) {
      std::string value = ReadIniString(kCustomEscape, KeyOf(number, suffix), file, SIZE_MAX);
      if (value.size() > longest || value.find('\0') != value.npos)
        throw ESettingsValue(KeyOf(number, suffix));
      return value;
    };
    const std::string path = read("File", kLongestCommand);
    const std::string bytes = UnescapeBytes(read("Data", kLongestEncodedValue));
    if (!path.empty())
      SetCustomCommand(devMode, number,
                       {CommandKind::File, PlaceCommandFile(number, path, bytes, commandFiles)});
    else if (bytes.size() <= kLongestCommand && bytes.find('\0') == bytes.npos)
      SetCustomCommand(devMode, number, {CommandKind::ParsedText, bytes});
    else
      throw ESettingsValue(KeyOf(number, "Data"));
  }
}

}  // namespace thermui
