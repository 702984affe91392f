// A request to a printer and its reply, a step at a time, so that the job's thread is never held
// for long: it steps again when the spooler offers the next data.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "monitors/language/port/system.h"
#include "monitors/language/reports/log.h"

namespace vlm {

// The pause in milliseconds before the next read, after `waited` milliseconds without a complete
// reply. Most replies come at once: a job of many handshakes must not sleep through them, and a
// long wait must not keep a core busy.
constexpr uint32_t ReplyPause(uint32_t waited) {
  return waited < 30 ? 1 : 10;
}

class ReplyTransaction {
 public:
  ReplyTransaction(CSystem& system, TLog& log) : FSystem(system), FLog(log) {}

  // Throws CException while another request is on its way.
  void SetRequest(std::string request);

  // The reply is complete when it has more than `length` bytes.
  void SetExpectedLength(size_t length);
  // The reply is complete when it contains `pattern`.
  void SetExpectedEnd(std::string pattern);
  // The reply is complete when it contains `length` bytes that begin with `head` and end with
  // `tail`.
  void SetExpectedFrame(std::string head, std::string tail, size_t length);

  enum class Result { Working, Complete, SendFailed, ReceiveFailed };
  // Sends the rest of the request, then reads the reply. Throws CException when neither is pending.
  // Failures set the last error.
  Result Step();
  // Only sends the request. Throws CException when none is pending.
  Result StepSendOnly(size_t& sent);
  // Only reads the reply. Throws CException when none is expected.
  Result StepReceiveOnly();

  bool IsSending() const { return FRequest.has_value(); }
  bool IsReceiving() const { return FIsComplete != nullptr; }
  void Reset();

  // The bytes of the last reply. They stay until another reply is expected.
  const std::string& GetReply() const { return FReply; }
  // The part of the reply that matched SetExpectedFrame.
  std::string_view GetFrame() const {
    return std::string_view(FReply).substr(FFrameAt, FFrameSize);
  }

 private:
  using Test = std::function<bool(std::string_view reply)>;
  void Expect(Test isComplete);
  Result Send(size_t& sent);
  Result Receive();

  CSystem& FSystem;
  TLog& FLog;
  std::optional<std::string> FRequest;  // the part that is not sent yet
  Test FIsComplete;
  std::optional<uint32_t> FStart;
  std::string FReply;
  size_t FFrameAt = 0, FFrameSize = 0;
};

}  // namespace vlm
