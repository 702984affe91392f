// Loads the fonts, formats and graphics on a printer's memory cards. Each card is described by a
// text file, its image, whose name the DEVMODE keeps for every slot; some models have one card of
// their own beside the data file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct DriverDevMode;

// Adds the formats, fonts and graphics of all cards. False when a font's widths are incomplete.
// Without a DEVMODE, loads only a model's own card.
bool LoadCardImages(PrinterModel& model, const DriverDevMode* devMode);

// The folder in which the font downloader keeps images; empty when there is none.
std::string GetFontDownloaderFolder();

// The path of an image in `folder`. The suffix "(1)" of a name says that the image is there, "(0)"
// that it is not; the suffix is removed from `name`. Without a suffix, the file must exist.
std::optional<std::string> MakeMemoryCardPath(std::string_view folder, std::string& name);

// The path of an image in the data file's folder; empty when the data file's path names no folder.
std::string MakeMmfPathBeside(std::string_view dataFile, std::string_view name);

// The path of the image in a slot, counted from 0; empty when the slot has none.
std::string GetSlotImagePath(const DriverDevMode& devMode, int slot, std::string_view dataFile);

}  // namespace thermdrv
