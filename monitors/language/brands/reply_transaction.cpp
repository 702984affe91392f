#include "monitors/language/brands/reply_transaction.h"

#include <algorithm>
#include <array>

#include "monitors/language/brands/exception.h"

namespace vlm {
namespace {

constexpr uint32_t kStepTime = 500, kPause = 10, kLongestWait = 20000;
constexpr size_t kLongestReply = 1024;

}  // namespace

void ReplyTransaction::SetRequest(std::string request) {
  if (IsSending()) RaiseError("a request is pending");
  FRequest = std::move(request);
}

void ReplyTransaction::SetExpectedLength(size_t length) {
  Expect([length](std::string_view reply) { return reply.size() > length; });
}

void ReplyTransaction::SetExpectedEnd(std::string pattern) {
  Expect([pattern = std::move(pattern)](std::string_view reply) {
    return reply.find(pattern) != reply.npos;
  });
}

void ReplyTransaction::SetExpectedFrame(std::string head, std::string tail, size_t length) {
  Expect([=, this](std::string_view reply) {
    for (size_t at = 0; at + length <= reply.size(); ++at) {
      const std::string_view frame = reply.substr(at, length);
      if (!frame.starts_with(head) || !frame.ends_with(tail)) continue;
      FFrameAt = at;
      FFrameSize = length;
      return true;
    }
    return false;
  });
}

void ReplyTransaction::Expect(Test isComplete) {
  FIsComplete = std::move(isComplete);
  FStart.reset();
  FReply.clear();
  FFrameAt = FFrameSize = 0;
}

void ReplyTransaction::Reset() {
  FRequest.reset();
  FIsComplete = nullptr;
  FStart.reset();
}

ReplyTransaction::Result ReplyTransaction::Step() {
  if (!IsSending() && !IsReceiving()) RaiseError("there is no request");
  size_t sent = 0;
  if (IsSending())
    if (const Result result = Send(sent); result != Result::Complete) return result;
  const Result result = Receive();
  if (result != Result::Working) Reset();
  return result;
}

ReplyTransaction::Result ReplyTransaction::StepSendOnly(size_t& sent) {
  sent = 0;
  if (!IsSending()) RaiseError("there is no request");
  return Send(sent);
}

ReplyTransaction::Result ReplyTransaction::StepReceiveOnly() {
  const Result result = Receive();
  if (result != Result::Working) Reset();
  return result;
}

ReplyTransaction::Result ReplyTransaction::Send(size_t& sent) {
  const uint32_t start = FSystem.GetTickCount();
  while (!FRequest->empty()) {
    uint32_t taken = 0;
    if (!FSystem.WritePort(FRequest->data(), static_cast<uint32_t>(FRequest->size()), &taken)) {
      Reset();
      platform::SetLastError(platform::ERROR_WRITE_FAULT);
      return Result::SendFailed;
    }
    const size_t count = std::min<size_t>(taken, FRequest->size());
    FLog.LogToPrinter(std::string_view(*FRequest).substr(0, count));
    FRequest->erase(0, count);
    sent += count;
    if (FRequest->empty()) break;
    if (FSystem.GetTickCount() - start >= kStepTime) return Result::Working;
    if (count == 0) FSystem.Sleep(kPause);
  }
  FRequest.reset();
  return Result::Complete;
}

ReplyTransaction::Result ReplyTransaction::Receive() {
  if (!IsReceiving()) RaiseError("no reply is expected");
  const auto fail = [](uint32_t error) {
    platform::SetLastError(error);
    return Result::ReceiveFailed;
  };
  const uint32_t stepStart = FSystem.GetTickCount();
  if (!FStart) FStart = stepStart;
  for (;;) {
    std::array<char, kLongestReply> buffer;
    const auto room = static_cast<uint32_t>(kLongestReply - FReply.size());
    if (room == 0) return fail(platform::ERROR_READ_FAULT);
    uint32_t read = 0;
    if (!FSystem.ReadPort(buffer.data(), room, &read)) {
      const uint32_t error = platform::GetLastError();
      if (error != platform::ERROR_NOT_READY && error != platform::ERROR_ALREADY_EXISTS)
        return fail(platform::ERROR_READ_FAULT);
    }
    if (read > 0) {
      const std::string_view piece(buffer.data(), std::min(read, room));
      FLog.LogFromPrinter(piece);
      FReply += piece;
      if (FIsComplete(FReply)) return Result::Complete;
    }
    const uint32_t now = FSystem.GetTickCount();
    if (now - *FStart >= kLongestWait) return fail(platform::ERROR_TIMEOUT);
    if (now - stepStart >= kStepTime) return Result::Working;
    FSystem.Sleep(ReplyPause(now - *FStart));
  }
}

}  // namespace vlm
