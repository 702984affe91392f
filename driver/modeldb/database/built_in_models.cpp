// The file that the build made of the texts below data/printers, taken into the library as it is.
#include "driver/modeldb/database/catalogue.h"
#include "printer_models.bin.h"

// A compiler cache does not see the included file; the checksum tells it when that has changed.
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
