#include "platform/testing/loopback_printer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <system_error>
#include <utility>

namespace platform::testing {
namespace {

constexpr int kTick = 5;  // the polling interval in milliseconds

bool IsReadable(int descriptor) {
  pollfd entry{descriptor, POLLIN, 0};
  return poll(&entry, 1, kTick) > 0;
}

// Returns whether the sender has closed the connection, even if some of its bytes are still unread.
bool HasSenderEnded(int connection) {
  pollfd entry{connection, POLLRDHUP, 0};
  return poll(&entry, 1, 0) > 0 && (entry.revents & POLLRDHUP);
}

}  // namespace

LoopbackPrinter::LoopbackPrinter(std::string address, uint16_t port)
    : FAddress(std::move(address)), FPort(port) {
  TurnOn();
}

LoopbackPrinter::~LoopbackPrinter() {
  TurnOff();
}

void LoopbackPrinter::TurnOn() {
  FListener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int on = 1;
  setsockopt(FListener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_port = htons(FPort);
  inet_pton(AF_INET, FAddress.c_str(), &place.sin_addr);
  socklen_t size = sizeof place;
  if (bind(FListener, reinterpret_cast<sockaddr*>(&place), size) != 0 ||
      listen(FListener, SOMAXCONN) != 0 ||
      getsockname(FListener, reinterpret_cast<sockaddr*>(&place), &size) != 0)
    throw std::system_error(errno, std::generic_category(), FAddress);
  FPort = ntohs(place.sin_port);
  FEnding = false;
  FThread = std::thread([this] { Serve(); });
}

void LoopbackPrinter::TurnOff() {
  {
    const std::lock_guard guard(FLock);
    FEnding = true;
  }
  if (FThread.joinable()) FThread.join();
  if (FListener >= 0) close(std::exchange(FListener, -1));
}

void LoopbackPrinter::Serve() {
  for (;;) {
    {
      const std::lock_guard guard(FLock);
      if (FEnding) return;
    }
    if (!IsReadable(FListener)) continue;
    const int connection = accept4(FListener, nullptr, nullptr, SOCK_CLOEXEC);
    if (connection >= 0) ServeConnection(connection);
  }
}

void LoopbackPrinter::ServeConnection(int connection) {
  std::string job;
  std::vector<char> buffer(1 << 20);
  for (;;) {
    std::unique_lock lock(FLock);
    if (FEnding || job.size() >= FResetAfter) {
      FResetAfter = SIZE_MAX;
      ForgetConnection(job.size());
      const linger reset{1, 0};
      setsockopt(connection, SOL_SOCKET, SO_LINGER, &reset, sizeof reset);
      close(connection);
      return;
    }
    const bool stalled = FStalled;
    int unread = 0;
    if (stalled) ioctl(connection, FIONREAD, &unread);
    FUnread = unread;
    FHasEnded = stalled && HasSenderEnded(connection);
    FChanged.notify_all();
    const size_t room = std::min(buffer.size(), FResetAfter - job.size());
    const std::string unasked = std::exchange(FUnsaid, {});
    lock.unlock();
    if (!unasked.empty()) send(connection, unasked.data(), unasked.size(), MSG_NOSIGNAL);
    if (stalled) {
      std::this_thread::sleep_for(std::chrono::milliseconds(kTick));
      continue;
    }
    if (!IsReadable(connection)) continue;
    const ssize_t got = recv(connection, buffer.data(), room, 0);
    lock.lock();
    if (got <= 0) {
      ForgetConnection(job.size());
      if (got == 0) FJobs.push_back(std::move(job));
      close(connection);
      FChanged.notify_all();
      return;
    }
    job.append(buffer.data(), got);
    FBytes += got;
    FChanged.notify_all();
    const std::string answer = FAnswer ? FAnswer({buffer.data(), static_cast<size_t>(got)}) : "";
    lock.unlock();
    if (!answer.empty()) send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
  }
}

void LoopbackPrinter::ForgetConnection(size_t bytes) {
  FBytes -= bytes;
  FUnread = 0;
  FHasEnded = false;
}

std::vector<std::string> LoopbackPrinter::WaitForJobs(size_t count,
                                                      std::chrono::milliseconds wait) {
  std::unique_lock lock(FLock);
  FChanged.wait_for(lock, wait, [&] { return FJobs.size() >= count; });
  return FJobs;
}

bool LoopbackPrinter::WaitForBytes(size_t count, std::chrono::milliseconds wait) {
  std::unique_lock lock(FLock);
  return FChanged.wait_for(lock, wait, [&] { return FBytes + FUnread >= count; });
}

bool LoopbackPrinter::WaitForEnd(std::chrono::milliseconds wait) {
  std::unique_lock lock(FLock);
  return FChanged.wait_for(lock, wait, [&] { return FHasEnded; });
}

void LoopbackPrinter::Stall(bool stalled) {
  const std::lock_guard guard(FLock);
  FStalled = stalled;
}

void LoopbackPrinter::ResetAfter(size_t bytes) {
  const std::lock_guard guard(FLock);
  FResetAfter = bytes;
}

void LoopbackPrinter::Say(std::string_view bytes) {
  const std::lock_guard guard(FLock);
  FUnsaid += bytes;
}

void LoopbackPrinter::AnswerWith(std::function<std::string(std::string_view)> answer) {
  const std::lock_guard guard(FLock);
  FAnswer = std::move(answer);
}

}  // namespace platform::testing
