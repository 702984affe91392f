// Flags for what a shape can do and which features it uses.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

// Documents store these as a set of bits, so their order must not change.
enum class TZWDeShapeStyle : uint8_t {
  zwssIsContainer,
  zwssAcceptsPoint,
  zwssCanRemovePoint,
  zwssSingleClickCreation,
  zwssCanRotate,
  zwssCanHottrack,
  zwssUsesCaption,
  zwssUsesLabel,  // text, user data and rotation centre affect how it looks
  zwssUsesPointControls,
  zwssUsesControls,
  zwssUsesPicture,
  zwssUsesBrush,
  zwssUsesPen,
  zwssUsesFont,
  zwssUsesGradient,
  zwssNoPreview,
  zwssNoPenWidth,  // the layer's default pen does not change its pen width
  zwssPictureColorSplit,
  zwssProportionnalResize,
  zwssDontShowInLayerManager
};
using TZWDeShapeStyles = TSet<TZWDeShapeStyle>;

// How the editor lets the user draw and size a shape.
enum class TZWShapeType { zwtyRectangle, zwtyPolyPoints, zwtyFreeHand };

// The source of a shape's data.
enum class TzelDataBehavior {
  zeldbNone,
  zeldbVariable,
  zeldbOLEDatabase,
  zeldbSQLDatabase,
  zeldbBarcodeWizard
};

}  // namespace orv
