#include "platform/internal/monitors/port_connection.h"

#include <atomic>
#include <optional>
#include <system_error>

#include "base/file_lock.h"
#include "base/scope_guard.h"
#include "platform/entry_point.h"
#include "platform/internal/store/job_store.h"
#include "platform/job_outcome.h"
#include "platform/spooler.h"

namespace platform {
namespace {

thread_local bool IsAskingHere = false;

}  // namespace

PrinterQuestion::PrinterQuestion() {
  IsAskingHere = true;
}

PrinterQuestion::~PrinterQuestion() {
  IsAskingHere = false;
}

// The port as the language monitor sees it. It passes the calls on to the port monitor.
struct PortGate {
  PortConnection& Connection;
  std::u16string Port;
  Handle Inner = nullptr;
  std::atomic<bool> InUse = false;  // true from the start of a document to its end
  std::optional<base::FileLock> Document;
  uint32_t JobId = 0;  // the open document's job; 0 for a mere status request

  const MONITOR2& Table() const { return Connection.FPortMonitor->Table(); }

  template <typename F>
  void Note(F note) const {
    const std::lock_guard guard(Connection.FLock);
    if (JobId != 0 && Connection.FDelivery.JobId == JobId) note(Connection.FDelivery);
  }

  // Decides whether the job begins, and stores that before its first byte is sent. If the program
  // dies later, the job is not printed again automatically, which could print labels twice. Returns
  // false when the job is called off, for example because it was paused, or when this cannot be
  // stored.
  bool NoteBegin() const {
    bool begins = false;
    try {
      JobStore().Change(JobId, [&](JobRecord& job) {
        // An earlier write has stored that the job begins, but the port took nothing.
        if (job.State == JobState::Printing) job.State = JobState::Starting;
        begins = !IsCalledOff(job);
        if (begins && job.State == JobState::Starting) job.State = JobState::Printing;
      });
    } catch (const std::system_error&) {
      return Fail(ERROR_NOT_READY);
    }
    if (begins) return true;
    Connection.GiveUp(JobId);
    return Fail(ERROR_PRINT_CANCELLED);
  }

  // Opens the port again for each document, because it may have been deleted and added in the
  // meantime.
  bool Reopen() {
    Close();
    return Table().pfnOpenPort(Connection.FPortMonitor->Context(), Port.c_str(), &Inner) &&
           (Inner || Fail(ERROR_UNKNOWN_PORT));
  }

  bool Close() {
    const Handle inner = std::exchange(Inner, nullptr);
    return !inner || !Table().pfnClosePort || Table().pfnClosePort(inner);
  }

  static PortGate& Of(Handle port) { return *static_cast<PortGate*>(port); }

  static bool Open(Handle connection, const char16_t* name, Handle* port) {
    if (!connection || !name || !port) return Fail(ERROR_INVALID_PARAMETER);
    *port = new PortGate{*static_cast<PortConnection*>(connection), name};
    return true;
  }

  static bool StartDoc(Handle port, const char16_t* printerName, uint32_t jobId, uint32_t level,
                       const DOC_INFO_1* document) {
    PortGate& gate = Of(port);
    if (gate.InUse.exchange(true)) return Fail(ERROR_BUSY);
    base::ScopeGuard release([&] {
      gate.Document.reset();
      gate.InUse = false;
    });
    gate.Document = base::FileLock::Try(JobStore().DocumentLockPath(gate.Port));
    if (!gate.Document) return Fail(ERROR_BUSY);
    gate.JobId = jobId;
    if (!gate.Reopen() ||
        !gate.Table().pfnStartDocPort(gate.Inner, printerName, jobId, level, document))
      return false;
    release.Dismiss();
    return true;
  }

  static bool Write(Handle port, const void* data, uint32_t size, uint32_t* written) {
    const PortGate& gate = Of(port);
    if (!written) return Fail(ERROR_INVALID_PARAMETER);
    *written = 0;
    if (!gate.InUse) return Fail(ERROR_INVALID_HANDLE);
    bool isClosed = false, begins = false, nothingOut = false;
    gate.Note([&](const auto& delivery) {
      isClosed = delivery.Broken || delivery.GivenUp;
      begins = !delivery.HasBegun && size > 0 && !IsAskingHere;
      nothingOut = delivery.Taken == 0;
    });
    if (isClosed) return Fail(ERROR_WRITE_FAULT);
    // While a printer takes nothing, a monitor may repeat its writes for a long time.
    if ((begins || nothingOut) && IsJobDeleted(gate.JobId)) return Fail(ERROR_PRINT_CANCELLED);
    if (begins && !gate.NoteBegin()) return false;
    // A port may wait in the middle of the data. So the job counts as begun during its first write,
    // but not while writes to a printer that takes nothing are repeated.
    if (begins) gate.Note([](auto& delivery) { delivery.HasBegun = !delivery.WasOffered; });
    SetLastError(ERROR_SUCCESS);
    const bool success = gate.Table().pfnWritePort(gate.Inner, data, size, written);
    const uint32_t error = GetLastError();
    gate.Note([&](auto& delivery) {
      delivery.Taken += *written;
      if (begins) {
        delivery.HasBegun = *written > 0;
        delivery.WasOffered = true;
      }
      if (success || size == 0 || error == ERROR_NOT_READY || error == ERROR_BUSY) return;
      // Data that was sent before may be lost together with the connection, so it makes no sense to
      // send the rest.
      delivery.Broken = delivery.Taken > 0;
      delivery.Error = error;
    });
    return success;
  }

  static bool Read(Handle port, void* buffer, uint32_t size, uint32_t* read) {
    const PortGate& gate = Of(port);
    return gate.InUse ? gate.Table().pfnReadPort(gate.Inner, buffer, size, read)
                      : Fail(ERROR_INVALID_HANDLE);
  }

  static bool EndDoc(Handle port) {
    PortGate& gate = Of(port);
    if (!gate.InUse) return Fail(ERROR_INVALID_HANDLE);
    SetLastError(ERROR_SUCCESS);
    const bool success = gate.Table().pfnEndDocPort(gate.Inner);
    const uint32_t error = GetLastError();
    gate.Note([&](auto& delivery) {
      if (success) return;
      delivery.Broken = true;
      if (delivery.Error == ERROR_SUCCESS) delivery.Error = error;
    });
    gate.Document.reset();
    gate.InUse = false;
    return success;
  }

  static bool ClosePort(Handle port) {
    const std::unique_ptr<PortGate> gate(static_cast<PortGate*>(port));
    if (gate->InUse) EndDoc(port);
    return gate->Close();
  }

  static bool SetTimeOuts(Handle port, const COMMTIMEOUTS* timeOuts, uint32_t reserved) {
    const PortGate& gate = Of(port);
    return gate.Inner ? gate.Table().pfnSetPortTimeOuts(gate.Inner, timeOuts, reserved)
                      : Fail(ERROR_INVALID_HANDLE);
  }
};

PortConnection::PortConnection(std::u16string port, std::u16string printer,
                               std::shared_ptr<Monitor> portMonitor,
                               std::shared_ptr<Monitor> language)
    : FPort(std::move(port)),
      FPrinter(std::move(printer)),
      FPortMonitor(std::move(portMonitor)),
      FLanguage(std::move(language)),
      FGateTable{} {
  const MONITOR2& table = FPortMonitor->Table();
  FGateTable.cbSize = sizeof FGateTable;
  FGateTable.pfnOpenPort = kEntryPoint<PortGate::Open>;
  FGateTable.pfnStartDocPort = kEntryPoint<PortGate::StartDoc>;
  FGateTable.pfnWritePort = kEntryPoint<PortGate::Write>;
  if (table.pfnReadPort) FGateTable.pfnReadPort = kEntryPoint<PortGate::Read>;
  FGateTable.pfnEndDocPort = kEntryPoint<PortGate::EndDoc>;
  FGateTable.pfnClosePort = kEntryPoint<PortGate::ClosePort>;
  if (table.pfnSetPortTimeOuts) FGateTable.pfnSetPortTimeOuts = kEntryPoint<PortGate::SetTimeOuts>;
}

std::shared_ptr<PortConnection> PortConnection::Open(std::u16string port, std::u16string printer,
                                                     std::shared_ptr<Monitor> portMonitor,
                                                     std::shared_ptr<Monitor> language) {
  const MONITOR2& table = portMonitor->Table();
  if (!table.pfnOpenPort || !table.pfnStartDocPort || !table.pfnWritePort || !table.pfnEndDocPort) {
    SetLastError(ERROR_INVALID_PRINT_MONITOR);
    return nullptr;
  }
  std::shared_ptr<PortConnection> connection(new PortConnection(
      std::move(port), std::move(printer), std::move(portMonitor), std::move(language)));
  const char16_t* const name = connection->FPort.c_str();
  const bool open =
      connection->FLanguage
          ? connection->FLanguage->Table().pfnOpenPortEx(
                connection->FLanguage->Context(), connection.get(), name,
                connection->FPrinter.c_str(), &connection->FTop, &connection->FGateTable)
          : PortGate::Open(connection.get(), name, &connection->FTop);
  if (open && connection->FTop) return connection;
  connection->FTop = nullptr;
  return nullptr;
}

PortConnection::~PortConnection() {
  if (FTop && Top().pfnClosePort) Top().pfnClosePort(FTop);
}

PortConnection::Delivery PortConnection::LastDelivery() const {
  const std::lock_guard guard(FLock);
  return FDelivery;
}

void PortConnection::BeginJob(uint32_t jobId) {
  const std::lock_guard guard(FLock);
  FDelivery = {.JobId = jobId};
}

void PortConnection::GiveUp(uint32_t jobId) {
  const std::lock_guard guard(FLock);
  if (FDelivery.JobId == jobId) FDelivery.GivenUp = true;
}

void PortConnection::Refuse(uint32_t jobId, std::string reason) {
  const std::lock_guard guard(FLock);
  if (FDelivery.JobId != jobId) return;
  FDelivery.GivenUp = FDelivery.Broken = true;
  FDelivery.Refusal = std::move(reason);
}

void PortConnection::Confirm(uint32_t jobId) {
  const std::lock_guard guard(FLock);
  if (FDelivery.JobId == jobId && !FDelivery.GivenUp) FDelivery.Broken = false;
}

}  // namespace platform
