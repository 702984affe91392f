#include "platform/direct_printers.h"

#include <algorithm>

#include "platform/internal/service/service.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/print_keys.h"
#include "platform/monitor_client.h"
#include "platform/names.h"
#include "platform/printer_handle.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

constexpr char16_t kDriver[] = u"ORV Direct";

DirectPrinter Read(const std::u16string& name) {
  const std::u16string key = PrinterKey(name);
  return {name, PortOfPrinter(name), ReadText(key, kCommentValue), ReadText(key, kProtocolValue),
          IsPrinterPaused(name)};
}

}  // namespace

bool SetUpDirectPrinter(const DirectPrinter& printer) {
  if (!IsStorableName(printer.Name) || printer.Name.find(u',') != printer.Name.npos)
    return Fail(ERROR_INVALID_PRINTER_NAME);
  const auto service = SpoolerService::Get();
  if (RegistryKeyExists(PrinterKey(printer.Name))) {
    if (!IsDirectPrinter(printer.Name)) return Fail(ERROR_PRINTER_ALREADY_EXISTS);
    if (Read(printer.Name) == printer) return true;
  }
  if (!printer.Port.empty() && !service->FindPortMonitor(printer.Port))
    return Fail(ERROR_UNKNOWN_PORT);
  if (!RegistryKeyExists(DriverKey(kDriver)) &&
      !AddPrinterDriverW({.pName = kDriver, .pMonitorName = kLanguageMonitor}))
    return false;

  const NamedRegistryValue values[] = {
      {kDriverValue, RegistryValue::Text(kDriver)},
      {kPortValue, RegistryValue::Text(printer.Port)},
      {kCommentValue, RegistryValue::Text(printer.Comment)},
      {kProtocolValue, RegistryValue::Text(printer.Protocol)},
      {kPausedValue, RegistryValue::Dword(printer.Paused)},
  };
  if (const uint32_t error = WriteRegistry(PrinterKey(printer.Name), values)) return Fail(error);
  service->Wake(printer.Port);
  return true;
}

std::vector<DirectPrinter> DirectPrinters() {
  std::vector<DirectPrinter> printers;
  for (const std::u16string& name : RegistrySubkeys(PrintersKey()))
    if (IsDirectPrinter(name)) printers.push_back(Read(name));
  return printers;
}

std::optional<std::u16string> ProtocolOfDirectPrinter(std::u16string_view name) {
  const auto value = ReadRegistry(PrinterKey(name), kProtocolValue);
  return value ? value->AsText() : std::nullopt;
}

std::vector<SpoolerJob> SpoolerJobs() {
  const JobStore store;
  std::vector<SpoolerJob> jobs;
  for (const uint32_t id : store.Ids()) {
    if (const auto job = store.Find(id))
      jobs.push_back({id, job->Printer, job->Document, job->StatusText, StatusOf(*job), job->Size,
                      store.IsOwn(id)});
  }
  return jobs;
}

std::optional<SpoolerJob> QueueRawJob(const std::u16string& printerName, std::u16string document,
                                      std::string_view bytes,
                                      const std::function<void()>& beforeEnd) {
  // Replaces "|", because the port monitor would interpret the text behind it as an address for the
  // job.
  std::ranges::replace(document, u'|', u'_');
  const DOC_INFO_1 info{document.c_str(), nullptr, u"RAW"};

  // If the job is not ended, closing the printer deletes it.
  const PrinterHandleGuard printer(printerName.c_str());
  const uint32_t id = printer ? StartDocPrinterW(printer.Get(), 1, &info) : 0;
  if (id == 0) return std::nullopt;
  constexpr size_t kPiece = 1 << 24;
  for (size_t done = 0; done < bytes.size(); done += kPiece) {
    const std::string_view piece = bytes.substr(done, kPiece);
    const auto size = static_cast<uint32_t>(piece.size());
    if (!WritePrinter(printer.Get(), piece.data(), size, nullptr)) return std::nullopt;
  }
  beforeEnd();
  if (!EndDocPrinter(printer.Get())) return std::nullopt;
  return SpoolerJob{.Id = id,
                    .Printer = printerName,
                    .Document = std::move(document),
                    .Size = bytes.size(),
                    .IsOwn = true};
}

}  // namespace platform
