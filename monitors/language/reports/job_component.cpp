#include "monitors/language/reports/job_component.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>

#include "base/fixed_text.h"
#include "base/text.h"
#include "platform/files.h"

namespace vlm {
namespace {

constexpr int32_t kUnchanged = -11;
constexpr size_t kMostData = 2052;

#pragma pack(push, 1)
struct ReportRecord {
  uint16_t HeaderSize = sizeof(ReportRecord);
  uint16_t DataSize = 0;
  char JobText[64]{};
  int16_t Argument = 0;
  int32_t JobNumber = 0;
  int16_t Event = 0;
  char Name[64]{};
  char Computer[32]{};
  int32_t Status = 0;
  int32_t StatusWords[19]{};
  uint8_t Unused252[116]{};
  char16_t PrinterName[256]{};
  uint8_t Unused880[258]{};
};
#pragma pack(pop)
static_assert(sizeof(ReportRecord) == 1138 && offsetof(ReportRecord, PrinterName) == 368);

std::filesystem::path ReportFolder(const JobHeaderRecord& header) {
  constexpr int16_t kLongestPrefix = 260;
  const std::string stored = header.Text(68, 260);
  const auto prefix = static_cast<int16_t>(header.Word(670));
  if (prefix > kLongestPrefix || stored.empty()) return {};
  if (prefix <= 0 || header.Version() <= 1) return platform::NativePath(base::DecodeBytes(stored));
  // The path is relative to the common data folder, which the job's computer may keep elsewhere.
  std::string rest = stored.substr(std::min<size_t>(prefix, stored.size()));
  std::ranges::replace(rest, '\\', '/');
  rest.erase(0, rest.find_first_not_of('/'));
  return platform::GetKnownFolder(platform::KnownFolder::CommonAppData) /
         base::ToUtf8(base::DecodeBytes(rest));
}

std::string ComputerName() {
  char name[256] = {};
  gethostname(name, sizeof name - 1);
  return name;
}

// Creates a new file "TEMxxxx.tmp". Returns its descriptor, or -1.
int CreateReportFile(const std::filesystem::path& folder) {
  for (unsigned number = 1; number <= UINT16_MAX; ++number) {
    char name[16];
    std::snprintf(name, sizeof name, "TEM%X.tmp", number);
    const int file = open((folder / name).c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (file >= 0 || errno != EEXIST) return file;
  }
  return -1;
}

}  // namespace

bool TJobComponent::Begin(const JobHeaderRecord& header, std::u16string_view printerName) {
  constexpr size_t kWithNames = 599;
  FData.clear();
  FLast = {};
  FFolder = ReportFolder(header);
  std::error_code ignored;
  if (FFolder.empty() || !std::filesystem::is_directory(FFolder, ignored)) {
    FFolder.clear();
    return false;
  }
  ReportRecord record;
  const bool hasNames = header.Size() >= kWithNames;
  base::SetText(record.JobText, header.Text(2, 64));
  if (hasNames) base::SetText(record.Name, header.Text(596, 64));
  base::SetText(record.Computer, hasNames ? header.Text(636, 32) : ComputerName());
  base::SetText(record.PrinterName, printerName);
  FHead.assign(reinterpret_cast<const char*>(&record), sizeof record);
  return true;
}

void TJobComponent::SetReportData(std::string_view data) {
  FData = data.substr(0, kMostData);
}

bool TJobComponent::Report(int32_t jobNumber, JobEvent event, int16_t argument,
                           const PrinterStatusRecord& status) {
  const Last now{jobNumber, event, argument, status.Status, FData.size()};
  if (!IsActive() || now == FLast) return false;
  const bool isUnchanged = now.Status == FLast.Status;
  ReportRecord record;
  std::memcpy(&record, FHead.data(), sizeof record);
  record.DataSize = static_cast<uint16_t>(FData.size());
  record.Argument = argument;
  record.JobNumber = jobNumber;
  record.Event = static_cast<int16_t>(event);
  record.Status = isUnchanged ? kUnchanged : status.Status;
  for (size_t i = 0; i < std::size(record.StatusWords); ++i) {
    const int16_t word = status.StatusWords[i];
    record.StatusWords[i] = isUnchanged && word != 0 ? kUnchanged : word;
  }
  const int file = CreateReportFile(FFolder);
  if (file < 0) return false;
  const std::string report =
      std::string(reinterpret_cast<const char*>(&record), sizeof record) + FData;
  const bool isWritten =
      write(file, report.data(), report.size()) == static_cast<ssize_t>(report.size());
  close(file);
  if (!isWritten) return false;
  FData.clear();
  FLast = now;
  return true;
}

}  // namespace vlm
