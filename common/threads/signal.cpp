#include "common/threads/signal.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <QUrl>
#include <array>
#include <system_error>
#include <utility>

#include "base/root_folder.h"

namespace orv {

TzelSignal::TzelSignal() : FDescriptor(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)) {
  if (FDescriptor < 0) throw std::system_error(errno, std::generic_category(), "eventfd");
}

TzelSignal::TzelSignal(TzelSignal&& other) noexcept
    : FDescriptor(std::exchange(other.FDescriptor, -1)) {}

TzelSignal& TzelSignal::operator=(TzelSignal&& other) noexcept {
  std::swap(FDescriptor, other.FDescriptor);
  return *this;
}

TzelSignal::~TzelSignal() {
  if (FDescriptor >= 0) close(FDescriptor);
}

bool TzelSignal::WaitUntilReadable(int milliseconds) const {
  pollfd wanted{FDescriptor, POLLIN, 0};
  return poll(&wanted, 1, milliseconds) > 0;
}

void TzelSignal::Set() {
  // The signal is already set. Setting it again would only fill the pipe.
  if (WaitUntilReadable(0)) return;
  const uint64_t once = 1;
  [[maybe_unused]] const ssize_t written = write(FDescriptor, &once, sizeof once);
}

bool TzelSignal::TryTake() {
  std::array<char, 4096> all;
  return read(FDescriptor, all.data(), all.size()) > 0;
}

bool TzelSignal::Wait(std::chrono::milliseconds longest) {
  using std::chrono::steady_clock;
  const auto end = steady_clock::now() + longest;
  while (!TryTake()) {
    const auto left =
        std::chrono::ceil<std::chrono::milliseconds>(end - steady_clock::now()).count();
    if (left <= 0) return false;
    WaitUntilReadable(static_cast<int>(std::min<int64_t>(left, std::numeric_limits<int>::max())));
  }
  return true;
}

std::optional<TzelSignal> TzelUtils::CreateSecEvent(const QString& name) {
  const std::filesystem::path folder = base::RootFolder() / "events";
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  const auto path = folder / QUrl::toPercentEncoding(name, {}, ".").toStdString();

  // Other accounts may use this event. It gives them no access to anything else of the process.
  constexpr mode_t kEveryAccount = 0666;
  if (mkfifo(path.c_str(), kEveryAccount) == 0) chmod(path.c_str(), kEveryAccount);
  const int descriptor = open(path.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC | O_NOFOLLOW);
  struct stat kind {};
  if (descriptor >= 0 && fstat(descriptor, &kind) == 0 && S_ISFIFO(kind.st_mode))
    return TzelSignal(descriptor);
  if (descriptor >= 0) close(descriptor);
  return std::nullopt;
}

}  // namespace orv
