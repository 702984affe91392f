// Sends data to network printers through a TCP connection. One kind of port has a second connection
// for replies.
#include <algorithm>
#include <thread>

#include "base/text.h"
#include "monitors/port/port_channel.h"
#include "platform/tcp.h"
#include "platform/types.h"

namespace portmon {
namespace {

using platform::TcpConnection;
using std::chrono::milliseconds;
using Flags = PortLog::Flags;

constexpr int32_t kReplyPort = 1025;
// How often to check whether the job was stopped, while the printer accepts no data.
constexpr milliseconds kLook(500);

// Returns whether the printer answers this command through the second connection.
bool IsStatusRequest(const uint8_t* data, uint32_t size) {
  if (size == 1) return data[0] == 0x05;
  const auto begins = [&](const char* text) { return std::equal(text, text + 4, data); };
  return (size == 7 && begins("\x12PB,") && data[6] == 0x04) || (size >= 8 && begins("\x12PA,"));
}

class TcpChannel final : public PortChannel {
 public:
  explicit TcpChannel(const ChannelContext& context) : FContext(context) {}

  bool OpenTCPIP(std::unique_ptr<TcpConnection>& connection, const DocumentFields& fields);
  bool Write(const void* data, uint32_t size, uint32_t* written) override;
  bool Read(void* buffer, uint32_t size, uint32_t* read) override;
  bool Close() override;

  std::unique_ptr<TcpConnection>& Main() { return FMain; }

 private:
  // Closes the connections. Returns true when the printer has received all data.
  bool CloseTCPIP();
  bool WaitDelivered();
  bool WaitWritable();
  TcpConnection::Ending WaitForClose(TcpConnection& connection) const;
  milliseconds CloseTimeout() const {
    constexpr int32_t kLongest = 3600;
    return std::chrono::seconds(std::clamp(FContext.Settings.CloseSocketTimeout, 0, kLongest));
  }

  ChannelContext FContext;
  std::unique_ptr<TcpConnection> FMain;
  std::unique_ptr<TcpConnection> FReplies;
  bool FSentAny = false;  // whether data was sent on this connection
  bool FLost = false;     // whether a connection was lost after it had sent a part of the job
};

bool TcpChannel::OpenTCPIP(std::unique_ptr<TcpConnection>& connection,
                           const DocumentFields& fields) {
  const PortLog& log = FContext.Log;
  const std::string host =
      base::EncodeBytes(fields.Address.empty() ? FContext.Settings.Address : fields.Address);
  const int32_t port = fields.PortNumber != 0 ? fields.PortNumber : FContext.Settings.PortNumber;
  log.LogText("Connecting to " + host + ':' + std::to_string(port) + " ... ", Flags::WithTime);
  const int32_t target = &connection == &FReplies ? kReplyPort : port;
  if (target > 0 && target <= UINT16_MAX)
    connection = TcpConnection::Connect(host, static_cast<uint16_t>(target),
                                        milliseconds(fields.ConnectTimeout));
  else
    platform::SetLastError(platform::ERROR_INVALID_PORT_ATTRIBUTES);
  if (connection) {
    log.LogText("CONNECTED", Flags::WithEnd);
    return true;
  }
  const uint32_t error = platform::GetLastError();
  log.LogText("CONNECTION FAILED", Flags::WithEnd);
  log.LogError(PortLog::Direction::SocketConnect, error);
  return platform::Fail(error);
}

bool TcpChannel::Write(const void* data, uint32_t size, uint32_t* written) {
  const PortLog& log = FContext.Log;
  if (!FMain) {
    log.LogText("WritePort: No connection to printer. Attempting to reconnect",
                Flags::WithTime | Flags::WithEnd);
    if (!OpenTCPIP(FMain, {})) {
      log.LogAborted("WritePort: No connection to printer.");
      return false;
    }
    FSentAny = false;
  }
  if (FContext.Settings.Type == PortType::TcpTwoSockets && !FReplies &&
      IsStatusRequest(static_cast<const uint8_t*>(data), size)) {
    log.LogText("WritePort: Secondary socket needs opening.", Flags::WithTime | Flags::WithEnd);
    // If this fails, replies will be missing but the data can still be sent.
    OpenTCPIP(FReplies, {});
  }
  constexpr milliseconds kReady(2000);
  if (!FMain->WaitWritable(kReady)) return platform::Fail(platform::ERROR_NOT_READY);
  if (!FMain->Send(data, size, written)) {
    const uint32_t error = platform::GetLastError();
    FLost |= FSentAny;
    FMain.reset();
    FReplies.reset();
    log.LogText("WritePort: Socket send error. Will reconnect at next interval",
                Flags::WithTime | Flags::WithEnd);
    return platform::Fail(error);
  }
  FSentAny |= *written > 0;
  return WaitWritable();
}

// Waits without a limit until the printer accepts data again, or until the job is stopped.
bool TcpChannel::WaitWritable() {
  while (!FMain->WaitWritable(kLook)) {
    if (!FContext.IsGivenUp()) continue;
    return platform::Fail(platform::ERROR_PRINT_CANCELLED);
  }
  return true;
}

bool TcpChannel::WaitDelivered() {
  for (;;) {
    const auto delivery = FMain->WaitDelivered(kLook);
    if (delivery != TcpConnection::Delivery::Pending)
      return delivery == TcpConnection::Delivery::Done;
    if (FContext.IsGivenUp()) return false;
  }
}

// Waits until the printer closes the connection. All data was delivered, so if it never does, this
// only costs time.
TcpConnection::Ending TcpChannel::WaitForClose(TcpConnection& connection) const {
  using Clock = std::chrono::steady_clock;
  const auto end = Clock::now() + CloseTimeout();
  for (;;) {
    const auto left = std::chrono::ceil<milliseconds>(end - Clock::now());
    const auto ending = connection.Finish(std::clamp(left, milliseconds(0), kLook));
    if (ending != TcpConnection::Ending::Open || left <= kLook || FContext.IsGivenUp())
      return ending;
  }
}

bool TcpChannel::Read(void* buffer, uint32_t size, uint32_t* read) {
  TcpConnection* const connection = FReplies ? FReplies.get() : FMain.get();
  if (!connection) {
    FContext.Log.LogAborted("ReadPort: No connection to printer");
    return platform::Fail(platform::ERROR_READ_FAULT);
  }
  const bool ready = connection->WaitReadable(milliseconds(0));
  if (ready && connection->Receive(buffer, size, read)) return true;
  return platform::Fail(ready ? platform::ERROR_READ_FAULT : platform::ERROR_NOT_READY);
}

bool TcpChannel::Close() {
  if (!FMain) {
    FContext.Log.LogText("EndDocPort: No connection to printer", Flags::WithTime);
    return platform::Fail(platform::ERROR_CONNECTION_ABORTED);
  }
  if (CloseTCPIP() && !FLost) return true;
  return platform::Fail(platform::ERROR_CONNECTION_ABORTED);
}

bool TcpChannel::CloseTCPIP() {
  const PortLog& log = FContext.Log;
  constexpr int kLine = Flags::WithTime | Flags::WithEnd;
  constexpr char kForced[] = "TIMEOUT OCCURED (Connection forcefully closed)";
  // Data that is still in this computer's buffers has not reached the printer yet, however long
  // that takes.
  bool delivered = WaitDelivered();
  if (!delivered) {
    FMain->SetLinger(std::chrono::seconds(0));  // discards the rest of a stopped job
    log.LogText(kForced, kLine);
  } else if (FContext.Settings.CloseMode == 1) {
    log.LogText("Closing connection ... ", kLine);
    constexpr milliseconds kSettle(50);
    std::this_thread::sleep_for(kSettle);
    const auto ending = WaitForClose(*FMain);
    // A printer closes the connection after reading everything. If it resets the connection, it has
    // discarded some data.
    delivered = ending != TcpConnection::Ending::Reset;
    log.LogText(ending == TcpConnection::Ending::Open ? kForced : "CLOSED.", kLine);
  } else {
    // Closing the connection with unread replies would reset it, and the printer might then discard
    // the job.
    delivered = FMain->Finish(milliseconds(0)) != TcpConnection::Ending::Reset;
    FMain->SetLinger(std::chrono::duration_cast<std::chrono::seconds>(CloseTimeout()));
    log.LogText("Setting System timeout for close", kLine);
  }
  FMain.reset();
  if (FReplies && WaitForClose(*FReplies) == TcpConnection::Ending::Open)
    log.LogText("Closing read socket caused a timeout!", kLine);
  FReplies.reset();
  return delivered;
}

}  // namespace

std::unique_ptr<PortChannel> OpenTcpChannel(const ChannelContext& context,
                                            const DocumentFields& fields) {
  auto channel = std::make_unique<TcpChannel>(context);
  if (!channel->OpenTCPIP(channel->Main(), fields)) return nullptr;
  return channel;
}

}  // namespace portmon
