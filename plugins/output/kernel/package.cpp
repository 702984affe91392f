#include "packages/framework/plugins/package.h"
#include "plugins/output/kernel/kernel.h"

ORV_PLUGIN_PACKAGE(orv::TzelQuillanCommKernel)
