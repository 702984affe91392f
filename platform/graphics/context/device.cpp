#include "platform/graphics/context/device.h"

#include <cstring>

#include "platform/spooler.h"

namespace platform {
namespace {

// Returns the DEVMODE at the start of the bytes. It is empty when they are fewer than it states.
std::vector<uint8_t> WholeDevMode(std::span<const uint8_t> bytes) {
  DEVMODEW head;
  if (bytes.size() < sizeof head) return {};
  std::memcpy(&head, bytes.data(), sizeof head);
  const size_t size = size_t(head.dmSize) + head.dmDriverExtra;
  if (head.dmSize < sizeof head || size > bytes.size()) return {};
  return {bytes.begin(), bytes.begin() + ptrdiff_t(size)};
}

std::vector<uint8_t> DefaultDevMode(Handle printer, const std::u16string& name) {
  std::vector<uint8_t> bytes(
      std::max(DocumentPropertiesW(printer, name.c_str(), nullptr, 0, 0), 0));
  if (DocumentPropertiesW(printer, name.c_str(), reinterpret_cast<DEVMODEW*>(bytes.data()),
                          uint32_t(bytes.size()), DM_OUT_BUFFER) < 0)
    return {};
  return WholeDevMode(bytes);
}

DeviceCaps CapsOf(const GDIINFO& info, const EnginePalette& palette) {
  const auto micrometers = [](int32_t size) { return size < 0 ? -size : size * 1000; };
  DeviceCaps caps{
      .Printable = {info.ulHorzRes, info.ulVertRes},
      .Label = info.szlPhysSize,
      .PrintableOffset = info.ptlPhysOffset,
      .PrintableMicrometers = {micrometers(info.ulHorzSize), micrometers(info.ulVertSize)},
      .DotsPerInch = {info.ulLogPixelsX, info.ulLogPixelsY},
      .BitsPerDot = int(info.cBitsPixel)};
  for (const uint8_t ink : palette.Inks()) caps.Inks.push_back(palette[ink]);
  return caps;
}

}  // namespace

std::unique_ptr<Device> Device::Enable(const Driver& driver, Handle printer,
                                       const std::u16string& name,
                                       std::span<const uint8_t> devMode) {
  std::unique_ptr<Device> device(new Device(driver));
  device->FDevMode = WholeDevMode(devMode);
  if (device->FDevMode.empty()) device->FDevMode = DefaultDevMode(printer, name);

  std::vector<uint8_t> copy = device->FDevMode;  // the driver writes into this copy
  GDIINFO info;
  DEVINFO abilities;
  device->FPdev =
      driver[INDEX_DrvEnablePDEV](copy.empty() ? nullptr : reinterpret_cast<DEVMODEW*>(copy.data()),
                                  &info, &abilities, name.c_str(), printer);
  if (!device->FPdev) return nullptr;
  if (!abilities.hpalDefault || info.ulHorzRes <= 0 || info.ulVertRes <= 0 ||
      info.ulLogPixelsX <= 0 || info.ulLogPixelsY <= 0) {
    device.reset();
    SetLastError(ERROR_INVALID_PARAMETER);
    return nullptr;
  }
  device->FEngineDevice = {device->FPdev, *abilities.hpalDefault, info.ulHTPatternSize};
  device->FCaps = CapsOf(info, device->Palette());
  device->FFaceCount = abilities.cFonts;

  driver[INDEX_DrvCompletePDEV](device->FPdev, &*device->FEngineDevice);
  device->FBand = static_cast<Bitmap*>(driver[INDEX_DrvEnableSurface](device->FPdev));
  return device->FBand ? std::move(device) : nullptr;
}

Device::~Device() {
  if (FBand) FDriver[INDEX_DrvDisableSurface](FPdev);
  if (FPdev) FDriver[INDEX_DrvDisablePDEV](FPdev);
}

}  // namespace platform
