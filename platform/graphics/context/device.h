// A printer driver's device context for one set of settings, and the bitmap that it draws on.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/graphics/context/driver.h"
#include "platform/graphics/device_context.h"
#include "platform/graphics/raster/bitmap.h"
#include "platform/graphics/raster/halftone.h"

namespace platform {

class Device {
 public:
  // Returns null and sets the last error if the driver refuses. The driver and printer must exist
  // as long as the device.
  static std::unique_ptr<Device> Enable(const Driver& driver, Handle printer,
                                        const std::u16string& name,
                                        std::span<const uint8_t> devMode);
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  ~Device();

  template <typename Signature>
  Signature* operator[](EntryIndex<Signature> index) const {
    return FDriver[index];
  }
  DHPDEV Pdev() const { return FPdev; }
  Bitmap& Band() const { return *FBand; }
  const EnginePalette& Palette() const { return FEngineDevice->Palette; }
  const DeviceCaps& Caps() const { return FCaps; }
  RECTL Page() const { return {0, 0, FCaps.Printable.cx, FCaps.Printable.cy}; }
  uint32_t FaceCount() const { return FFaceCount; }
  std::span<const uint8_t> DevMode() const { return FDevMode; }

 private:
  explicit Device(const Driver& driver) : FDriver(driver) {}

  const Driver& FDriver;
  std::vector<uint8_t> FDevMode;
  DHPDEV FPdev = nullptr;
  std::optional<EngineDevice> FEngineDevice;
  Bitmap* FBand = nullptr;  // owned by the driver
  DeviceCaps FCaps;
  uint32_t FFaceCount = 0;
};

}  // namespace platform
