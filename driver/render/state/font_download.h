// A font on its way into the printer's memory: first the headers of all characters, then their
// bitmaps, and for some printers all of it again turned by a quarter.
#pragma once

#include <cstdint>

namespace thermdrv {

#pragma pack(push, 1)

struct FontDownloadParams {
  uint16_t RecordLength;
  int16_t Slot;
  char Name[33];
  int16_t Width;
  int16_t Height;
  int16_t FontId;
  uint16_t HeaderSize;  // answered
  int16_t HasBaseline;
  int16_t Baseline;
  int16_t Offset;
  uint8_t Unused[2];
};
static_assert(sizeof(FontDownloadParams) == 53);

#pragma pack(pop)

struct FontDownload {
  enum class Pass { Idle, Headers, Bitmaps };

  Pass State = Pass::Idle;
  FontDownloadParams Params{};
  int32_t FontId = 0;
  int32_t DataOffset = 0;
  int32_t LastChar = 0;  // stays after the download, and marks the job as one
  bool Rotated = false;
};

}  // namespace thermdrv
