// The frequencies of all brightness values in a picture.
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

  // Returns the number of pixels with the brightness `bin`. Throws std::out_of_range for an unknown
  // channel or brightness.
  float gimp_histogram_get_value(int channel, int bin) const;

  // Returns the number of pixels with a brightness from `start` to `end`. Channel 5 is the sum of
  // the three colours. The result is 0 for an unknown channel.
  float gimp_histogram_get_count(int channel, int start, int end) const;

 private:
  std::vector<std::array<float, 256>> FValues;
};

}  // namespace orv
