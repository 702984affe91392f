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
  // For a whole read.
  void SetTimeout(std::chrono::milliseconds value) { FTimeout = value; }

  // Boards 0, 8 and 9 can.
  bool CanBeRead() const;
  // Boards 8 and 9 are read before it returns; when that fails it throws and stays busy until
  // Abort. Board 0 is read through the event loop, and is no longer busy after a failure either.
  // Other boards cannot be read and stay busy until Abort. A failure keeps the old content.
  void GetContent();
  // Every board through the event loop, so that nobody waits. `done` is called when the content is
  // there, and not after a failure.
  void GetContentLater(std::function<void()> done);
  void Abort();
  bool IsExecutingAction() const { return FIsGettingContent; }

  QString GetValueForParam(const QString& name) const;
  // Of the firmware; 0 when the printer does not tell it.
  double FirmVersion() const;

  // Both take the device's element.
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
