// What lies on a printer's memory cards. Each card is described by a text file, its image, whose
// name the DEVMODE keeps for every slot; some models have one card of their own beside the data
// file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct DriverDevMode;

// Adds the formats, fonts and graphics of all cards. False when a font's widths are incomplete.
// Without a DEVMODE only a model's own card is known.
bool LoadCardImages(PrinterModel& model, const DriverDevMode* devMode);

// The folder in which the font downloader keeps images; empty when there is none.
std::string GetFontDownloaderFolder();

// The path of an image in that folder. A name ends in "(1)" when its image is known to be there and
// in "(0)" when it is not; it loses that mark. Otherwise the file must exist.
std::optional<std::string> MakeMemoryCardPath(std::string_view folder, std::string& name);

// The path of an image beside the data file; empty when that has no folder.
std::string MakeMmfPathBeside(std::string_view dataFile, std::string_view name);

// The path of the image in a slot, counted from 0; empty when the slot has none.
std::string GetSlotImagePath(const DriverDevMode& devMode, int slot, std::string_view dataFile);

}  // namespace thermdrv
