// The configuration that a printer shows on its web interface, such as its heat level. It is
// fetched once, stored with the device, and asked by the variables of labels:
//
//   reader.SetIPAddress(address);
//   reader.GetContent();
//   while (reader.IsExecutingAction()) ...handle events...
//   reader.GetValueForParam("HEATLEVEL");
//
// The printer's status owns it. It has no lock and stays on one thread, and throws EzelException.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

#include "model/base/model_item.h"
#include "model/devices/basics/device_types.h"
#include "model/devices/web/params_list.h"

class QUrl;

namespace orv {

class TWebRequest;
class TzelDirectPrinterDevice;

class ZELOBJECTSDB_EXPORT TzelDirectPrinterCGIConfiguration {
 public:
  // Throws unless the owner is a directly driven printer.
  explicit TzelDirectPrinterCGIConfiguration(const TzelBase* owner);
  ~TzelDirectPrinterCGIConfiguration();

  TzelDeviceElectronic CPUType() const;
  const TAdditionnalParamsList& ContentList() const { return FContentList; }
  const QString& IPAddress() const { return FIPAddress; }
  void SetIPAddress(const QString& value) { FIPAddress = value; }
  uint16_t IPPort() const { return FIPPort; }
  void SetIPPort(uint16_t value) { FIPPort = value; }
  // The time limit for reading the whole configuration.
  void SetTimeout(std::chrono::milliseconds value) { FTimeout = value; }

  // Returns whether the printer's board can send its configuration. Boards 0, 8 and 9 can.
  bool CanBeRead() const;
  // Reads the configuration. For boards 8 and 9 it waits for the reply; on failure it throws, and
  // IsExecutingAction stays true until Abort. Board 0 is read through the event loop, and
  // IsExecutingAction becomes false on failure too. Other boards cannot be read, and
  // IsExecutingAction stays true until Abort. A failure keeps the old content.
  void GetContent();
  // Reads the configuration of any board through the event loop, without waiting. `done` is called
  // when the content is there, and not after a failure.
  void GetContentLater(std::function<void()> done);
  void Abort();
  bool IsExecutingAction() const { return FIsGettingContent; }

  QString GetValueForParam(const QString& name) const;
  // Returns the version of the firmware, or 0 if the printer does not report it.
  double FirmVersion() const;

  // `node` is the element of the device.
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

 private:
  QUrl MenuAddress() const;

  const TzelDirectPrinterDevice* FOwner;
  TAdditionnalParamsList FContentList;
  QString FIPAddress;
  uint16_t FIPPort = 80;
  std::chrono::milliseconds FTimeout = std::chrono::seconds(10);
  std::unique_ptr<TWebRequest> FRequest;
  bool FIsGettingContent = false;
};

}  // namespace orv
