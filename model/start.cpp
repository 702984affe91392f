#include "model/start.h"

#include "common/text/translate.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/start.h"
#include "model/devices/list/device_registry.h"
#include "model/document/groups/registration.h"
#include "model/document/layers/layer.h"
#include "model/document/widget_registration.h"
#include "model/objects/registration.h"

namespace orv {
namespace {

int starts = 0;

}  // namespace

void StartModel() {
  if (starts++ > 0) return;
  StartDrawing();
  TZWDeRegister::RegisterShape(TzelLayer::kClass, N_("Layer"));
  RegisterPackages();
  RegisterWidgets();
  StartObjects();
  RegisterDeviceClasses();
}

void StopModel() {
  if (--starts > 0) return;
  StopObjects();
  UnregisterWidgets();
  UnregisterDeviceClasses();
  StopDrawing();
}

}  // namespace orv
