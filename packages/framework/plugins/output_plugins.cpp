#include "packages/framework/plugins/output_plugins.h"

#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {

IZelSpoolerPlugin* TzelDriverPluginBaseClass::GetSpooler() const {
  auto* const drivers = Service<IZelDriverServices>();
  return drivers ? drivers->FindSpooler(ClassNameOf(*this)) : nullptr;
}

bool TzelDriverPluginBaseClass::DocumentTranslated(std::unique_ptr<TzelDriverStream> stream,
                                                   int errorCode) {
  auto* const drivers = Service<IZelDriverServices>();
  return drivers && drivers->DocumentTranslated(*this, std::move(stream), errorCode);
}

}  // namespace orv
