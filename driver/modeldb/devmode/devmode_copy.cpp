// DEVMODEs that come from applications, stored settings and other builds of the driver.
#include <algorithm>
#include <cstring>
#include <vector>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/devmode/private_part.h"

namespace thermdrv {
namespace {

using platform::DEVMODEW;

constexpr std::string_view kCreatorTags[] = {kCreatorTag, "VESKLabel"};
constexpr size_t kTagSize = kCreatorTag.size();
constexpr uint16_t kLeastPrivateSize = 29;

const char* Bytes(const DEVMODEW& devMode) {
  return reinterpret_cast<const char*>(&devMode);
}

// Converts parameters that older builds stored under other numbers or with other values.
void ConvertOlderParams(const PrivatePart<const DEVMODEW>& from, PrivatePart<DEVMODEW>& to) {
  const int count = from.ParamCount();
  const int family = to.Family();
  if (count == 94) {
    for (int number = 380; number <= 390; ++number) to.SetParam(number, from.Param(number + 3));
    for (int number = 391; number <= 393; ++number) to.SetParam(number, from.Param(number - 11));
  }
  if (family == 243 && (count < 96 || from.Param(396) == 0)) {
    to.SetParam(396, 1);
    for (int number = 370; number <= 372; ++number) {
      const int32_t value = to.Param(number);
      constexpr int32_t kFirstValues[] = {0, 65, 70, 75};
      if (value >= 1 && value <= 3) to.SetParam(number, kFirstValues[value]);
      if (value >= 4 && value <= INT32_MAX - 76) to.SetParam(number, value + 76);
    }
  }
  if (count < 97 && family == 209 && from.Param(312) != 0) to.SetParam(395, 1);
  if (count <= 97 && family == 238)
    to.SetParam(333, static_cast<int32_t>(static_cast<uint32_t>(from.Param(333)) * 10));
  if (from.Family() == 512 && from.ProtocolCode() == 20) to.SetParam(370, 1);
}

void CopyStrings(const PrivatePart<const DEVMODEW>& from, PrivatePart<DEVMODEW>& to) {
  const int length = to.StringLength();
  if (length == 0) return;
  for (int i = 0; i < std::min(from.StringCount(), to.StringCount()); ++i) {
    std::memcpy(to.String(i), from.String(i), std::min(length, from.StringLength()));
    to.String(i)[length - 1] = 0;
  }
}

// Whether parameters have the same meaning for both printers: the same model, or some related ones.
bool SettingsAgree(const PrivatePart<const DEVMODEW>& from, const PrivatePart<DEVMODEW>& to) {
  if (from.ModelName() == to.ModelName()) return true;
  constexpr int kRelatedFamilies[] = {210, 216, 516, 522};
  return from.Family() == to.Family() && from.ProtocolCode() == to.ProtocolCode() &&
         std::ranges::find(kRelatedFamilies, from.Family()) != std::end(kRelatedFamilies);
}

}  // namespace

bool IsDriverDevMode(const DEVMODEW& devMode) {
  if (devMode.dmSize != kPublicSize || devMode.dmDriverExtra < kLeastPrivateSize) return false;
  if (!std::string_view(Bytes(devMode) + kPublicSize, devMode.dmDriverExtra)
           .starts_with(kPrivateSignature))
    return false;
  const char* const tag = Bytes(devMode) + kPublicSize + devMode.dmDriverExtra - kTagSize;
  for (size_t i = 0; i < kTagSize; ++i)
    if (tag[i] != kCreatorTags[0][i] && tag[i] != kCreatorTags[1][i]) return false;
  return true;
}

int CopyPublicDevMode(const DEVMODEW* source, DEVMODEW* destination) {
  if (!source || !destination) return -1;
  const auto versionOfSize = [](const DEVMODEW& devMode) -> uint16_t {
    switch (devMode.dmSize) {
      case 188:
        return 0x320;
      case 212:
        return 0x400;
      case 220:
        return kSpecVersion;
      default:
        return devMode.dmSpecVersion;
    }
  };
  if (versionOfSize(*source) == 0) return -1;

  // Between the name and the settings stand the versions and sizes, which the destination keeps.
  // Older DEVMODEs end before this one's last fields.
  constexpr int kVersionsAt = offsetof(DEVMODEW, dmSpecVersion);
  constexpr int kSettingsAt = offsetof(DEVMODEW, dmFields);
  const int copied = std::min({source->dmSize, destination->dmSize, kPublicSize});
  auto* const to = reinterpret_cast<char*>(destination);
  std::memcpy(to, source, std::min(copied, kVersionsAt));
  if (copied > kSettingsAt)
    std::memcpy(to + kSettingsAt, Bytes(*source) + kSettingsAt, copied - kSettingsAt);
  const uint16_t version = versionOfSize(*destination);
  destination->dmSpecVersion = version == 0 ? 0xFFFF : version;

  if (IsDriverDevMode(*source)) CarryPrivatePart(*source, *destination);
  StampDevModeChecksum(*destination);
  return copied;
}

bool CarryPrivatePart(const DEVMODEW& source, DEVMODEW& destination) {
  if (!IsDriverDevMode(source) || !IsDriverDevMode(destination)) return false;
  const PrivatePart<const DEVMODEW> from(source);
  PrivatePart<DEVMODEW> to(destination);
  to.SetMode(from.Mode());
  if (from.Signature() != "TPMR" || to.Signature() != "TPMR" || from.Layout() != to.Layout())
    return false;
  if (!from.IsWhole() || !to.IsWhole()) return false;
  to.SetFlip180(from.Flip180());
  if (!SettingsAgree(from, to)) return false;

  for (int i = 0; i < std::min(from.ParamCount(), to.ParamCount()); ++i)
    to.SetParam(300 + i, from.Param(300 + i));
  ConvertOlderParams(from, to);
  CopyStrings(from, to);
  const int leading = std::min(from.LeadingLength(), to.LeadingLength());
  std::memcpy(to.LeadingEnd() - leading, from.LeadingEnd() - leading, leading);
  StampDevModeChecksum(destination);
  return true;
}

bool CheckDevModeChecksum(const DEVMODEW& devMode, uint16_t* checksum) {
  constexpr size_t kChecksumAt = offsetof(DriverPrivatePart, Checksum);
  if (devMode.dmSpecVersion != kSpecVersion || devMode.dmDriverVersion != kDriverVersion)
    return false;
  if (!IsDriverDevMode(devMode) || devMode.dmDriverExtra < kChecksumAt + 2) return false;

  const char* const start = Bytes(devMode) + kPublicSize;
  std::vector<char> bytes(start, start + devMode.dmDriverExtra);
  const auto stored = base::LoadLe<uint16_t>(&bytes[kChecksumAt]);
  const auto sumWithout = [&](std::initializer_list<size_t> words) {
    for (const size_t at : words) base::StoreLe<uint16_t>(&bytes[at], 0);
    return Crc16Update(bytes.data(), bytes.size(), 0);
  };
  const uint16_t whole = sumWithout({kChecksumAt});
  // These words may change without a new checksum, so they count as 0.
  const uint16_t written = sumWithout({bytes.size() - PrivatePart<const DEVMODEW>::kModeFromEnd,
                                       offsetof(DriverPrivatePart, LanguageIndex),
                                       offsetof(DriverPrivatePart, Flip180)});
  if (checksum) *checksum = written;
  return stored == written || stored == whole;
}

void StampDevModeChecksum(DEVMODEW& devMode) {
  constexpr int kChecksumAt = offsetof(DriverDevMode, Private.Checksum);
  if (!IsDriverDevMode(devMode) || kPublicSize + devMode.dmDriverExtra < kChecksumAt + 2) return;
  char* const word = reinterpret_cast<char*>(&devMode) + kChecksumAt;
  auto checksum = base::LoadLe<uint16_t>(word);
  CheckDevModeChecksum(devMode, &checksum);
  base::StoreLe<uint16_t>(word, checksum);
}

}  // namespace thermdrv
