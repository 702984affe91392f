// The bases of drivers, spoolers and communication kernels.
#pragma once

#include "packages/framework/interfaces/output_interfaces.h"
#include "packages/framework/plugins/visual_plugin.h"

namespace orv {

class TzelDriverStream;

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelDriverPluginBaseClass : public TzelSVCPluginBaseClass,
                                                                public IZelDriverPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelDriverPlugin)

 public:
  using TzelSVCPluginBaseClass::TzelSVCPluginBaseClass;

  // The class name of the devices that the driver prints on.
  virtual QString GetDeviceClassName() const = 0;
  IZelSpoolerPlugin* GetSpooler() const override;

 protected:
  // Passes the stream, which can be null, to the host. Returns whether a spooler has accepted it.
  // Exceptions of the spooler are passed on.
  bool DocumentTranslated(std::unique_ptr<TzelDriverStream> stream, int errorCode);
};

// The base class of spoolers. The "Spooler" command brings their window to the front.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelSpoolerPluginBaseClass : public TzelVisualPluginBaseClass,
                                                                 public IZelSpoolerPlugin,
                                                                 public IZelDevicesListener {
  Q_OBJECT
  Q_INTERFACES(orv::IZelSpoolerPlugin orv::IZelDevicesListener)

 public:
  using TzelVisualPluginBaseClass::TzelVisualPluginBaseClass;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelCommKernelPluginBaseClass : public TzelSVCPluginBaseClass,
                                                                    public IZelCommKernelPlugin,
                                                                    public IZelDevicesListener {
  Q_OBJECT
  Q_INTERFACES(orv::IZelCommKernelPlugin orv::IZelDevicesListener)

 public:
  using TzelSVCPluginBaseClass::TzelSVCPluginBaseClass;
};

}  // namespace orv
