#include "plugins/output/shared/alerts.h"

#include "model/devices/printer/status_texts.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/plugins/plugin_base.h"

namespace orv {
namespace {

QString WithFileName(const char* key, const TzelDocument& document) {
  constexpr int kPixels = 250;
  const auto* const services = Service<IZelMiscServices>();
  const QString& name = document.GetFilename();
  return Tr(key) + " : " + (services ? services->MinimizeFileNameForAlert(name, kPixels) : name);
}

}  // namespace

void ShowWarning(TzelPluginBaseClass& plugin, const QString& text) {
  if (IZelHostAppInterface* const host = plugin.HostApp())
    host->ShowDesktopAlert(&plugin, text, Icon("dialog-warning"), TAlertKind::LongWarning);
}

QString NoLabelsText() {
  return Tr("There is no label to print. Check the quantity and the choice of records.");
}

void ShowPrintingAlert(TzelPluginBaseClass& plugin, const TzelDocument& document) {
  if (IZelHostAppInterface* const host = plugin.HostApp())
    host->ShowAlertFrom(&plugin, WithFileName(rsPrinterIsPrinting, document),
                        Icon("document-print"));
}

void ShowAbortAlert(TzelPluginBaseClass& plugin, const TzelDocument& document) {
  ShowWarning(plugin, WithFileName(rsPrintingAborted, document));
}

}  // namespace orv
