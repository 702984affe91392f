// The DEVMODE of this driver: the public part, then every job and printer setting that has no place
// there. Other builds of the driver wrote private parts of other lengths, which are read from their
// end (private_part.h).
//
// A DEVMODE that comes from outside is taken by its public part alone; dmSize + dmDriverExtra bytes
// of it must be there.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "base/crc.h"
#include "platform/devmode.h"

namespace thermdrv {

struct PrinterModel;

#pragma pack(push, 1)

// Printer commands that the user has written, for the start and end of document and page.
struct CustomCommands {
  uint16_t Kinds[4];  // 0 none, 1 a file's name, 2 command text, 3 plain text
  char Texts[4][80];
};

struct DriverPrivatePart {
  char Signature[4];  // "PRNP"
  uint8_t Unused[6];
  uint16_t Flip180;  // the page is turned by 180 degrees
  uint16_t Four;
  int16_t LanguageIndex;  // of the driver's windows
  CustomCommands Commands[2];
  uint16_t Family;        // the model's: see parameters/families.h
  uint16_t ProtocolCode;  // how the language monitor talks to the printer
  uint16_t DocumentSettings;
  uint16_t Checksum;
  char CardImages[4][80];
  int32_t Params[118];  // 300 to 417
  uint16_t ParamCount;
  uint16_t StringCount;
  uint16_t StringLength;
  uint16_t LeadingLength;  // from Flip180 up to CardImages
  char ModelName[32];
  uint16_t TrailerLayout;
  char TrailerSignature[4];  // "TPMR"
  uint16_t TrailerVersion;   // above 2: a label program made this DEVMODE (private mode)
  uint16_t CreatorVersion;
  uint16_t ModelGroup;
  char CreatorTag[9];
};

#pragma pack(pop)

struct DriverDevMode {
  platform::DEVMODEW Public;
  DriverPrivatePart Private;
};

inline constexpr uint16_t kPublicSize = sizeof(platform::DEVMODEW);
inline constexpr uint16_t kPrivateSize = sizeof(DriverPrivatePart);
inline constexpr size_t kDriverDevModeSize = kPublicSize + kPrivateSize;
static_assert(kDriverDevModeSize == 1753);
static_assert(offsetof(DriverDevMode, Private.Flip180) == 230 &&
              offsetof(DriverDevMode, Private.Family) == 892 &&
              offsetof(DriverDevMode, Private.Checksum) == 898 &&
              offsetof(DriverDevMode, Private.Params) == 1220 &&
              offsetof(DriverDevMode, Private.ModelName) == 1700 &&
              offsetof(DriverDevMode, Private.CreatorTag) == 1744);

inline constexpr uint16_t kSpecVersion = 0x401;
inline constexpr uint16_t kDriverVersion = 0x400;

// The paper number and name of a custom size. The numbers from 257 on are the printer's stocks.
inline constexpr int kUserDefinedPaper = 256;
inline constexpr char kUserDefinedName[] = "User defined";

enum Orientation : int16_t { DMORIENT_PORTRAIT = 1, DMORIENT_LANDSCAPE = 2 };

// Fills in the model's default settings; without a model, all settings are 0.
void InitDefaultDevMode(DriverDevMode& devMode, std::u16string_view deviceName,
                        const PrinterModel* model);

// True when any build of this driver wrote the DEVMODE. Any other DEVMODE is foreign: this driver
// cannot read its private part.
bool IsDriverDevMode(const platform::DEVMODEW& devMode);

// Casts a DEVMODE whose versions and sizes are those of this build; null for any other one.
DriverDevMode* AsDriverDevMode(platform::DEVMODEW* devMode);
const DriverDevMode* AsDriverDevMode(const platform::DEVMODEW* devMode);

// True when the private part has its signature and so holds settings.
bool IsSigned(const DriverDevMode& devMode);

// As AsDriverDevMode, but also null when the private part has no signature.
const DriverDevMode* AsFullPrivateDevMode(const platform::DEVMODEW* devMode);

// Copies the public part, whatever its version, and the private part if this driver wrote it.
// Returns the number of public bytes, or -1 when the source is no DEVMODE.
int CopyPublicDevMode(const platform::DEVMODEW* source, platform::DEVMODEW* destination);

// Copies the private part between two DEVMODEs of this driver, which may have different lengths.
// False when they belong to different kinds of printer; the private-mode word is copied even then.
bool CarryPrivatePart(const platform::DEVMODEW& source, platform::DEVMODEW& destination);

// False for a DEVMODE that is foreign or was changed without a new checksum. `checksum` receives
// the right checksum, unless the DEVMODE is foreign.
bool CheckDevModeChecksum(const platform::DEVMODEW& devMode, uint16_t* checksum = nullptr);

// Stores the checksum of a DEVMODE of this driver. Call it after every change.
void StampDevModeChecksum(platform::DEVMODEW& devMode);

// The CRC that the checksum uses, for printer languages that frame data with it.
inline uint16_t Crc16Update(const void* bytes, size_t length, uint16_t start) {
  return base::Crc16Xmodem(start, bytes, length);
}

}  // namespace thermdrv
