// Lays a page out for printers that take it as lines of text from top to bottom. Their templates
// write for each text a record: six numbers five bytes apart (column, position, advance, line
// height, character width, style), then the style's command and the text, each ended by a NUL.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string_view>

#include "driver/modeldb/model/printer_model.h"
#include "driver/render/state/element_queue.h"

namespace thermdrv {

// Returns the text commands for models that do not define any, which have a DefFontHeight of 0.
CustomCard UsualTextCommands(bool rasterBetweenLines);

struct TextModeOptions {
  CustomCard Commands;
  bool RasterBetweenLines = false;  // rows of graphics fill the space, not empty lines
  bool MixesStylesInALine = false;
  int32_t PageHeight = 0;
};

struct TextModeOutput {
  std::function<void(std::string_view)> Write;
  std::function<void(int32_t first, int32_t count)> SendRows;
};

void LayOutTextPage(std::span<const CommandRecord> records, const TextModeOptions& options,
                    const TextModeOutput& output);

}  // namespace thermdrv
