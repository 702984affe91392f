// Writes bytes into the job. Each function returns false when the spooler has failed.
#pragma once

#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Whether data that looks like a message to the language monitor is marked as data.
enum class Markers { Keep, Escape };

// What the page's checksum will be behind these bytes. 0 for printers that check none.
uint16_t PageChecksumWith(const DriverPdev& pdev, std::string_view bytes);

// Counts the bytes into the page's checksum.
bool SpoolWrite(DriverPdev& pdev, std::string_view bytes, Markers markers);

// The usual way for commands: escapes markers when a language monitor reads the job.
bool WriteEscapeBytes(DriverPdev& pdev, std::string_view bytes);

}  // namespace thermdrv
