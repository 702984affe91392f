#include "testing/monkey/sandbox.h"

#include <unistd.h>

#include <filesystem>
#include <iostream>

namespace orv::testing {
namespace {

namespace fs = std::filesystem;

constexpr char kInsideVariable[] = "ORV_IN_SANDBOX";

std::string NewResultsFolder() {
  std::string folder = fs::temp_directory_path() / "orvmonkey-XXXXXX";
  if (!mkdtemp(folder.data())) throw std::system_error(errno, std::generic_category(), folder);
  return folder;
}

}  // namespace

void EnterSandbox(const std::vector<std::string>& arguments) {
  if (getenv(kInsideVariable)) return;
  const fs::path program = fs::read_symlink("/proc/self/exe");
  const std::string results = NewResultsFolder();
  std::cout << "The results go to " << results << std::endl;

  std::vector<std::string> words = {"bwrap", "--unshare-all", "--die-with-parent", "--new-session"};
  const auto add = [&](const std::vector<std::string>& more) {
    words.insert(words.end(), more.begin(), more.end());
  };
  add({"--uid", "65534", "--gid", "65534", "--proc", "/proc", "--dev", "/dev", "--tmpfs", "/tmp"});
  for (const std::string folder :
       {"/usr", "/bin", "/lib", "/lib64", "/etc", "/var/cache/fontconfig"})
    add({"--ro-bind-try", folder, folder});
  const std::string build = program.parent_path().parent_path();
  add({"--ro-bind", build, build, "--bind", results, results, "--chdir", results});
  // Set QT_QPA_PLATFORM=xcb to watch the monkey, on a display that is not used otherwise.
  if (getenv("QT_QPA_PLATFORM")) add({"--ro-bind-try", "/tmp/.X11-unix", "/tmp/.X11-unix"});
  // With an empty path, the program cannot start a browser, a mail program or a converter.
  add({"--setenv", "PATH", "/nowhere", "--setenv", kInsideVariable, "1", "--unsetenv", "TMPDIR"});
  add({"--setenv", "ASAN_OPTIONS", "detect_leaks=0:handle_abort=1"});
  add({"--setenv", "UBSAN_OPTIONS", "print_stacktrace=1", program});
  add(arguments);

  std::vector<char*> pointers;
  for (std::string& word : words) pointers.push_back(word.data());
  pointers.push_back(nullptr);
  execvp(pointers[0], pointers.data());
  throw std::system_error(errno, std::generic_category(), "bwrap");
}

}  // namespace orv::testing
