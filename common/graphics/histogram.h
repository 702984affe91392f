// How often each brightness occurs in a picture.
#pragma once

#include <QImage>
#include <array>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

// Channel 0 is the brightest of the three colours of each pixel; 1 is red, 2 green and 3 blue.
class ZELCOMMON_EXPORT TzelGimpHistogram {
 public:
  void gimp_histogram_calculate(const QImage& region);

  // How many pixels have the brightness `bin`. Throws std::out_of_range for an unknown channel or
  // brightness.
  float gimp_histogram_get_value(int channel, int bin) const;

  // How many pixels have a brightness from `start` to `end`. Channel 5 adds up the three colours;
  // an unknown channel gives 0.
  float gimp_histogram_get_count(int channel, int start, int end) const;

 private:
  std::vector<std::array<float, 256>> FValues;
};

}  // namespace orv
