// Reads and writes the data that the spooler keeps for each printer: its settings, stocks and
// fonts.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/types.h"

namespace thermdrv {

inline constexpr char kPapersKey[] = "PrinterDriverData\\Papers\\";
inline constexpr char kBarcodeFontsKey[] = "PrinterDriverData\\BarcodeFonts\\";
inline constexpr char kCommandFontsKey[] = "PrinterDriverData\\CommandFonts\\";
inline constexpr char kDriverDataKey[] = "PrinterDriverData";

// Reads a number; nullopt when the value is missing or has another type or size.
std::optional<uint32_t> ReadPrinterNumber(platform::Handle printer, const std::string& key,
                                          const std::string& name);
std::optional<std::string> ReadPrinterText(platform::Handle printer, const std::string& key,
                                           const std::string& name);
bool ReadPrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                       void* record, uint32_t size);

bool WritePrinterRecord(platform::Handle printer, const std::string& key, const std::string& name,
                        const void* record, uint32_t size);

}  // namespace thermdrv
