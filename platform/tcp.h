// A connection to a network printer.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <string>

#include "orvplatform_export.h"

namespace platform {

// Functions that return false set the last error of the thread to a result code.
class ORVPLATFORM_EXPORT TcpConnection {
 public:
  using Milliseconds = std::chrono::milliseconds;

  // `host` is an IPv4 address or a name that has one. Returns null when the host does not answer
  // within `wait`, when it refuses the connection, or when its name is unknown.
  static std::unique_ptr<TcpConnection> Connect(const std::string& host, uint16_t port,
                                                Milliseconds wait);

  TcpConnection(const TcpConnection&) = delete;
  TcpConnection& operator=(const TcpConnection&) = delete;
  ~TcpConnection();

  // Waits until Receive has something to report. That may be a lost connection: Receive then fails.
  bool WaitReadable(Milliseconds wait) const;
  // Waits until Send has something to report. That may be a lost connection: Send then fails.
  bool WaitWritable(Milliseconds wait) const;

  // Sends as much as the socket accepts immediately, which may be nothing. Returns false if the
  // connection is lost.
  bool Send(const void* data, uint32_t size, uint32_t* sent);
  // Receives available data without blocking. If there are 0 bytes after WaitReadable was
  // successful, the other side has closed the connection.
  bool Receive(void* buffer, uint32_t size, uint32_t* received);

  enum class Delivery { Done, Pending, Lost };
  // Waits up to `wait` until the peer has confirmed every byte sent.
  Delivery WaitDelivered(Milliseconds wait) const;

  enum class Ending {
    Closed,  // the other side has read everything and closed the connection
    Reset,   // the peer broke the connection
    Open,    // the peer did neither within the time
  };
  // Informs the other side that there is no more data, and discards its data until it closes the
  // connection.
  Ending Finish(Milliseconds wait);

  // Makes the destructor wait up to this time until the peer has confirmed every byte.
  void SetLinger(std::chrono::seconds wait);

 private:
  explicit TcpConnection(int socket) : FSocket(socket) {}

  int FSocket;
};

}  // namespace platform
