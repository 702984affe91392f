// Loads and starts the host's plug-ins.
#pragma once

#include <QString>
#include <functional>

namespace orv {

class IZelHostAppInterface;
class TzelPfPluginManager;

// Whether this is the shipped package that the host never loads.
bool IsRefusedPackage(const QString& fileName);

// Makes the manager refuse such packages, destroy a plug-in's module before unloading its package,
// and show its errors to the user.
void SetUpPluginManager(TzelPfPluginManager& manager, IZelHostAppInterface& host);

// Creates the modules of all loaded plug-ins, then passes the host to each. A plug-in that lacks
// the interface or fails is unloaded; the others go on. `progress` is called for each.
using TLoadProgress = std::function<void(const QString& text)>;
void StartPlugins(TzelPfPluginManager& manager, IZelHostAppInterface& host,
                  const TLoadProgress& progress);

}  // namespace orv
