#include "driver/ui/outside_programs/outside_program.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "base/text.h"
#include "platform/files.h"
#include "platform/registry.h"

namespace thermui {
namespace {

namespace fs = std::filesystem;

// Each installed version has its own key. The newest version is used.
std::optional<fs::path> GetPrinterUtilityPath() {
  const std::u16string maker = std::u16string(platform::kCurrentUser) + u"Software\\ORV";
  std::u16string newest;
  for (const std::u16string& product : platform::RegistrySubkeys(maker))
    if (product.starts_with(u"Printer Utilities")) newest = std::max(newest, product);
  if (newest.empty()) return std::nullopt;
  const auto value = platform::ReadRegistry(maker + u'\\' + newest + u"\\Path", u"MAINPATH");
  if (!value || !value->AsText()) return std::nullopt;
  return platform::NativePath(*value->AsText());
}

}  // namespace

std::optional<std::shared_future<void>> StartProgram(const fs::path& folder, std::string_view file,
                                                     std::vector<std::string> arguments) {
  const fs::path named = platform::NativePath(base::ToUtf16(file));
  // The name is converted once more, so that the file is found regardless of letter case.
  arguments.insert(arguments.begin(),
                   platform::NativePath(base::ToUtf16((folder / named).native())).native());
  std::vector<char*> pointers;
  for (std::string& argument : arguments) pointers.push_back(argument.data());
  pointers.push_back(nullptr);

  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  if (!folder.empty()) posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
  // Otherwise, the program would keep our sockets and file locks open after we have closed them.
  posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
  pid_t process = 0;
  const int error = posix_spawn(&process, pointers[0], &actions, nullptr, pointers.data(), environ);
  posix_spawn_file_actions_destroy(&actions);
  if (error != 0) return std::nullopt;

  std::packaged_task<void()> wait([process] {
    while (waitpid(process, nullptr, 0) < 0 && errno == EINTR) continue;
  });
  std::shared_future<void> ended = wait.get_future();
  std::thread(std::move(wait)).detach();
  return ended;
}

void StartPrinterUtility(const fs::path& driverFolder) {
  if (!GetPrinterUtilityPath())
    if (const auto setUp = StartProgram(driverFolder, "UTILSETUP.EXE")) setUp->wait();
  if (const auto folder = GetPrinterUtilityPath()) StartProgram(*folder, "UTILITY.EXE");
}

}  // namespace thermui
