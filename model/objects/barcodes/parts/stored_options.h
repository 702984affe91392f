// Which of the settings each symbology stores, under which names and in which order.
#pragma once

#include <pugixml.hpp>
#include <vector>

#include "model/objects/barcodes/parts/bar_settings.h"

namespace orv {

struct TStoredOption {
  const char* Name;
  void (*Save)(const TBarSettings& settings, pugi::xml_node node, const char* name);
  void (*Load)(TBarSettings& settings, pugi::xml_node node, const char* name);
  // Copies the option, or null if TzelBarcodePart::CopyBCParams copies it for all symbologies.
  void (*Copy)(TBarSettings& to, const TBarSettings& from);
};

struct TStoredBars {
  const char* ClassName;
  // Symbologies of the same family can copy their options from each other.
  TzelBarcodeType Family;
  std::vector<const TStoredOption*> Options;
};

const TStoredBars& StoredBarsOf(TzelBarcodeType type);
// Whether the symbology has wide elements whose ratio to the narrow ones can be set.
bool HasRatio(TzelBarcodeType type);

// Saves the settings that all symbologies store, followed by the options of this one.
void SaveBarSettings(TzelBarcodeType type, const TBarSettings& settings, pugi::xml_node node);
// Loads settings that were saved by SaveBarSettings.
void LoadBarSettings(TzelBarcodeType type, TBarSettings& settings, pugi::xml_node node);

}  // namespace orv
