// Writes bytes into the job. Each function returns false when the spooler has failed.
#pragma once

#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Whether to escape data that looks like a message to the language monitor.
enum class Markers { Keep, Escape };

// The page's checksum after these bytes; 0 for printers without page checksums.
uint16_t PageChecksumWith(const DriverPdev& pdev, std::string_view bytes);

// Writes the bytes and adds them to the page's checksum.
bool SpoolWrite(DriverPdev& pdev, std::string_view bytes, Markers markers);

// Writes commands; escapes monitor markers in them when a language monitor reads the job.
bool WriteEscapeBytes(DriverPdev& pdev, std::string_view bytes);

}  // namespace thermdrv
