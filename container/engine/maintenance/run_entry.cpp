// Starts programs and loads libraries that are stored in the container.
#include <dlfcn.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "base/scope_guard.h"
#include "container/engine/file_system/container_files.h"
#include "container/engine/file_system/single_file_system.h"
#include "container/streams/file_stream.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

bool IsProgram(const std::string& fileName) {
  char start[4] = {};
  TFileStream(fileName, TFileStream::Mode::Read).Read(start, sizeof start);
  const std::string_view bytes(start, sizeof start);
  return bytes ==
             "\x7f"
             "ELF" ||
         bytes.starts_with("#!");
}

// Starts a program that continues after this one has ended. The shell does not interpret the
// arguments, so they reach the program unchanged.
bool StartDetached(std::vector<std::string> words, const std::string& folder) {
  std::vector<std::string> all = {
      "sh", "-c", "command -v \"$1\" >/dev/null || exit 1; \"$@\" >/dev/null 2>&1 &", "sh"};
  all.insert(all.end(), words.begin(), words.end());
  std::vector<char*> arguments;
  for (std::string& word : all) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  const base::ScopeGuard cleanUp([&] { posix_spawn_file_actions_destroy(&actions); });
  posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
  pid_t shell = 0;
  int status = 0;
  return posix_spawn(&shell, "/bin/sh", &actions, nullptr, arguments.data(), environ) == 0 &&
         waitpid(shell, &status, 0) == shell && WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace

// Exports the entry to a new folder to which no other user can write.
std::string TSingleFileSystem::ExportToTemporaryFolder(const std::string& fileName) {
  if (!FileExists(fileName)) return {};
  std::string folder = GetTemporaryDirectory() + "/orv-XXXXXX";
  if (!mkdtemp(folder.data())) return {};
  try {
    if (ExportFiles(fileName, folder, faAnyFile, false, TSFSOverwriteMode::omAlways) == 1)
      return fs::directory_iterator(folder)->path();
  } catch (const std::exception&) {
    // Treated like an entry that was not exported.
  }
  std::error_code ignored;
  fs::remove_all(folder, ignored);
  return {};
}

bool TSingleFileSystem::RunApplication(const std::string& fileName,
                                       const std::vector<std::string>& parameters,
                                       const std::string& directory) {
  const std::string file = ExportToTemporaryFolder(fileName);
  if (file.empty()) return false;
  std::vector<std::string> words = {file};
  if (IsProgram(file))
    fs::permissions(file, fs::perms::owner_exec, fs::perm_options::add);
  else
    words = {"xdg-open", file};
  words.insert(words.end(), parameters.begin(), parameters.end());
  return StartDetached(words, directory.empty() ? GetTemporaryDirectory() : directory);
}

void* TSingleFileSystem::LoadLibrary(const std::string& fileName) {
  const std::string file = ExportToTemporaryFolder(fileName);
  if (file.empty()) return nullptr;
  void* const library = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
  // The file of a loaded library is no longer needed.
  std::error_code ignored;
  fs::remove_all(fs::path(file).parent_path(), ignored);
  return library;
}

}  // namespace orv
