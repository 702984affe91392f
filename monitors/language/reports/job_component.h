// Informs another program about a job. It writes report files to a folder from the job's header.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

#include "monitors/language/status/status_record.h"
#include "monitors/language/stream/hook_records.h"

namespace vlm {

enum class JobEvent : int16_t {
  Informed = 1,  // the monitor has read the job's header or a label's record
  Sent = 2,      // data went out, or the job ended
  SentPartly = 3,
  Failed = 4,  // sending failed, or the printer is in error
};

class TJobComponent {
 public:
  // Returns false if the header contains no existing folder. In that case, no reports are written.
  bool Begin(const JobHeaderRecord& header, std::u16string_view printerName);
  void End() { FFolder.clear(); }
  bool IsActive() const { return !FFolder.empty(); }

  // Sets the printer's report about its labels for the next report file.
  void SetReportData(std::string_view data);

  // Writes a report unless it would say the same as the last one.
  bool Report(int32_t jobNumber, JobEvent event, int16_t argument,
              const PrinterStatusRecord& status);

 private:
  struct Last {
    int32_t JobNumber = -1;
    JobEvent Event{-1};
    int16_t Argument = -1;
    int32_t Status = NothingKnown;
    size_t DataSize = 0;
    bool operator==(const Last&) const = default;
  };

  std::filesystem::path FFolder;
  std::string FHead;  // the beginning of each report
  std::string FData;
  Last FLast;
};

}  // namespace vlm
