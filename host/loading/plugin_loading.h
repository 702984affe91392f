// Loads and starts the host's plug-ins.
#pragma once

#include <QString>
#include <functional>

namespace orv {

class IZelHostAppInterface;
class TzelPfPluginManager;

// Returns whether this is the installed package that the host never loads.
bool IsRefusedPackage(const QString& fileName);

// Sets up the manager, so that it refuses this package, destroys a plug-in's module before
// unloading its package, and displays errors.
void SetUpPluginManager(TzelPfPluginManager& manager, IZelHostAppInterface& host);

// Creates the modules of all loaded plug-ins, and then passes the host to each. If a plug-in fails
// or does not have the interface, it is unloaded, and the others continue. `progress` is called for
// each plug-in.
using TLoadProgress = std::function<void(const QString& text)>;
void StartPlugins(TzelPfPluginManager& manager, IZelHostAppInterface& host,
                  const TLoadProgress& progress);

}  // namespace orv
