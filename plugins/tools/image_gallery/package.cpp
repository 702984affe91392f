#include "packages/framework/plugins/package.h"
#include "plugins/tools/image_gallery/gallery_plugin.h"

ORV_PLUGIN_PACKAGE(orv::TzelImageGallery)
