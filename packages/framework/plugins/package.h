// The two entry points of a plug-in package. Its entry file says no more than
//
//   ORV_PLUGIN_PACKAGE(orv::TzelPdfExport)
#pragma once

#include "packages/framework/interfaces/services.h"
#include "packages/framework/plugins/plugin_base.h"

namespace orv {

// Creates and deletes the plug-in's object. Outside the host it registers the object nowhere.
template <typename Plugin>
struct TPackage {
  static void Register() {
    ThisPlugin = new Plugin;
    if (!ApplicationServices) return;
    Service<IZelPluginServices>()->RegisterPlugin(*ThisPlugin);
    ThisPlugin->RegisterServices();
  }

  static void UnRegister() {
    const std::unique_ptr<Plugin> plugin(std::exchange(ThisPlugin, nullptr));
    if (!plugin || !ApplicationServices) return;
    Service<IZelPluginServices>()->UnRegisterPlugin(*plugin);
    plugin->UnRegisterServices();
  }

  static inline Plugin* ThisPlugin = nullptr;
};

}  // namespace orv

// Defines the package's entry points. The plug-in manager catches their exceptions.
#define ORV_PLUGIN_PACKAGE(Plugin)             \
  extern "C" Q_DECL_EXPORT void Register() {   \
    orv::TPackage<Plugin>::Register();         \
  }                                            \
  extern "C" Q_DECL_EXPORT void UnRegister() { \
    orv::TPackage<Plugin>::UnRegister();       \
  }
