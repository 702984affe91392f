// The base of all printer handlers. A handler serves one protocol on one port: it carries the jobs
// of printers that speak it, asks them for their status and answers programs that talk with them.
//
// A brand's handler overrides the functions that its printers need.
#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "monitors/language/port/port.h"
#include "monitors/language/reports/job_component.h"
#include "monitors/language/reports/log.h"
#include "monitors/language/status/status_record.h"
#include "monitors/language/stream/hook_parsers.h"
#include "monitors/language/stream/stream_scanner.h"
#include "platform/printer_handle.h"

namespace vlm {

enum class HandlerActivity {
  None,
  PrinterInError,  // nothing is sent until the next call
  Writing,
  QueryingStatus,
};

class TPortHandlerClass : private StreamTarget {
 public:
  TPortHandlerClass(Port& port, TwoWayProtocolCode code);
  virtual ~TPortHandlerClass();
  TPortHandlerClass(const TPortHandlerClass&) = delete;
  TPortHandlerClass& operator=(const TPortHandlerClass&) = delete;

  // Returns the protocol in the header of the last job, or else the one for which the handler was
  // created.
  TwoWayProtocolCode EffectiveCode() const;

  // ---- Jobs. These functions work like a port monitor's. A start that fails leaves no document
  // open. `taken` may be less than the size of the data, or 0: the caller offers the rest again.
  virtual bool StartDocument(const char16_t* printerName, uint32_t jobId, uint32_t level,
                             const platform::DOC_INFO_1* document);
  virtual bool WritePortData(std::string_view data, size_t& taken) {
    return WriteToPort(data, taken);
  }
  // Returns false if the printer has not received the complete job.
  virtual bool EndDocument();

  // ---- Exchanges with the printer. Only the code that holds the port may call these.

  // Sends the data. Gives up when the port has accepted no bytes in `idleRetries` writes in a row.
  virtual bool SendToPrinter(std::string_view data, size_t& written, int idleRetries = 10,
                             uint32_t idleSleep = 10);
  // Reads the available bytes with a single call of the port.
  bool ReadFromPrinter(std::span<char> buffer, size_t& read);
  // Reads until there are no more bytes. Returns false if there were none.
  bool ReadReply(std::span<char> buffer, size_t& read);

  // The printer's status, or the last known one while the port is in use. `namedCode` is the
  // protocol that the request names, or 0.
  bool GetPrinterStatus(PrinterStatusRecord& record, int version, TwoWayProtocolCode namedCode);

  // Answers a request of this brand. Returns nullopt for other requests. If it fails, returns false
  // and sets the last error.
  virtual std::optional<bool> GetBrandValue(std::u16string_view name, std::span<char> output,
                                            size_t& returned);

 protected:
  // ---- Requirements of a printer for its port
  virtual bool IsPortSupported(TwoWayProtocolCode code) const = 0;
  virtual std::optional<platform::COMMTIMEOUTS> GetPortTimeouts(PortKind kind) const;
  virtual uint32_t GetChunkSize() const { return 0; }   // maximum size of a write; 0 for no limit
  virtual uint32_t GetChunkDelay() const { return 0; }  // milliseconds between chunks
  virtual size_t GetBlockSize() const { return 0; }     // data is sent in multiples of this size
  virtual bool RetryStartWhileBusy() const { return false; }
  // Returns whether the job continues after a failed write, which is then repeated.
  virtual bool RetryFailedWrite() const { return true; }

  // ---- Status. `status` does not change if the printer does not answer.
  virtual bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                    TwoWayProtocolCode code, int version) = 0;
  // During a job: `event` is the argument of a hook action, or kJobEndEvent. The job stops when the
  // activity becomes PrinterInError, and waits while `more` is false.
  virtual void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                         HandlerActivity& activity, int event, bool& more) = 0;
  static constexpr int kJobEndEvent = 4;
  virtual bool CanQueryStatus() const;
  virtual uint32_t StatusCacheTime() const { return 0; }  // how long an answer remains valid, in ms
  // Returns whether the printer sends its status without being asked. The status is then read
  // before data is written.
  virtual bool PollsStatusDuringJob() const { return false; }
  // Returns whether a status that the printer sends unasked is read before every write, even if
  // there is no status program.
  virtual bool ReadsStatusInline() const { return false; }
  // Fills the record from a status that the printer has sent unasked.
  virtual void ParseStatusReply(std::string_view /*reply*/, PrinterStatusRecord& /*record*/) {}

  // ---- The data of a job
  virtual void SetProtocolCode(TwoWayProtocolCode code) { FProtocolCode = code; }
  // Returns whether the brand's parser also reads jobs that begin with one of our own markers.
  virtual bool UsesBrandParser() const { return false; }
  // Executes the brand's own version of an action. Returns nullopt if the default version is to be
  // executed.
  virtual std::optional<HookResult> OnCallFunction(const HookAction& action);
  // Runs an action of a type that only the brand knows. False when the job is to wait.
  virtual bool PrinterSpecificCommand(int /*type*/, int /*argument*/) { return true; }
  // Returns the printer's report about its last labels. Sets `more` to false if the report has not
  // arrived yet.
  virtual std::string GetHookData(int /*argument*/, bool& /*more*/) { return {}; }
  // Returns the bytes to send instead of the data. `taken` is the number of replaced bytes. The
  // result is valid until the next call.
  virtual std::string_view FilterOutput(std::string_view data, size_t& taken);
  virtual void BeginJob() {}
  // Called after all data of the job was sent. Returns false if the printer has not accepted it.
  virtual bool FinishData() { return true; }
  // Returns whether the printer has confirmed all labels. In that case, a broken connection does
  // not make the job fail, because it would be printed again.
  virtual bool HasPrinterConfirmedJob() const { return false; }
  virtual void EndJob() {}
  virtual bool MustDeleteJob() const { return false; }  // after it was printed

  // ---- Services for brand handlers
  bool WriteToPort(std::string_view data, size_t& taken);
  bool SetJobStatusText(const std::u16string& text) const;
  // Stops sending the job. It remains in the queue with an error and this text.
  void BreakJob(const std::u16string& text);
  // Stops sending the job. The spooler prints it again from the start.
  void RestartJob();
  // Returns whether the current job was deleted, cancelled or restarted, or the spooler is being
  // stopped.
  bool IsJobStopped();
  // Sleeps. Returns early, with false, when the running job is stopped.
  bool Pause(uint32_t milliseconds);
  // Sends all data, and waits until the port has accepted it. Returns false if the port fails or
  // the job is stopped.
  bool SendAll(std::string_view data);
  void DrainPort();
  PrinterStatusRecord NewStatusRecord() const;
  void Publish(const PrinterStatusRecord& record) const;
  PrinterStatusRecord CachedStatus() const;
  void SetCachedStatus(const PrinterStatusRecord& record);
  // Returns whether the action of a marker is being executed or must be repeated.
  bool IsWaitingAtMarker() const { return FScanner.IsWaiting(); }
  std::string_view KeptBlock() const { return FScanner.KeptBlock(); }
  CSystem& System() const { return *FPort.System; }

  Port& FPort;
  TLog FLog;
  HandlerActivity FActivity = HandlerActivity::None;
  std::atomic<TwoWayProtocolCode> FProtocolCode;
  std::unique_ptr<TParseHandler> FHookParser = std::make_unique<TParseHandlerHook>();
  std::unique_ptr<TParseHandler> FBrandParser;

  // The fields of the last job header. They are kept until a job brings another one.
  uint16_t FHeaderVersion = 0;
  int16_t FStatusGating = 0;
  std::array<uint16_t, 2> FHeaderOptions{};

  // The running job.
  struct JobState {
    uint32_t Id = 0;
    platform::PrinterHandleGuard Printer;
    int32_t Number = 0;  // number from the label records
    int32_t LabelRecords = 0;
    int32_t Labels = 0;
    LabelRecordData LastLabels;
    bool HasReported = false;  // the printer has reported its labels, but the job is still waiting
    uint64_t BytesSent = 0;
    uint32_t LastSendTime = 0;
    int HiddenFailures = 0;
    bool MarkAsSent = true;
    bool Release = false;
    bool SkipFinalStatus = false;
    bool IsStopped = false;
    // Time at which the spooler was last asked whether the job is stopped.
    std::optional<uint32_t> LastLook;
  };
  JobState FJob;
  std::string FDocumentName;  // of the running or the last job
  // Filtered data that the port has not accepted yet. It is sent before any other data. A handler
  // that resends a job from its own copies discards it.
  std::string FUnsent;

 private:
  bool Send(std::string_view data, size_t& taken) override;
  HookResult RunHookAction(const HookAction& action) override;
  HookResult ReadHookRecord(const HookAction& action);
  void Report(JobEvent event, int16_t argument);

  bool HoldPortForJob();
  bool StartOnPort(uint32_t jobId, uint32_t level, const platform::DOC_INFO_1* document);
  bool SendNow(std::string_view data, size_t& sent);
  bool SendUnsent(size_t size);
  bool SendLeftovers();
  void FinishSpoolerJob() const;
  void UpdateStatus(int event, bool& more);
  void PollStatusBeforeWrite();

  std::atomic<TwoWayProtocolCode> FNamedProtocol = 0;  // the protocol in the job's header, or 0
  int32_t FProtocolMode = 0;
  StreamScanner FScanner;
  TJobComponent FReports;
  bool FIsStalled = false;
  uint32_t FLastWriteError = 0;

  mutable std::mutex FStatusLock;  // protects FStatus and FStatusTime, which any thread can read
  PrinterStatusRecord FStatus;
  std::optional<uint32_t> FStatusTime;

  uint32_t FLastStatusUpdate = 0;
  bool FIsPolled = true;
};

}  // namespace vlm
