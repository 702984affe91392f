#include "driver/modeldb/devmode/driver_devmode.h"

#include <algorithm>
#include <cstring>

#include "base/fixed_text.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/text/fields.h"

namespace thermdrv {
namespace {

// A model with the first protocol uses the second while Switch1 is set.
constexpr int kTwoWayWithSwitch = 12;
constexpr int kTwoWayPlain = 2;

uint16_t ModelGroupOf(std::string_view modelName) {
  constexpr std::string_view kSecondGroup[] = {"SATO CX108", "SATO CX200", "SATO CX208",
                                               "SATO CX210", "SATO CX212", "SATO CT400",
                                               "SATO CT410", "SATO DR300"};
  const bool second = std::ranges::any_of(
      kSecondGroup, [&](std::string_view name) { return CompareNoCase(name, modelName) == 0; });
  return second ? 410 : 100;
}

// Writes the words with which later builds recognise the layout of the private part.
void WriteDevModeTrailer(DriverDevMode& devMode) {
  DriverPrivatePart& own = devMode.Private;
  own.Four = 4;
  own.LanguageIndex = -1;
  own.ParamCount = static_cast<uint16_t>(std::size(own.Params));
  own.StringCount = static_cast<uint16_t>(std::size(own.CardImages));
  own.StringLength = sizeof own.CardImages[0];
  own.LeadingLength =
      offsetof(DriverPrivatePart, CardImages) - offsetof(DriverPrivatePart, Flip180);
  own.TrailerLayout = 1;
  std::memcpy(own.TrailerSignature, "TPMR", sizeof own.TrailerSignature);
  own.TrailerVersion = 0;
  own.CreatorVersion = 509;
  own.ModelGroup = ModelGroupOf(base::TextOf(own.ModelName));
  kCreatorTag.copy(own.CreatorTag, sizeof own.CreatorTag);
}

}  // namespace

void InitDefaultDevMode(DriverDevMode& devMode, std::u16string_view deviceName,
                        const PrinterModel* model) {
  devMode = {};
  platform::DEVMODEW& common = devMode.Public;
  DriverPrivatePart& own = devMode.Private;

  common.dmSpecVersion = kSpecVersion;
  common.dmDriverVersion = kDriverVersion;
  common.dmSize = kPublicSize;
  common.dmDriverExtra = kPrivateSize;
  for (int number = kJobParams.First; number < kJobParams.End(); ++number)
    SetDevModeParam(devMode, number, model ? model->JobDefaults[number] : 0);

  std::copy_n(deviceName.begin(), std::min(deviceName.size(), std::size(common.dmDeviceName)),
              common.dmDeviceName);
  common.dmFields = 0x56F0F;
  common.dmPaperSize = kUserDefinedPaper;
  common.dmDefaultSource = 4;
  common.dmColor = common.dmDuplex = common.dmTTOption = 1;
  std::copy_n(kUserDefinedName, std::size(kUserDefinedName), common.dmFormName);
  common.dmBitsPerPel = GetModelCapability(model, "GDIColors"_param) > 2 ? 4 : 1;

  kPrivateSignature.copy(own.Signature, sizeof own.Signature);
  own.LanguageIndex = -1;
  if (model) base::SetText(own.ModelName, model->PrinterName);
  WriteDevModeTrailer(devMode);
  own.Family = static_cast<uint16_t>(GetModelCapability(model, "AdvancedDlg"_param));
  own.ProtocolCode = static_cast<uint16_t>(GetModelCapability(model, "BiDir"_param));
  if (own.ProtocolCode == kTwoWayWithSwitch && GetDevModeParam(devMode, "Switch1"_param) != 0)
    own.ProtocolCode = kTwoWayPlain;
  StampDevModeChecksum(common);
}

const DriverDevMode* AsDriverDevMode(const platform::DEVMODEW* devMode) {
  const bool same = devMode && devMode->dmSpecVersion == kSpecVersion &&
                    devMode->dmDriverVersion == kDriverVersion && devMode->dmSize == kPublicSize &&
                    devMode->dmDriverExtra == kPrivateSize;
  return same ? reinterpret_cast<const DriverDevMode*>(devMode) : nullptr;
}

DriverDevMode* AsDriverDevMode(platform::DEVMODEW* devMode) {
  return const_cast<DriverDevMode*>(
      AsDriverDevMode(static_cast<const platform::DEVMODEW*>(devMode)));
}

bool IsSigned(const DriverDevMode& devMode) {
  return std::string_view(devMode.Private.Signature, sizeof devMode.Private.Signature) ==
         kPrivateSignature;
}

const DriverDevMode* AsFullPrivateDevMode(const platform::DEVMODEW* devMode) {
  const DriverDevMode* const own = AsDriverDevMode(devMode);
  return own && IsSigned(*own) ? own : nullptr;
}

}  // namespace thermdrv
