#include "drawing/start.h"

#include <QImageReader>

#include "drawing/containers/group.h"
#include "drawing/containers/layer.h"
#include "drawing/containers/package.h"
#include "drawing/fonts/font_reference.h"
#include "drawing/pictures/vectors/vector_formats.h"
#include "drawing/shapes/registry/shape_registry.h"

namespace orv {
namespace {

int StartCount = 0;

}  // namespace

void StartDrawing() {
  if (StartCount++ > 0) return;
  // The limit is in megabytes. Qt counts four bytes for each pixel, even in a black-and-white scan,
  // and a scan of A3 at 1200 dpi has 280 million pixels.
  QImageReader::setAllocationLimit(1200);
  RegisterVectorFormats();
  TZWDeRegister::RegisterShape(TZWDeGroup::kClass, "Group");
  TZWDeRegister::RegisterShape(TZWDeLayer::kClass, "Layer");
  TZWDeRegister::RegisterShape(TZWDePackage::kClass, "Package");
}

void StopDrawing() {
  if (--StartCount > 0) return;
  TZWDeRegister::ClearShapeList();
  TzelFontRef::FreeRefFontList();
}

}  // namespace orv
