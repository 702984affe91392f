#include "packages/framework/plugins/package.h"
#include "plugins/output/print_driver/print_driver.h"

ORV_PLUGIN_PACKAGE(orv::TzelWinPrintDriver)
