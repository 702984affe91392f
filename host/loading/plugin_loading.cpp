#include "host/loading/plugin_loading.h"

#include "common/computer/system_folders.h"
#include "common/text/translate.h"
#include "model/document/entries/history.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/plugins/plugin_manager.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Unloads each plug-in for which `step` returns false or throws.
void KeepThoseThatPass(TzelPfPluginManager& manager, IZelHostAppInterface& host,
                       const std::function<bool(QObject*)>& step) {
  for (int index = 0; index < manager.Count();) {
    bool passed = false;
    try {
      passed = step(manager.Plugins(index));
    } catch (const std::exception& error) {
      host.LogError(host.GetMainHandle(),
                    manager.PackageName(index) + u": "_s + QString::fromUtf8(error.what()));
    }
    if (passed) {
      ++index;
    } else {
      manager.Unload(index);
    }
  }
}

}  // namespace

bool IsRefusedPackage(const QString& fileName) {
  return fileName.toUpper() == u"GRIDLAYOUTMANAGER.BPL";
}

void SetUpPluginManager(TzelPfPluginManager& manager, IZelHostAppInterface& host) {
  manager.PluginsFolder = TzelSystemFolders().GetPluginsPath();
  manager.OnLoadAllPackage = std::not_fn(IsRefusedPackage);
  manager.OnErrorMessage = [&](const QString& message) {
    // While the program starts, a question would be hidden behind the splash window, so it is shown
    // later.
    if (manager.ApplicationState == TApplicationState::Starting)
      return PostMessage(host.GetMainHandle(),
                         {WM_HOSTSHOWWARNING, TTaskMsgRec{ErrorCaption(), message}});
    ShowTaskDialog(host.GetMainHandle(),
                   {.Title = ErrorCaption(), .Content = message, .Icon = QMessageBox::Warning});
  };
  manager.OnBeforePackageUnloaded = [&](QObject& object, const QString& fileName) {
    try {
      if (auto* const plugin = qobject_cast<IZelPlugin*>(&object)) plugin->DestroyModule();
    } catch (const std::exception& error) {
      manager.OnErrorMessage(QString::asprintf(gettext("Error during %s unload\r\n%s"),
                                               qUtf8Printable(fileName), error.what()));
    }
  };
}

void StartPlugins(TzelPfPluginManager& manager, IZelHostAppInterface& host,
                  const TLoadProgress& progress) {
  KeepThoseThatPass(manager, host, [&](QObject* object) {
    auto* const plugin = qobject_cast<IZelPlugin*>(object);
    if (!plugin) {
      progress(Tr("Warning: Plugin has unknown interface - unloaded!"));
      return false;
    }
    if (const auto* const described = qobject_cast<IzelpfPlugin*>(object))
      progress(described->GetDescription() + u' ' + SuiteVersion().HostVersion);
    plugin->CreateModule(*host.GetMainHandle());
    return true;
  });
  KeepThoseThatPass(manager, host, [&](QObject* object) {
    qobject_cast<IZelPlugin*>(object)->Init(host);
    return true;
  });
}

}  // namespace orv
