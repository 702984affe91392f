// The compiled printer models. The build creates this file from the texts below data/printers, and
// it is included in the library unchanged.
#include "driver/modeldb/database/catalogue.h"
#include "printer_models.bin.h"

// Compiler caches do not recognise changes of the included file, so its checksum is inserted here.
asm("# " PRINTER_MODELS_CHECKSUM
    "\n"
    ".pushsection .rodata\n"
    ".balign 8\n"
    ".hidden thermdrvModels\n"
    ".globl thermdrvModels\n"
    "thermdrvModels: .incbin \"" PRINTER_MODELS_FILE
    "\"\n"
    ".hidden thermdrvModelsEnd\n"
    ".globl thermdrvModelsEnd\n"
    "thermdrvModelsEnd: .byte 0\n"
    ".popsection\n");

extern "C" const char thermdrvModels[];
extern "C" const char thermdrvModelsEnd[];

namespace thermdrv {

std::string_view BuiltInCatalogue() {
  return {thermdrvModels, static_cast<size_t>(thermdrvModelsEnd - thermdrvModels)};
}

}  // namespace thermdrv
