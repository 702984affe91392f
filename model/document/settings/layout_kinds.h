// The enumerations of a label's layout. They are stored by their ordinals.
#pragma once

#include <cstdlib>
#include <utility>

namespace orv {

enum class TzelMeasuringUnit { zelmuMM, zelmuINCH };
enum class TzelLayoutOrientation { zelLayPortrait, zelLayLandscape };
enum class TzelMediaType { zelmtGap, zelmtContinuous };
enum class TzelFileEncoding {
  zelencdDefault,
  zelencdUnicode,
  zelencdUTF8,
  zelencdANSI,
  zelencdASCII
};

// clang-format off
enum class TzelLayoutCountry {
  zellyCountryDefault, zellyCountryBE, zellyCountryBF, zellyCountryBG, zellyCountryCZ,
  zellyCountryDK, zellyCountryFR, zellyCountryGK, zellyCountryGR, zellyCountryHR, zellyCountryHU,
  zellyCountryIR, zellyCountryIT, zellyCountryLA, zellyCountryLT, zellyCountryMK, zellyCountryMX,
  zellyCountryNL, zellyCountryNO, zellyCountryPL, zellyCountryPT, zellyCountryRU, zellyCountrySA,
  zellyCountrySE, zellyCountrySF, zellyCountrySG, zellyCountrySP, zellyCountrySR, zellyCountrySU,
  zellyCountryTH, zellyCountryTR, zellyCountryUK, zellyCountryUS, zellyCountryZH
};
// clang-format on

// Which of a document's settings have changed.
enum class TzelObjectsDBEventType { zelobjdbLayoutProperties, zelobjdbUserSettings };

// Swaps the width and height of a label that is printed sideways. Returns the angle at which it is
// printed: a landscape layout adds 90 degrees.
template <typename Length>
int GetLayoutSizeAgainstRotation(TzelLayoutOrientation orientation, int rotation, Length& width,
                                 Length& height) {
  if (orientation == TzelLayoutOrientation::zelLayLandscape) rotation = (rotation + 90) % 360;
  if (std::abs(rotation) == 90 || std::abs(rotation) == 270) std::swap(width, height);
  return rotation;
}

}  // namespace orv
