#include "platform/testing/print.h"

#include <chrono>
#include <random>
#include <thread>
#include <vector>

#include "base/crc.h"
#include "platform/printer_handle.h"

namespace platform::testing {

uint32_t Print(const std::u16string& name, std::string_view data, const char16_t* document) {
  const PrinterHandleGuard printer(name.c_str());
  const DOC_INFO_1 info{document, nullptr, u"RAW"};
  const uint32_t job = StartDocPrinterW(printer.Get(), 1, &info);
  if (job == 0) return 0;
  constexpr size_t kPiece = 50000;
  while (!data.empty()) {
    const auto piece = data.substr(0, kPiece);
    uint32_t written = 0;
    if (!WritePrinter(printer.Get(), piece.data(), static_cast<uint32_t>(piece.size()), &written))
      return 0;
    data.remove_prefix(written);
  }
  return EndDocPrinter(printer.Get()) ? job : 0;
}

std::optional<uint32_t> JobStatusOf(const std::u16string& name, uint32_t jobId) {
  const PrinterHandleGuard printer(name.c_str());
  std::vector<JOB_INFO_1> buffer(20);
  uint32_t needed = 0;
  const auto size = static_cast<uint32_t>(buffer.size() * sizeof buffer[0]);
  if (!GetJobW(printer.Get(), jobId, 1, buffer.data(), size, &needed)) return std::nullopt;
  return buffer[0].Status;
}

uint32_t CountJobs(const std::u16string& name) {
  const PrinterHandleGuard printer(name.c_str());
  std::vector<JOB_INFO_1> buffer(1000);
  uint32_t needed = 0, count = 0;
  const auto size = static_cast<uint32_t>(buffer.size() * sizeof buffer[0]);
  EnumJobsW(printer.Get(), buffer.data(), size, &needed, &count);
  return count;
}

bool WaitForJobStatus(const std::u16string& name, uint32_t jobId, uint32_t status) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (std::chrono::steady_clock::now() < end) {
    const auto now = JobStatusOf(name, jobId);
    if (status == 0 ? !now : now && (*now & status) != 0) return true;
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  return false;
}

bool ControlJob(const std::u16string& name, uint32_t jobId, uint32_t control) {
  return SetJobW(PrinterHandleGuard(name.c_str()).Get(), jobId, 0, nullptr, control);
}

std::string SomeData(size_t size, uint32_t seed) {
  std::mt19937 random(seed);
  std::string data(size, '\0');
  for (char& byte : data) byte = static_cast<char>(random());
  return data;
}

std::string Brief(std::string_view data) {
  constexpr size_t kShort = 60;
  if (data.size() <= kShort) return std::string(data);
  return std::to_string(data.size()) + " bytes with CRC " +
         std::to_string(base::Crc32(0, data.data(), data.size()));
}

std::vector<std::string> Brief(const std::vector<std::string>& jobs) {
  std::vector<std::string> brief;
  for (const std::string& job : jobs) brief.push_back(Brief(job));
  return brief;
}

}  // namespace platform::testing
