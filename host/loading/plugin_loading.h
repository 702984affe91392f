// How the host brings its plug-ins to life.
#pragma once

#include <QString>
#include <functional>

namespace orv {

class IZelHostAppInterface;
class TzelPfPluginManager;

// Of a package that is shipped and that this host never loads.
bool IsRefusedPackage(const QString& fileName);

// Has the manager refuse such packages, destroy a module before its package goes, and tell the user
// of its errors.
void SetUpPluginManager(TzelPfPluginManager& manager, IZelHostAppInterface& host);

// Creates the module of each loaded plug-in, and then gives each the host. One that lacks the
// interface or fails is unloaded, and the others go on. `progress` hears of each.
using TLoadProgress = std::function<void(const QString& text)>;
void StartPlugins(TzelPfPluginManager& manager, IZelHostAppInterface& host,
                  const TLoadProgress& progress);

}  // namespace orv
