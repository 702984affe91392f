#include "model/document/groups/registration.h"

#include "common/text/translate.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"

namespace orv {

void RegisterPackages() {
  TZWDeRegister::RegisterShape(TzelPackage::kClass, N_("Package"));
  TZWDeRegister::RegisterShape(TzelPackPackage::kClass, N_("Package"));
  TZWDeRegister::RegisterShape(TzelGroup::kClass, N_("Group"));
}

}  // namespace orv
