// Flags for the abilities of a shape and the features that it uses.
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

// How the user draws and resizes a shape in the editor.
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
