#include "packages/framework/plugins/package.h"
#include "plugins/tools/trace_console/console_plugin.h"

ORV_PLUGIN_PACKAGE(orv::TzelTraceConsole)
