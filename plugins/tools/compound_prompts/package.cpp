#include "packages/framework/plugins/package.h"

#include "plugins/tools/compound_prompts/compound_prompts_plugin.h"

ORV_PLUGIN_PACKAGE(orv::multiprompts::TzelplgMultiPrompts)
