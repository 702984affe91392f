// What a shape can do and which of its features it uses.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

// Stored as a set of bits, so the order stands.
enum class TZWDeShapeStyle : uint8_t {
  zwssIsContainer,
  zwssAcceptsPoint,
  zwssCanRemovePoint,
  zwssSingleClickCreation,
  zwssCanRotate,
  zwssCanHottrack,
  zwssUsesCaption,
  zwssUsesLabel,  // text, user data and rotation centre are part of its look
  zwssUsesPointControls,
  zwssUsesControls,
  zwssUsesPicture,
  zwssUsesBrush,
  zwssUsesPen,
  zwssUsesFont,
  zwssUsesGradient,
  zwssNoPreview,
  zwssNoPenWidth,  // a layer's default pen leaves its width alone
  zwssPictureColorSplit,
  zwssProportionnalResize,
  zwssDontShowInLayerManager
};
using TZWDeShapeStyles = TSet<TZWDeShapeStyle>;

// How the editor lets the user draw and size a shape.
enum class TZWShapeType { zwtyRectangle, zwtyPolyPoints, zwtyFreeHand };

// Where a shape gets its data from.
enum class TzelDataBehavior {
  zeldbNone,
  zeldbVariable,
  zeldbOLEDatabase,
  zeldbSQLDatabase,
  zeldbBarcodeWizard
};

}  // namespace orv
