// The preview of label documents, IMG pictures and SVG drawings.
#pragma once

#include "preview/preview_handler.h"

namespace orv {

// Creates a preview handler. Each pane needs its own.
ZELPREVIEWHANDLER_EXPORT std::unique_ptr<TComFilePreviewHandler> CreatePreviewHandler();

}  // namespace orv
