// Writes the queries of a brand to the diagnostic log.
#pragma once

#include <string_view>
#include "monitors/language/reports/log.h"

namespace vlm {

// The functions of this class are called by BrandHandler::Ask in each step. This base class writes
// nothing.
class QueryLog {
 public:
  virtual ~QueryLog() = default;

  // `elapsed` is the time since the beginning of the query in milliseconds.
  virtual void BeforeSend(uint32_t /*elapsed*/) {}
  virtual void AfterSend(bool /*success*/, uint32_t /*elapsed*/) {}
  // `reply` contains all data that was received so far, and `count` is the number of bytes in the
  // last read.
  virtual void AfterRead(bool /*success*/, std::string_view /*reply*/, size_t /*count*/) {}
  virtual void AfterPass(int /*pass*/, uint32_t /*elapsed*/) {}
  // A second read follows when the last one succeeded but returned no data.
  virtual void AfterSecondRead(bool /*success*/) {}
  virtual void NothingRead() {}
};

// The lines that most brands write. It lives as long as one status request.
class StatusRequestLog : public QueryLog {
 public:
  explicit StatusRequestLog(TLog& log);

  void AfterSend(bool success, uint32_t elapsed) override;
  void AfterRead(bool success, std::string_view reply, size_t count) override;
  void AfterSecondRead(bool success) override;
  void NothingRead() override;

 protected:
  TLog& FLog;

 private:
  const LogScope FScope;
};

}  // namespace vlm
