// A network printer on the loopback interface that receives jobs, and can simulate failures.
#pragma once

#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace platform::testing {

class LoopbackPrinter {
 public:
  // `address` is one of 127.0.0.0/8. With port 0, a free port is chosen.
  explicit LoopbackPrinter(std::string address = "127.0.0.1", uint16_t port = 0);
  LoopbackPrinter(const LoopbackPrinter&) = delete;
  LoopbackPrinter& operator=(const LoopbackPrinter&) = delete;
  ~LoopbackPrinter();

  const std::string& Address() const { return FAddress; }
  uint16_t Port() const { return FPort; }

  // Returns the bytes of each connection that was closed without an error, in the order in which
  // they ended. Waits up to `wait` for `count` connections.
  std::vector<std::string> WaitForJobs(size_t count, std::chrono::milliseconds wait = kPatience);
  // Waits until unfinished connections have received `count` bytes, whether read or not.
  bool WaitForBytes(size_t count, std::chrono::milliseconds wait = kPatience);

  // Waits until the sender has reported the end of its data to a stalled printer.
  bool WaitForEnd(std::chrono::milliseconds wait = kPatience);

  // Refuses connections, like a printer that is off, until it is turned on again.
  void TurnOff();
  void TurnOn();
  // When `stalled`, accepts connections but reads nothing.
  void Stall(bool stalled);
  // Resets the next connection after reading `bytes` bytes of it.
  void ResetAfter(size_t bytes);
  // Sets the callback that answers received bytes.
  void AnswerWith(std::function<std::string(std::string_view received)> answer);
  // Sends the bytes unasked, on the open connection or else on the next one.
  void Say(std::string_view bytes);

 private:
  static constexpr std::chrono::seconds kPatience{20};

  void Serve();
  void ServeConnection(int connection);
  void ForgetConnection(size_t bytes);

  const std::string FAddress;
  uint16_t FPort;
  int FListener = -1;
  std::mutex FLock;
  std::condition_variable FChanged;
  std::vector<std::string> FJobs;
  size_t FBytes = 0;
  size_t FUnread = 0;
  bool FHasEnded = false;
  bool FEnding = false;
  bool FStalled = false;
  size_t FResetAfter = SIZE_MAX;
  std::function<std::string(std::string_view)> FAnswer;
  std::string FUnsaid;
  std::thread FThread;
};

}  // namespace platform::testing
