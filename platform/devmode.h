// The settings of a print job, which applications, the spooler and drivers pass to each other. The
// public part is followed by the driver's private settings: dmDriverExtra bytes, beginning at the
// offset dmSize.
#pragma once

#include <cstddef>
#include <cstdint>

namespace platform {

struct DEVMODEW {
  char16_t dmDeviceName[32];
  uint16_t dmSpecVersion;
  uint16_t dmDriverVersion;
  uint16_t dmSize;
  uint16_t dmDriverExtra;
  uint32_t dmFields;
  int16_t dmOrientation;
  int16_t dmPaperSize;
  int16_t dmPaperLength;  // tenths of a millimetre, as is the width
  int16_t dmPaperWidth;
  int16_t dmScale;
  int16_t dmCopies;
  int16_t dmDefaultSource;
  int16_t dmPrintQuality;
  int16_t dmColor;
  int16_t dmDuplex;
  int16_t dmYResolution;
  int16_t dmTTOption;
  int16_t dmCollate;
  char16_t dmFormName[32];
  uint16_t dmLogPixels;
  uint32_t dmBitsPerPel;
  uint8_t Reserved[48];
};
static_assert(sizeof(DEVMODEW) == 220 && offsetof(DEVMODEW, dmFields) == 72 &&
              offsetof(DEVMODEW, dmFormName) == 102 && offsetof(DEVMODEW, dmBitsPerPel) == 168);

// Flags for the public fields of a DEVMODEW that are set.
enum DevModeField : uint32_t {
  DM_ORIENTATION = 0x1,
  DM_PAPERSIZE = 0x2,
  DM_PAPERLENGTH = 0x4,
  DM_PAPERWIDTH = 0x8,
  DM_SCALE = 0x10,
  DM_COPIES = 0x100,
  DM_DEFAULTSOURCE = 0x200,
  DM_PRINTQUALITY = 0x400,
  DM_COLOR = 0x800,
  DM_DUPLEX = 0x1000,
  DM_YRESOLUTION = 0x2000,
  DM_TTOPTION = 0x4000,
  DM_COLLATE = 0x8000,
  DM_FORMNAME = 0x10000,
  DM_BITSPERPEL = 0x40000,
};

}  // namespace platform
