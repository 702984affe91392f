// A connection to a network printer.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <string>

#include "orvplatform_export.h"

namespace platform {

// Calls that answer false leave a result code in the thread's last error.
class ORVPLATFORM_EXPORT TcpConnection {
 public:
  using Milliseconds = std::chrono::milliseconds;

  // `host` is an IPv4 address or a name that has one. Null when the host does not answer within
  // `wait` or refuses, or when its name is unknown.
  static std::unique_ptr<TcpConnection> Connect(const std::string& host, uint16_t port,
                                                Milliseconds wait);

  TcpConnection(const TcpConnection&) = delete;
  TcpConnection& operator=(const TcpConnection&) = delete;
  ~TcpConnection();

  // Waits until Receive has something to report. That may be a lost connection: Receive then fails.
  bool WaitReadable(Milliseconds wait) const;
  // Waits until Send has something to report. That may be a lost connection: Send then fails.
  bool WaitWritable(Milliseconds wait) const;

  // Sends what the socket takes at once, which may be nothing. False when the connection is lost.
  bool Send(const void* data, uint32_t size, uint32_t* sent);
  // Receives what has arrived, without blocking. 0 bytes after a successful WaitReadable mean that
  // the peer will send no more.
  bool Receive(void* buffer, uint32_t size, uint32_t* received);

  enum class Delivery { Done, Pending, Lost };
  // Waits up to `wait` until the peer has confirmed every byte sent.
  Delivery WaitDelivered(Milliseconds wait) const;

  enum class Ending {
    Closed,  // the peer has read everything and closed
    Reset,   // the peer broke the connection
    Open,    // the peer did neither within the time
  };
  // Tells the peer that no more will come, and discards what it still sends until it closes.
  Ending Finish(Milliseconds wait);

  // Makes the destructor wait up to this time until the peer has confirmed every byte.
  void SetLinger(std::chrono::seconds wait);

 private:
  explicit TcpConnection(int socket) : FSocket(socket) {}

  int FSocket;
};

}  // namespace platform
