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

// Returns the pause before the next read in milliseconds. `waited` is the time without a complete
// reply. The first pauses are short, because most replies arrive immediately and a job may have
// many of them. Later ones are longer, so that waiting does not use a whole processor core.
constexpr uint32_t ReplyPause(uint32_t waited) {
  return waited < 30 ? 1 : 10;
}

class ReplyTransaction {
 public:
  ReplyTransaction(CSystem& system, TLog& log) : FSystem(system), FLog(log) {}

  // Throws CException if another request is still pending.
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
  // Only sends the request. Throws CException if there is none.
  Result StepSendOnly(size_t& sent);
  // Only reads the reply. Throws CException if no reply is expected.
  Result StepReceiveOnly();

  bool IsSending() const { return FRequest.has_value(); }
  bool IsReceiving() const { return FIsComplete != nullptr; }
  void Reset();

  // Returns the last reply. It remains available until the next one is expected.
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
  std::optional<std::string> FRequest;  // the part that has not been sent yet
  Test FIsComplete;
  std::optional<uint32_t> FStart;
  std::string FReply;
  size_t FFrameAt = 0, FFrameSize = 0;
};

}  // namespace vlm
