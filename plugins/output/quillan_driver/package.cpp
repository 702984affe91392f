#include "packages/framework/plugins/package.h"
#include "plugins/output/quillan_driver/quillan_driver.h"

ORV_PLUGIN_PACKAGE(orv::TzelQuillanDriver)
