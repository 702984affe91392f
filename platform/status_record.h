// The status of a printer in the format for status programs. Each version of the record begins with
// the fields of the previous one.
#pragma once

#include <cstddef>
#include <cstdint>

namespace platform {

#pragma pack(push, 1)

struct PrinterStatusRecord {
  uint32_t Size = sizeof(PrinterStatusRecord);
  char DocumentName[32]{};
  int32_t Status = 0;  // StatusCode, or a code of the printer's own
  int32_t Labels = 0;
  uint8_t Unused44[4]{};
  int16_t StatusWords[20]{};  // the status again, then further conditions or levels
  char PrinterName[32]{};
  uint8_t Unused120[4]{};
  uint32_t ReaderFlags = 0;  // in shared memory, for the status program's own use
  uint32_t FrameSize = 0;
  uint8_t Frame[128]{};  // the printer's reply, from some brands
  uint16_t IsPublished = 0;
  char16_t WidePrinterName[256]{};
  uint8_t Unused774[64]{};

  void SetStatus(int32_t status) {
    Status = status;
    StatusWords[0] = static_cast<int16_t>(status);
  }
};

#pragma pack(pop)

static_assert(sizeof(PrinterStatusRecord) == 838 && offsetof(PrinterStatusRecord, Status) == 36 &&
              offsetof(PrinterStatusRecord, StatusWords) == 48 &&
              offsetof(PrinterStatusRecord, PrinterName) == 88 &&
              offsetof(PrinterStatusRecord, ReaderFlags) == 124 &&
              offsetof(PrinterStatusRecord, IsPublished) == 260);

namespace status {

// A printer's status. Our own printers report an error as a letter, whose character code is then
// stored instead.
enum StatusCode : int32_t {
  Ready = 0,
  Offline = 1,  // the printer answers but does not print
  NoAnswer = -1,
  Printing = -3,
  NothingKnown = -6,
  PortNotSupported = -10,
};

}  // namespace status
}  // namespace platform
