// Sends data to serial ports, parallel ports and USB printers.
#include <algorithm>

#include "base/text.h"
#include "monitors/port/port_channel.h"
#include "monitors/port/usb_models.h"
#include "platform/devices.h"

namespace portmon {
namespace {

using platform::Device;
using platform::MAXDWORD;

class DeviceChannel final : public PortChannel {
 public:
  DeviceChannel(const ChannelContext& context, std::unique_ptr<Device> device)
      : FContext(context), FDevice(std::move(device)) {}

  bool Write(const void* data, uint32_t size, uint32_t* written) override {
    const bool success = FDevice->Write(data, size, written);
    FSentAny |= *written > 0;
    FLost |= !success && FSentAny;
    return success;
  }

  bool Read(void* buffer, uint32_t size, uint32_t* read) override {
    return FDevice->Read(buffer, size, read);
  }

  bool Close() override { return !FLost && FDevice->Flush(FContext.IsGivenUp); }

 private:
  ChannelContext FContext;
  std::unique_ptr<Device> FDevice;
  bool FSentAny = false;
  bool FLost = false;  // a write has failed, so earlier bytes may be lost as well
};

std::u16string DeviceName(const char* kind, const PortSettings& settings) {
  if (settings.HWPortNum == kNoHWPortNum)
    return u"\\\\.\\" +
           settings.Address.substr(0, std::max<size_t>(settings.Address.size(), 1) - 1);
  return base::ToUtf16(kind + std::to_string(int64_t{settings.HWPortNum} + 1));
}

platform::SerialSettings LineSettings(const PortSettings& settings) {
  using Serial = platform::SerialSettings;
  using platform::kBaudRates;
  const auto index = static_cast<uint32_t>(settings.BaudRate);
  return {index < std::size(kBaudRates) ? kBaudRates[index] : 0,
          static_cast<uint8_t>(std::clamp(settings.DataBits, 0, 3) + 5),
          static_cast<Serial::ParityKind>(std::clamp(settings.Parity, 0, 4)),
          static_cast<Serial::StopBitCount>(std::clamp(settings.StopBits, 0, 2)),
          static_cast<Serial::HandshakeKind>(std::clamp(settings.Flow, 0, 2))};
}

std::unique_ptr<PortChannel> MakeChannel(const ChannelContext& context,
                                         std::unique_ptr<Device> device) {
  if (!device) return nullptr;
  return std::make_unique<DeviceChannel>(context, std::move(device));
}

}  // namespace

std::unique_ptr<PortChannel> OpenSerialPort(const ChannelContext& context) {
  auto device = Device::Open(DeviceName("COM", context.Settings), Device::Mode::Exclusive);
  if (!device || !device->SetSerial(LineSettings(context.Settings))) return nullptr;
  constexpr uint32_t kWait = 100;
  device->SetTimeOuts({MAXDWORD, 0, kWait, 0, kWait});
  return MakeChannel(context, std::move(device));
}

std::unique_ptr<PortChannel> OpenParallelPort(const ChannelContext& context) {
  const PortSettings& settings = context.Settings;
  auto device = Device::Open(DeviceName("LPT", settings), Device::Mode::Output);
  if (!device) return nullptr;
  // A write to a busy printer must end soon, so that the job can be stopped. The caller then offers
  // the remaining data again. A read without a limit would never end if the printer is silent.
  constexpr int32_t kUsualRead = 100, kLongestWrite = 1000;
  const int32_t read = settings.ReceptionTimeout > 0 ? settings.ReceptionTimeout : kUsualRead;
  const int32_t write = settings.TransmissionTimeout > 0
                            ? std::min(settings.TransmissionTimeout, kLongestWrite)
                            : kLongestWrite;
  device->SetTimeOuts({static_cast<uint32_t>(std::max(settings.ReceptionInterval, 0)), 0,
                       static_cast<uint32_t>(read), 0, static_cast<uint32_t>(write)});
  return MakeChannel(context, std::move(device));
}

std::unique_ptr<PortChannel> OpenUsbPort(const ChannelContext& context) {
  const std::u16string path =
      u"\\\\.\\USB#" + std::u16string(FindUsbId(context.Settings.ModelName)) + u'#' +
      context.Settings.Address + u"#{A97280C0-5DD0-11D2-9C7A-00001C1B04F7}\\PIPE";
  // USB printers have a pipe 00 for reading and a pipe 01 for writing. Here, both are the same
  // device.
  auto device = Device::Open(path + u"01", Device::Mode::Shared);
  if (!device) return nullptr;
  constexpr uint32_t kWait = 1000;
  device->SetTimeOuts({MAXDWORD, 0, kWait, 0, kWait});
  return MakeChannel(context, std::move(device));
}

}  // namespace portmon
