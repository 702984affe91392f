#include "packages/framework/plugins/package.h"
#include "plugins/output/spooler/spooler.h"

ORV_PLUGIN_PACKAGE(orv::TzelQuillanSpooler)
