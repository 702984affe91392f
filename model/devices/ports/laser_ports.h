// The ports of the two kinds of laser. Between two ports of the same class, Assign copies the
// settings but not the port's name.
#pragma once

#include "model/devices/ports/device_port.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TFLTCPPortSettings {
  QString NetworkAdapter;
  QString NodeName;
  int DiscoverTimeOut = 30;
  QString LecIPAddress;  // not stored, because it is found by searching for the node's name

  static void Fields(auto& self, auto field) {
    field("NetworkAdapterIPAddr", self.NetworkAdapter);
    field("NodeName", self.NodeName);
    field("DiscoverTimeOut", self.DiscoverTimeOut);
  }
};

// The port of a fibre laser, which is a node on the network.
class ZELOBJECTSDB_EXPORT TzelFLTCPPort : public TPortWith<TFLTCPPortSettings> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelFLTCPPort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptFLTCPPort, "") {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  // The address of this computer's network adapter through which the node is reached.
  const QString& NetworkAdapter() const { return FSettings.NetworkAdapter; }
  void SetNetworkAdapter(const QString& value) { Store(FSettings.NetworkAdapter, value); }
  const QString& NodeName() const { return FSettings.NodeName; }
  void SetNodeName(const QString& value) { Store(FSettings.NodeName, value); }
  // The maximum duration of the search for the node, in seconds.
  int NodeDiscoverTimeOut() const { return FSettings.DiscoverTimeOut; }
  void SetNodeDiscoverTimeOut(int value) { Store(FSettings.DiscoverTimeOut, value); }
  const QString& LecIPAddress() const { return FSettings.LecIPAddress; }
  void SetLecIPAddress(const QString& value) { Store(FSettings.LecIPAddress, value); }

  void Assign(const TzelCustomDevicePort& source) override;
};

struct ZELOBJECTSDB_EXPORT TDPLPortSettings {
  int SerialPort = 0;
  int ParallelPort = 0;
  bool USBPort = false;

  static void Fields(auto& self, auto field) {
    field("SerialPort", self.SerialPort);
    field("ParallelPort", self.ParallelPort);
    field("USBPort", self.USBPort);
  }
};

// The port of a diode-pumped laser: either USB, or a serial and a parallel port, counted from 1.
class ZELOBJECTSDB_EXPORT TzelDPLPort : public TPortWith<TDPLPortSettings> {
 public:
  static const TzelDevicePortClass kClass;

  explicit TzelDPLPort(TCatalogueDevice* device = nullptr)
      : TWithSettings(device, TzelDevicePortType::zeldptDPLPort, "") {}
  const TzelDevicePortClass& GetPortClass() const override { return kClass; }

  bool USBPort() const { return FSettings.USBPort; }
  void SetUSBPort(bool value);
  int SerialPort() const { return FSettings.SerialPort; }
  void SetSerialPort(int value) { SetPortNumber(FSettings.SerialPort, value); }
  int ParallelPort() const { return FSettings.ParallelPort; }
  void SetParallelPort(int value) { SetPortNumber(FSettings.ParallelPort, value); }

  void Assign(const TzelCustomDevicePort& source) override;

 private:
  void SetPortNumber(int& field, int value);
};

}  // namespace orv
