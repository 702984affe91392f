// The records by which a label program describes its job, stored unchanged. Their texts need not
// end with a NUL.
#pragma once

#include <cstddef>
#include <cstdint>

namespace thermdrv {

// The purpose of a label program's job; the values of LabelProgramMode.
enum ExportMode : int16_t {
  kExportGeneral = 0,
  kExportToForm = 1,
  kExportToSap = 2,
  kExportToNamedForm = 4,
};

#pragma pack(push, 1)

struct JobInfoRecord {
  uint16_t RecordLength;
  int16_t Mode;       // ExportMode
  char FormName[16];  // in kExportGeneral and kExportToNamedForm: the text before each page
  char PageSuffix[16];
  char ObjectPrefix[16];
  char QuantityHook[16];
  char ObjectSuffix[16];
  int16_t Variant;
  int16_t Unused[2];
  char DataPrefix[16];
  char DataSuffix[16];
  char CopyCountHook[16];
  char CutterHook[16];
  char NamedFormName[16];
};
static_assert(sizeof(JobInfoRecord) == 170);

// Describes a job that prints a form which is stored in the printer.
struct RecallInfoRecord {
  uint16_t RecordLength;
  int16_t Modes;
  int16_t Variant;
  char FormName[16];
  uint8_t Unused[244];
  uint8_t Options;  // bit 0: no language monitor listens
  uint8_t Unused2[255];
};
static_assert(sizeof(RecallInfoRecord) == 522 && offsetof(RecallInfoRecord, Options) == 266);

struct RfidTagRecord {
  uint16_t RecordLength;  // 0: the job writes no tags
  int16_t TagType;
  int16_t Size;
  int16_t Unused;
  int16_t RetryNum;
  int32_t Flags;
  int16_t TagsToStop;
  int16_t Switch15;
  uint8_t Unused2[126];
};
static_assert(sizeof(RfidTagRecord) == 144);

// Data that is passed on to the language monitor at the start of the job.
struct MonitorJobInfo {
  uint8_t Header[4];
  uint8_t Identity[586];
  uint8_t Word1[2];
  uint8_t Names[72];
  uint8_t Word2[2];
  uint8_t Unused[52];
};
static_assert(sizeof(MonitorJobInfo) == 718 && offsetof(MonitorJobInfo, Word2) == 664);

// Data that is passed on to the language monitor at the start of each label.
struct MonitorCountInfo {
  uint16_t RecordLength;
  uint32_t LabelId;
  uint32_t Quantity;
  int16_t StoreFields;  // the RFID fields that are read back and stored, one bit each
  int16_t StoreFormats[16];
  uint8_t Unused[96];
};
static_assert(sizeof(MonitorCountInfo) == 140);

#pragma pack(pop)

}  // namespace thermdrv
