#include "monitors/language/handlers/port_handler.h"

#include <algorithm>

namespace vlm {

using platform::Fail;
using platform::SetLastError;

TPortHandlerClass::TPortHandlerClass(Port& port, TwoWayProtocolCode code)
    : FPort(port), FProtocolCode(code) {
  FStatus.Status = NothingKnown;
}

TPortHandlerClass::~TPortHandlerClass() = default;

TwoWayProtocolCode TPortHandlerClass::EffectiveCode() const {
  const TwoWayProtocolCode named = FNamedProtocol;
  return named != 0 ? named : FProtocolCode.load();
}

std::optional<bool> TPortHandlerClass::GetBrandValue(std::u16string_view, std::span<char>,
                                                     size_t&) {
  return std::nullopt;
}

std::optional<HookResult> TPortHandlerClass::OnCallFunction(const HookAction&) {
  return std::nullopt;
}

std::string_view TPortHandlerClass::FilterOutput(std::string_view data, size_t& taken) {
  taken = data.size();
  return data;
}

bool TPortHandlerClass::WriteToPort(std::string_view data, size_t& taken) {
  const LogScope log(FLog, "WriteToPort");
  taken = 0;
  if (FJob.IsStopped) return Fail(platform::ERROR_WRITE_FAULT);
  FActivity = HandlerActivity::Writing;
  PollStatusBeforeWrite();
  const bool success = FScanner.Write(data, taken, *this);
  FLog.LogBool("WriteToPort result", success);
  if (taken > 0) FLog.LogValue("Bytes taken from spooler", static_cast<int64_t>(taken));
  return success;
}

bool TPortHandlerClass::SendToPrinter(std::string_view data, size_t& written, int idleRetries,
                                      uint32_t idleSleep) {
  written = 0;
  FIsStalled = false;
  FLastWriteError = platform::ERROR_SUCCESS;
  const uint32_t chunk = GetChunkSize();
  for (int idle = 0; !data.empty();) {
    constexpr uint32_t kMost = 1 << 30;
    const std::string_view piece = data.substr(0, chunk > 0 ? chunk : kMost);
    uint32_t taken = 0;
    SetLastError(platform::ERROR_SUCCESS);
    const bool success =
        System().WritePort(piece.data(), static_cast<uint32_t>(piece.size()), &taken);
    const uint32_t error = platform::GetLastError();
    taken = std::min(taken, static_cast<uint32_t>(piece.size()));
    written += taken;
    data.remove_prefix(taken);
    if (!success) {
      FLastWriteError = error;
      FLog.LogHex("pfnWritePort - Error ID:", error);
      return Fail(platform::ERROR_WRITE_FAULT);
    }
    FLog.LogToPrinter(piece.substr(0, taken));
    if (data.empty()) break;
    idle = taken == 0 ? idle + 1 : 0;
    if (idle >= idleRetries) {
      FIsStalled = true;
      return false;
    }
    // If the port has accepted some data, it has already waited for the printer itself.
    if (const uint32_t delay = GetChunkDelay(); chunk > 0 && delay > 0) {
      if (!Pause(delay)) return Fail(platform::ERROR_WRITE_FAULT);
    } else if (taken == 0) {
      System().Sleep(idleSleep);
    }
  }
  return true;
}

// Sends data. It catches all exceptions, like RunHookAction, because the caller must learn how much
// was sent before.
bool TPortHandlerClass::Send(std::string_view data, size_t& taken) try {
  taken = 0;
  const size_t block = std::max<size_t>(GetBlockSize(), 1);
  const auto due = [&] { return FUnsent.size() - FUnsent.size() % block; };
  if (due() > 0) {
    const bool goesOn = SendUnsent(due());
    if (!goesOn || due() > 0) return goesOn;
  }
  size_t used = data.size();
  const std::string_view output = FilterOutput(data, used);
  if (block == 1 && output.data() == data.data()) return SendNow(output, taken);
  FUnsent += output;
  taken = std::min(used, data.size());
  return SendUnsent(due());
} catch (const std::exception& failure) {
  FLog.LogText(failure.what());
  return Fail(platform::ERROR_GEN_FAILURE);
}

bool TPortHandlerClass::SendUnsent(size_t size) {
  size_t sent = 0;
  const bool goesOn = size == 0 || SendNow(std::string_view(FUnsent).substr(0, size), sent);
  FUnsent.erase(0, sent);
  return goesOn;
}

bool TPortHandlerClass::SendNow(std::string_view data, size_t& sent) {
  if (FActivity == HandlerActivity::PrinterInError) {
    sent = 0;
    return Fail(platform::ERROR_WRITE_FAULT);
  }
  FIsStalled = false;  // needed because a brand's own SendToPrinter does not set it
  const bool success = SendToPrinter(data, sent);
  sent = std::min(sent, data.size());
  FLog.StreamData(data.substr(0, sent));
  if (sent > 0) {
    FJob.BytesSent += sent;
    FJob.LastSendTime = System().GetTickCount();
    FLog.LogValue("Bytes received by printer", static_cast<int64_t>(sent));
  }
  if (success) {
    Report(sent < data.size() ? JobEvent::SentPartly : JobEvent::Sent, LabelRecord);
    return true;
  }
  Report(JobEvent::Failed, LabelRecord);
  if (FIsStalled) return true;
  constexpr int kMostHidden = 10;
  if (RetryFailedWrite() && ++FJob.HiddenFailures <= kMostHidden) return true;
  FJob.HiddenFailures = 0;
  return Fail(platform::ERROR_WRITE_FAULT);
}

bool TPortHandlerClass::ReadFromPrinter(std::span<char> buffer, size_t& read) {
  uint32_t count = 0;
  const bool success =
      System().ReadPort(buffer.data(), static_cast<uint32_t>(buffer.size()), &count);
  read = std::min<size_t>(count, buffer.size());
  if (read > 0) FLog.LogFromPrinter({buffer.data(), read});
  return success;
}

bool TPortHandlerClass::ReadReply(std::span<char> buffer, size_t& read) {
  constexpr int kMostReads = 32;
  constexpr size_t kPiece = 128;
  read = 0;
  for (int i = 0; i < kMostReads; ++i) {
    const std::span<char> rest = buffer.subspan(read);
    size_t count = 0;
    if (!rest.empty()) ReadFromPrinter(rest.first(std::min(kPiece, rest.size())), count);
    read += count;
    if (count > 0) continue;
    System().Sleep(10);
    if (read > 0) return true;
    break;
  }
  return Fail(platform::ERROR_READ_FAULT);
}

void TPortHandlerClass::DrainPort() {
  char discarded[1280];
  constexpr int kMostReads = 1000;  // stops the loop when a printer sends data endlessly
  size_t read = 0;
  for (int i = 0; i < kMostReads && ReadFromPrinter(discarded, read) && read > 0; ++i)
    if (!Pause(10)) return;
}

}  // namespace vlm
