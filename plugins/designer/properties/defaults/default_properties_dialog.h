// Edits the fill, outline, font and colour management that a layer gives to new objects.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TZWDeLayer;
class TzelLayerObjectsDefaultProperties;

// OK writes `defaults`, and the custom colours of the layer's document, without a step of undo.
TModalResult ShowObjectsDefaultsProperties(QWidget* owner, TZWDeLayer& layer,
                                           TzelLayerObjectsDefaultProperties& defaults);

}  // namespace orv
