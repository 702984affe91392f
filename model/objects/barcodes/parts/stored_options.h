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
  // Null for what all symbologies have, which is copied whether they store it or not.
  void (*Copy)(TBarSettings& to, const TBarSettings& from);
};

struct TStoredBars {
  const char* ClassName;
  // Symbologies of one family take over each other's options.
  TzelBarcodeType Family;
  std::vector<const TStoredOption*> Options;
};

const TStoredBars& StoredBarsOf(TzelBarcodeType type);
// Whether its wide elements have a width of their own.
bool HasRatio(TzelBarcodeType type);

// What all store, and then the options.
void SaveBarSettings(TzelBarcodeType type, const TBarSettings& settings, pugi::xml_node node);
void LoadBarSettings(TzelBarcodeType type, TBarSettings& settings, pugi::xml_node node);

}  // namespace orv
