#include "packages/framework/plugins/standard_services.h"

#include <QVersionNumber>

#include "model/document/entries/history.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {

TzelPfStandardApplicationServices::TzelPfStandardApplicationServices(TzelPfPluginManager& manager)
    : FManager(manager) {
  ApplicationServices = this;
}

TzelPfStandardApplicationServices::~TzelPfStandardApplicationServices() {
  ApplicationServices = nullptr;
}

void TzelPfStandardApplicationServices::RegisterPlugin(QObject& plugin) {
  FManager.RegisterPlugin(plugin);
}

void TzelPfStandardApplicationServices::UnRegisterPlugin(QObject& plugin) {
  FManager.UnRegisterPlugin(plugin);
}

TzelHostIdentity TzelPfStandardApplicationServices::GetHostVersion() const {
  return SuiteVersion();
}

TzelHostIdentity SuiteVersion() {
  const QString text = QStringLiteral(ORV_VERSION ".0");
  const QVersionNumber number = QVersionNumber::fromString(text);
  return {.HostVerMaj = number.majorVersion(),
          .HostVerMin = number.minorVersion(),
          .HostVerRelease = number.microVersion(),
          .HostVersion = text,
          .HostOEM = QStringLiteral("ORV")};
}

}  // namespace orv
