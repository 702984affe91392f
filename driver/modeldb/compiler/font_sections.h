// Writes the sections of a model's device fonts: every typeface for every character set, with the
// widths of its characters.
#pragma once

#include "driver/modeldb/compiler/block_writer.h"
#include "driver/modeldb/compiler/source_text.h"

namespace thermdrv::compiler {

// `fonts` names the typefaces and the character sets, separated by '|'.
void AddFonts(ModelDescription& model, const SourceSection& fonts, const SourceText& typefaces,
              const SourceText& widths);

}  // namespace thermdrv::compiler
