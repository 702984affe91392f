// The bases of plug-ins that read or write other file types.
#pragma once

#include "packages/framework/interfaces/filter_interfaces.h"
#include "packages/framework/plugins/plugin_base.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelImportFilterPluginBaseClass
    : public TzelSVCPluginBaseClass,
      public IZelImportFilterPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelImportFilterPlugin)

 public:
  using TzelSVCPluginBaseClass::TzelSVCPluginBaseClass;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelExportFilterPluginBaseClass
    : public TzelSVCPluginBaseClass,
      public IZelExportFilterPlugin {
  Q_OBJECT
  Q_INTERFACES(orv::IZelExportFilterPlugin)

 public:
  using TzelSVCPluginBaseClass::TzelSVCPluginBaseClass;
};

}  // namespace orv
