// The data from the driver for the language monitor. It is contained in blocks behind the driver's
// markers. A block can be shorter than its record. Missing values are then 0 or empty.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace vlm {

// The record before the data of a job.
class JobHeaderRecord {
 public:
  explicit JobHeaderRecord(std::string_view payload) : FPayload(payload) {}

  // The version of a header without information about the job.
  static constexpr uint8_t kNoInformation = 0xFF;
  uint16_t Version() const { return Word(0); }
  bool HasInformation() const { return (Version() & 0xFF) != kNoInformation; }
  // Whether the job waits for a printer that is not ready. Only some brands use this.
  int16_t StatusGating() const { return static_cast<int16_t>(Word(66)); }
  std::string ProtocolName() const { return Text(588, 8); }

  // The following fields only exist in the longest header.
  std::u16string LogFolder() const;
  std::array<uint16_t, 2> Options() const;

  // Access to any field, for the job reports.
  size_t Size() const { return FPayload.size(); }
  uint16_t Word(size_t at) const;
  std::string Text(size_t at, size_t longest) const;  // ends at the terminator

 private:
  std::string_view FPayload;
};

// The record before each label.
struct LabelRecordData {
  int32_t JobNumber = 0;
  int32_t Labels = 0;
  int16_t ReportDataMask = 0;  // requested information about the label; 0 for none
  std::array<int16_t, 4> DataTypes{};

  // The version is that of the job's header.
  static LabelRecordData Read(std::string_view payload, uint16_t version);
};

}  // namespace vlm
