// The state of a font download to the printer: first the headers of all characters, then their
// bitmaps. Some printers need both once more, rotated by a quarter turn.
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
  uint16_t HeaderSize;  // filled in by the driver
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
  int32_t LastChar = 0;  // kept after the download, to mark the job as a font download
  bool Rotated = false;
};

}  // namespace thermdrv
