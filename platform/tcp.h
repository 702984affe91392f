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

  // `host` is an IPv4 address or a name that has one. Null when it does not answer within the time,
  // refuses, or the name is unknown.
  static std::unique_ptr<TcpConnection> Connect(const std::string& host, uint16_t port,
                                                Milliseconds wait);

  TcpConnection(const TcpConnection&) = delete;
  TcpConnection& operator=(const TcpConnection&) = delete;
  ~TcpConnection();

  // A lost connection counts as ready: the next call tells what is wrong.
  bool WaitReadable(Milliseconds wait) const;
  bool WaitWritable(Milliseconds wait) const;

  // Takes as much as fits at once, which may be nothing. False when the connection is lost.
  bool Send(const void* data, uint32_t size, uint32_t* sent);
  // What is there; 0 bytes when the peer will send no more.
  bool Receive(void* buffer, uint32_t size, uint32_t* received);

  enum class Delivery { Done, Pending, Lost };
  // Whether the peer has confirmed every byte sent, waiting for it up to the time.
  Delivery WaitDelivered(Milliseconds wait) const;

  enum class Ending {
    Closed,  // the peer has read everything and closed
    Reset,   // the peer broke the connection
    Open,    // the peer did neither within the time
  };
  // Tells the peer that no more will come and waits for its answer; what it still sends is lost.
  Ending Finish(Milliseconds wait);

  // Makes closing wait until the peer has confirmed everything, up to the time.
  void SetLinger(std::chrono::seconds wait);

 private:
  explicit TcpConnection(int socket) : FSocket(socket) {}

  int FSocket;
};

}  // namespace platform
