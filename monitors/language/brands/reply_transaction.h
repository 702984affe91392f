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

// The milliseconds until the next read, for a reply that is awaited for so long already. Most come
// at once; a job of many handshakes must not sleep through them, nor a long wait keep a core busy.
constexpr uint32_t ReplyPause(uint32_t waited) {
  return waited < 30 ? 1 : 10;
}

class ReplyTransaction {
 public:
  ReplyTransaction(CSystem& system, TLog& log) : FSystem(system), FLog(log) {}

  // Throws CException while another request is on its way.
  void SetRequest(std::string request);

  // When the reply is complete: as soon as there are more bytes than that,
  void SetExpectedLength(size_t length);
  // as soon as the pattern is among them,
  void SetExpectedEnd(std::string pattern);
  // or as soon as so many in a row begin and end as said.
  void SetExpectedFrame(std::string head, std::string tail, size_t length);

  enum class Result { Working, Complete, SendFailed, ReceiveFailed };
  // These throw CException when there is nothing to do. Failures leave the last error.
  Result Step();
  Result StepSendOnly(size_t& sent);
  Result StepReceiveOnly();

  bool IsSending() const { return FRequest.has_value(); }
  bool IsReceiving() const { return FIsComplete != nullptr; }
  void Reset();

  // What came last; it stays until the next reply is expected.
  const std::string& GetReply() const { return FReply; }
  // The part of it that completed an expected frame.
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
  std::optional<std::string> FRequest;  // what is left of it
  Test FIsComplete;
  std::optional<uint32_t> FStart;
  std::string FReply;
  size_t FFrameAt = 0, FFrameSize = 0;
};

}  // namespace vlm
