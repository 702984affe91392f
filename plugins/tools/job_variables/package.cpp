#include "packages/framework/plugins/package.h"
#include "plugins/tools/job_variables/variables_plugin.h"

ORV_PLUGIN_PACKAGE(orv::TzelVariables)
