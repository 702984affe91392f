#include "platform/tcp.h"

#include <arpa/inet.h>
#include <linux/sockios.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <optional>
#include <thread>

#include "platform/internal/devices/descriptor.h"
#include "platform/types.h"

namespace platform {
namespace {

// Parses an address as people write it, such as "010.0.0.07". All four numbers are decimal, even
// with leading zeros.
std::optional<in_addr> DottedAddress(const std::string& text) {
  unsigned group[4];
  int end = 0;
  if (text.find_first_not_of("0123456789.") != text.npos ||
      sscanf(text.c_str(), "%3u.%3u.%3u.%3u%n", &group[0], &group[1], &group[2], &group[3], &end) !=
          4 ||
      end != static_cast<int>(text.size()))
    return std::nullopt;
  uint32_t address = 0;
  for (const unsigned value : group) {
    if (value > 255) return std::nullopt;
    address = address << 8 | value;
  }
  return in_addr{htonl(address)};
}

std::optional<in_addr> Resolve(const std::string& host) {
  if (const auto address = DottedAddress(host)) return address;
  addrinfo hints{};
  hints.ai_family = AF_INET;
  hints.ai_socktype = SOCK_STREAM;
  addrinfo* list = nullptr;
  if (host.empty() || getaddrinfo(host.c_str(), nullptr, &hints, &list) != 0) return std::nullopt;
  std::optional<in_addr> last;
  for (const addrinfo* entry = list; entry; entry = entry->ai_next)
    last = reinterpret_cast<const sockaddr_in*>(entry->ai_addr)->sin_addr;
  freeaddrinfo(list);
  return last;
}

int PendingError(int socket) {
  int error = 0;
  socklen_t size = sizeof error;
  getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
  return error;
}

}  // namespace

std::unique_ptr<TcpConnection> TcpConnection::Connect(const std::string& host, uint16_t port,
                                                      Milliseconds wait) {
  const auto address = Resolve(host);
  if (!address) {
    SetLastError(ERROR_PORT_UNREACHABLE);
    return nullptr;
  }
  const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  if (socket < 0) {
    FailErrno();
    return nullptr;
  }
  std::unique_ptr<TcpConnection> connection(new TcpConnection(socket));
  sockaddr_in peer{};
  peer.sin_family = AF_INET;
  peer.sin_port = htons(port);
  peer.sin_addr = *address;
  if (connect(socket, reinterpret_cast<const sockaddr*>(&peer), sizeof peer) != 0) {
    if (errno != EINPROGRESS) {
      FailErrno();
      return nullptr;
    }
    if (!PollUntil(socket, POLLOUT, Clock::now() + wait)) {
      SetLastError(ERROR_TIMEOUT);
      return nullptr;
    }
    if (const int error = PendingError(socket)) {
      SetLastError(ErrorFromErrno(error));
      return nullptr;
    }
  }
  // Sends small packets at once. Commands and answers alternate, so waiting for more data would
  // delay each of them.
  const int on = 1;
  setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  return connection;
}

TcpConnection::~TcpConnection() {
  close(FSocket);
}

bool TcpConnection::WaitReadable(Milliseconds wait) const {
  return PollUntil(FSocket, POLLIN, Clock::now() + wait);
}

bool TcpConnection::WaitWritable(Milliseconds wait) const {
  return PollUntil(FSocket, POLLOUT, Clock::now() + wait);
}

bool TcpConnection::Send(const void* data, uint32_t size, uint32_t* sent) {
  *sent = 0;
  const ssize_t result = send(FSocket, data, size, MSG_NOSIGNAL);
  if (result < 0) return errno == EAGAIN || errno == EINTR || FailErrno();
  *sent = static_cast<uint32_t>(result);
  return true;
}

bool TcpConnection::Receive(void* buffer, uint32_t size, uint32_t* received) {
  *received = 0;
  const ssize_t result = recv(FSocket, buffer, size, 0);
  if (result < 0) return errno == EAGAIN || errno == EINTR || FailErrno();
  *received = static_cast<uint32_t>(result);
  return true;
}

TcpConnection::Delivery TcpConnection::WaitDelivered(Milliseconds wait) const {
  constexpr Milliseconds kFirstPause(1), kLongestPause(50);
  const auto end = Clock::now() + wait;
  for (Milliseconds pause = kFirstPause;; pause = std::min(pause * 2, kLongestPause)) {
    // The system reports errors at once, but it does not report when the last byte is confirmed. So
    // the number of unconfirmed bytes is read repeatedly.
    pollfd entry{FSocket, 0, 0};
    if (poll(&entry, 1, 0) > 0 && (entry.revents & POLLERR)) return Delivery::Lost;
    int waiting = 0;
    if (ioctl(FSocket, SIOCOUTQ, &waiting) != 0) return Delivery::Lost;
    if (waiting == 0) return Delivery::Done;
    if (Clock::now() >= end) return Delivery::Pending;
    std::this_thread::sleep_for(std::min<Clock::duration>(pause, end - Clock::now()));
  }
}

TcpConnection::Ending TcpConnection::Finish(Milliseconds wait) {
  const auto end = Clock::now() + wait;
  shutdown(FSocket, SHUT_WR);
  char rest[4096];
  for (;;) {
    const ssize_t result = recv(FSocket, rest, sizeof rest, 0);
    if (result == 0) return Ending::Closed;
    if (result < 0 && errno != EAGAIN && errno != EINTR) return Ending::Reset;
    if (result < 0 && !PollUntil(FSocket, POLLIN, end)) return Ending::Open;
    if (result > 0 && Clock::now() >= end) return Ending::Open;
  }
}

void TcpConnection::SetLinger(std::chrono::seconds wait) {
  const linger option{1, static_cast<int>(wait.count())};
  setsockopt(FSocket, SOL_SOCKET, SO_LINGER, &option, sizeof option);
}

}  // namespace platform
