#include "host/launcher/single_instance.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "base/root_folder.h"
#include "base/scope_guard.h"

namespace orv {

using namespace std::chrono_literals;

TSingleInstance::TSingleInstance(const std::vector<std::string>& arguments) {
  if (base::IsRootFolderTaken())
    throw std::system_error(EACCES, std::generic_category(), base::RootFolder());
  const std::filesystem::path folder = base::RootFolder() / "instance";
  create_directories(folder);
  permissions(folder, std::filesystem::perms::owner_all);
  FFolder = open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC);

  const auto deadline = std::chrono::steady_clock::now() + 10s;
  for (; std::chrono::steady_clock::now() < deadline; std::this_thread::sleep_for(20ms)) {
    FLock = base::FileLock::Try(folder / "orvlabel.lock");
    if (FLock || HandOver(arguments)) return;
  }
  close(FFolder);
  throw std::runtime_error("The program is running already, and does not answer.");
}

TSingleInstance::~TSingleInstance() {
  close(FFolder);
}

// Returns the socket's address. Its path leads through the folder's descriptor, because it may have
// at most 107 bytes.
sockaddr_un TSingleInstance::Address() const {
  sockaddr_un address{.sun_family = AF_UNIX};
  snprintf(address.sun_path, sizeof address.sun_path, "/proc/self/fd/%d/orvlabel.socket", FFolder);
  return address;
}

bool TSingleInstance::HandOver(const std::vector<std::string>& arguments) const {
  std::error_code ignored;
  std::string bytes = std::filesystem::current_path(ignored).string() + '\0';
  for (const std::string& argument : arguments) bytes += argument + '\0';

  const int peer = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const base::ScopeGuard done([peer] { close(peer); });
  const sockaddr_un address = Address();
  return connect(peer, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
         send(peer, bytes.data(), bytes.size(), MSG_NOSIGNAL) == std::ssize(bytes);
}

int TSingleInstance::Listen() const {
  const sockaddr_un address = Address();
  unlink(address.sun_path);  // a killed program may have left it
  const int server = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  if (bind(server, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
      listen(server, SOMAXCONN) == 0)
    return server;
  const int error = errno;
  close(server);
  throw std::system_error(error, std::generic_category(), "No socket in the root folder");
}

}  // namespace orv
