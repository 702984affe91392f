// The ports that are opened like a file: USB, serial, parallel, a shared path, an installed
// printer's port and a plain file.
#pragma once

#include "common/text/translate.h"
#include "model/devices/ports/device_port.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TFilePortSettings {
  QString DeviceFileName;

  // All these ports store their file name in this element, not only USB ports.
  static void Fields(auto& self, auto field) { field("USBDeviceFileName", self.DeviceFileName); }
};

class ZELOBJECTSDB_EXPORT TzelCreateFilePort : public TPortWith<TFilePortSettings> {
 public:
  virtual QString GetDeviceFileName() const { return StoredFileName(); }
  virtual void SetDeviceFileName(const QString& value) { Store(FSettings.DeviceFileName, value); }

 protected:
  using TWithSettings::TWithSettings;

  const QString& StoredFileName() const { return FSettings.DeviceFileName; }
  // The file name with "\\.\", the prefix of the names of serial and parallel devices.
  QString PrefixedFileName() const { return QStringLiteral("\\\\.\\") + StoredFileName(); }
};

struct ZELOBJECTSDB_EXPORT TUSBPortSettings {
  QString USBPort;
  QString DeviceName;

  static void Fields(auto& self, auto field) {
    field("USBPort", self.USBPort);
    field("USBDeviceName", self.DeviceName);
  }
};

class ZELOBJECTSDB_EXPORT TzelUSBDevicePort
    : public TPortWith<TUSBPortSettings, TzelCreateFilePort> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelUSBDevicePort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptUSB, N_("USB_Port")) {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  const QString& USBPort() const { return FSettings.USBPort; }
  void SetUSBPort(const QString& value) { Store(FSettings.USBPort, value); }
  const QString& DeviceName() const { return FSettings.DeviceName; }
  void SetDeviceName(const QString& value) { FSettings.DeviceName = value; }

 protected:
  std::optional<QString> Address() const override { return USBPort(); }
};

enum class TzelSerialBaudRate {
  zelsbr1200,
  zelsbr2400,
  zelsbr4800,
  zelsbr9600,
  zelsbr19200,
  zelsbr38400,
  zelsbr57600,
  zelsbr115200,
  zelsbr230400,
};
enum class TzelSerialFlowControl { zelsfcNone, zelsfcXONXOFF, zelsfcRTCCTS };

struct ZELOBJECTSDB_EXPORT TSerialPortSettings {
  TzelSerialBaudRate BaudRate = TzelSerialBaudRate::zelsbr57600;
  uint8_t ByteSize = 8;
  uint8_t StopBits = 1;
  uint8_t Parity = 1;  // not stored
  TzelSerialFlowControl FlowControl = TzelSerialFlowControl::zelsfcRTCCTS;

  static void Fields(auto& self, auto field) {
    field("BaudRate", self.BaudRate, TzelSerialBaudRate::zelsbr230400);
    field("ByteSize", self.ByteSize);
    field("StopBits", self.StopBits);
    // The file format contains the flow control under the name "Parity".
    field("Parity", self.FlowControl, TzelSerialFlowControl::zelsfcRTCCTS);
  }
};

class ZELOBJECTSDB_EXPORT TzelSerialDevicePort
    : public TPortWith<TSerialPortSettings, TzelCreateFilePort> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelSerialDevicePort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptSerial, N_("Serial_Port")) {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  QString GetDeviceFileName() const override { return PrefixedFileName(); }
  // The device file name without its prefix.
  const QString& SerialPort() const { return StoredFileName(); }
  void SetSerialPort(const QString& value);
  TzelSerialBaudRate BaudRate() const { return FSettings.BaudRate; }
  void SetBaudRate(TzelSerialBaudRate value) { StoreIfOther(FSettings.BaudRate, value); }
  uint8_t ByteSize() const { return FSettings.ByteSize; }
  void SetByteSize(uint8_t value) { StoreIfOther(FSettings.ByteSize, value); }
  uint8_t StopBits() const { return FSettings.StopBits; }
  void SetStopBits(uint8_t value) { StoreIfOther(FSettings.StopBits, value); }
  uint8_t Parity() const { return FSettings.Parity; }
  void SetParity(uint8_t value) { StoreIfOther(FSettings.Parity, value); }
  TzelSerialFlowControl FlowControl() const { return FSettings.FlowControl; }
  void SetFlowControl(TzelSerialFlowControl value) { StoreIfOther(FSettings.FlowControl, value); }

  void LoadFromXML(pugi::xml_node node) override;

 protected:
  std::optional<QString> Address() const override { return SerialPort(); }
};

struct ZELOBJECTSDB_EXPORT TParallelPortSettings {
  QString ParallelPort;

  static void Fields(auto& self, auto field) { field("ParallelPort", self.ParallelPort); }
};

class ZELOBJECTSDB_EXPORT TzelParallelDevicePort
    : public TPortWith<TParallelPortSettings, TzelCreateFilePort> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelParallelDevicePort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptParallel, N_("Parallel_Port")) {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  QString GetDeviceFileName() const override { return PrefixedFileName(); }
  const QString& ParallelPort() const { return FSettings.ParallelPort; }
  void SetParallelPort(const QString& value) { StoreIfOther(FSettings.ParallelPort, value); }

 protected:
  std::optional<QString> Address() const override { return ParallelPort(); }
};

struct ZELOBJECTSDB_EXPORT TUNCPortSettings {
  QString UNCPath;

  static void Fields(auto& self, auto field) { field("UNCPath", self.UNCPath); }
};

class ZELOBJECTSDB_EXPORT TzelUNCDevicePort
    : public TPortWith<TUNCPortSettings, TzelCreateFilePort> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelUNCDevicePort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptUNC, N_("UNC_Port")) {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  const QString& UNCPath() const { return FSettings.UNCPath; }
  void SetUNCPath(const QString& value) { StoreIfOther(FSettings.UNCPath, value); }

 protected:
  std::optional<QString> Address() const override { return UNCPath(); }
};

class ZELOBJECTSDB_EXPORT TzelWinDevicePort : public TzelCreateFilePort {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelWinDevicePort(TCatalogueDevice* device = nullptr)
      : TzelCreateFilePort(device, TzelDevicePortType::zeldptWindows, N_("Win_Port")) {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelFilePort : public TzelCreateFilePort {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelFilePort(TCatalogueDevice* device = nullptr)
      : TzelCreateFilePort(device, TzelDevicePortType::zeldptFile, "") {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }
};

}  // namespace orv
