// The serial and parallel ports of this computer, with names such as "COM1" and "LPT1". The section
// [Devices] of "devices.ini" in the root folder assigns the devices to these names. A new adapter
// gets the next free name and keeps it.
#pragma once

#include <QStringList>
#include <cstdint>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

struct TzelComLptPortInfo {
  int32_t PortNumber = -1;  // -1 if the name contains no number
  QString Port;
  QString FriendlyName;
};

class ZELCOMMON_EXPORT TzelComLptPortsInfo {
 public:
  // `systemRoot` is for tests. It replaces the computer's "/".
  explicit TzelComLptPortsInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  // Makes the next call read the ports again.
  void NeedRefresh() { FNeedsRefresh = true; }
  // Updates the list of ports. With `onlyAvailable`, it omits ports that another program is using.
  // Returns false if the system does not list its devices.
  bool GetPorts(bool onlyAvailable);

  int GetComPortsCount() { return static_cast<int>(ComPorts().size()); }
  int GetLptPortsCount() { return static_cast<int>(LptPorts().size()); }
  // These functions return an empty text or -1 for an invalid index.
  QString GetComPorts(int index) { return At(ComPorts(), index).Port; }
  QString GetLptPorts(int index) { return At(LptPorts(), index).Port; }
  QString GetComPortsFriendlyName(int index) { return At(ComPorts(), index).FriendlyName; }
  QString GetLptPortsFriendlyName(int index) { return At(LptPorts(), index).FriendlyName; }
  int32_t GetComPortsNumber(int index) { return At(ComPorts(), index).PortNumber; }
  int32_t GetLptPortsNumber(int index) { return At(LptPorts(), index).PortNumber; }

  // Returns the index of the port with this number, or -1 if the current list does not contain it.
  int IndexByComNumber(int32_t portNumber) const { return IndexOf(FComPorts, portNumber); }
  int IndexByLptNumber(int32_t portNumber) const { return IndexOf(FLptPorts, portNumber); }

 private:
  using TPorts = std::vector<TzelComLptPortInfo>;

  static TzelComLptPortInfo At(const TPorts& ports, int index);
  static int IndexOf(const TPorts& ports, int32_t portNumber);
  const TPorts& ComPorts() { return Refreshed(FComPorts); }
  const TPorts& LptPorts() { return Refreshed(FLptPorts); }
  const TPorts& Refreshed(const TPorts& ports);

  QString FSystemRoot;
  bool FNeedsRefresh = true;
  TPorts FComPorts;
  TPorts FLptPorts;
};

// The port names that dialogs offer.
ZELCOMMON_EXPORT QStringList SerialPortNames();
ZELCOMMON_EXPORT QStringList ParallelPortNames();

}  // namespace orv
