// The picture of a label that its file carries for file dialogs.
#pragma once

#include <QImage>

#include "model/document/layers/layers_list.h"

namespace orv {

// Draws the label's page, 1000 pixels on its longer side.
QImage RenderPreview(const TzelLayersList& layers, const TzelLayoutProperties& layout,
                     const TzelUserSettings& settings);

}  // namespace orv
