// A port below the monitor that behaves as a test tells it, and a clock that only advances while
// code sleeps.
#pragma once

#include <algorithm>
#include <cstring>
#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "monitors/language/port/system.h"

namespace vlm::testing {

class ScriptedPort final : public CSystem {
 public:
  uint32_t GetTickCount() override { return Time; }
  void Sleep(uint32_t milliseconds) override { Time += milliseconds; }

  bool StartDocPort(const char16_t*, uint32_t jobId, uint32_t,
                    const platform::DOC_INFO_1* document) override {
    if (StartError != 0) return Fail(StartError);
    Documents.push_back(jobId != 0 ? u"job" : document->pDocName);
    IsOpen = true;
    return true;
  }
  bool WritePort(const void* data, uint32_t size, uint32_t* written) override {
    *written = 0;
    if (IsDropped) return Fail(platform::ERROR_CONNECTION_ABORTED);
    if (!Writes.empty()) {
      const Write next = Writes.front();
      Writes.pop_front();
      size = std::min(size, next.Most);
      if (next.Error != 0) return Fail(next.Error);
    }
    const std::string_view bytes(static_cast<const char*>(data), size);
    Received += bytes;
    if (Answer) Reply += Answer(bytes);
    *written = size;
    return true;
  }
  bool ReadPort(void* buffer, uint32_t size, uint32_t* read) override {
    if (BeforeRead) BeforeRead();
    *read = 0;
    if (std::exchange(IsNextReadEmpty, false)) return true;
    *read = std::min({size, MostRead, static_cast<uint32_t>(Reply.size())});
    if (*read == 0) return Fail(IsDropped ? platform::ERROR_READ_FAULT : platform::ERROR_NOT_READY);
    std::memcpy(buffer, Reply.data(), *read);
    Reply.erase(0, *read);
    return true;
  }
  bool EndDocPort() override { return std::exchange(IsOpen, false); }
  bool SetPortTimeOuts(const platform::COMMTIMEOUTS& timeOuts) override {
    TimeOuts = timeOuts;
    return true;
  }
  bool ReopenPort() override { return true; }

  uint32_t Time = 0;
  uint32_t StartError = 0;
  struct Write {
    uint32_t Most;
    uint32_t Error = 0;
  };
  std::deque<Write> Writes;  // the results of the next writes; later ones succeed
  std::function<std::string(std::string_view)> Answer;
  std::string Reply;
  std::function<void()> BeforeRead;
  uint32_t MostRead = UINT32_MAX;
  bool IsNextReadEmpty = false;  // the read succeeds without data, as on a serial line
  bool IsDropped = false;        // the connection is broken

  std::string Received;
  std::vector<std::u16string> Documents;
  bool IsOpen = false;
  platform::COMMTIMEOUTS TimeOuts{};

 private:
  static bool Fail(uint32_t error) {
    platform::SetLastError(error);
    return false;
  }
};

}  // namespace vlm::testing
