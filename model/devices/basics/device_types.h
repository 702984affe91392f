// The enumerations of the device model. Their numbers are stored in the devices catalogue and in
// users' files, so their order is fixed.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

enum class TzelDeviceType { zeldtGDIPrinter, zeldtDirectPrinter, zeldtFLLaser, zeldtDPLLaser };
using TzelDeviceTypes = TSet<TzelDeviceType>;

// The state of a device in a device list. A device that is being deleted is still in the list, but
// is not saved.
enum class TzelDeviceIntStatus { zeldisNew, zeldisExisting, zeldisDeleting };

enum class TzelDevicePortType {
  zeldptTCP,
  zeldptUSB,
  zeldptSerial,
  zeldptParallel,
  zeldptUNC,
  zeldptWindows,
  zeldptFile,
  zeldptFLTCPPort,
  zeldptDPLPort,
  zeldptDPLUSBPort,
};
using TzelDevicePortTypes = TSet<TzelDevicePortType>;

enum class TzelDeviceLabelSensor {
  zellsDefault,  // not chosen yet
  zellsContinuous,
  zellsReflexTop,
  zellsGap,
  zellsReflexBottom,
};

enum class TzelDeviceCharacteristic { zelcDoubleSided, zelcColor, zelcTextile };

enum class TzelDeviceMemory {
  zelmNoCard,
  zelmDefault,
  zelmCF,
  zelmUSB,
  zelmIFFS,
  zelmExtCF,
  zelmPCMCIA,
  zelmSD,
};

enum class TzelDeviceOptionFamily : uint8_t {
  zeloTearOff,
  zeloPeelOff,
  zeloCutter,
  zeloApplicator,
  zeloRibbonSaver,
  zeloRewinder,
  zeloBarcodeVerifier,
  zelPauseAdapter,
  zeloMiscellanous,
  zeloPerforator,
  zeloDispensingModule,
  zeloLaserPeripheral,
  zeloFLLaserPeripheral,
  zeloDPLLaserPeripheral,
  zeloBeltApplicator,
  zeloLaserEnclosure,
};
using TzelDeviceOptionsFamilies = TSet<TzelDeviceOptionFamily>;
// Represents "no family". It cannot be a member of TzelDeviceOptionsFamilies.
inline constexpr TzelDeviceOptionFamily kNoOptionFamily{255};

// The position of media that is narrower than the print head.
enum class TzelDeviceOrientation { zeloLeft, zeloCenter, zeloRight };

enum class TzelDevicesRotations {
  zelPRot0degrees,
  zelPRot90degrees,
  zelPRot180degrees,
  zelPRot270degrees,
};
inline constexpr const char* kDevicesRotationNames[] = {"zelPRot0degrees", "zelPRot90degrees",
                                                        "zelPRot180degrees", "zelPRot270degrees"};

// A printer's board, oldest first.
enum class TzelDeviceElectronic {
  zeleBoard0,
  zeleBoard1,
  zeleBoard2,
  zeleBoard3,
  zeleBoard4,
  zeleBoard5,
  zeleBoard6,
  zeleBoard7,
  zeleBoard8,
  zeleBoard9,
};

// Width and height in millimetres; -1 for a length that has no value yet.
struct TzelPrintDimension {
  double Width = 0;
  double Height = 0;
  int64_t MediaID = 0;
};

}  // namespace orv
