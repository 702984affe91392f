// The preview of label documents, IMG pictures and SVG drawings.
#pragma once

#include "preview/preview_handler.h"

namespace orv {

// Makes a preview handler; each pane needs its own.
ZELPREVIEWHANDLER_EXPORT std::unique_ptr<TComFilePreviewHandler> CreatePreviewHandler();

}  // namespace orv
