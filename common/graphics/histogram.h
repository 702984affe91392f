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

  // Throws std::out_of_range for a channel or a brightness that is not there.
  float gimp_histogram_get_value(int channel, int bin) const;

  // The pixels from one brightness to another. Channel 5 counts the three colours together; a
  // channel that is not there has none.
  float gimp_histogram_get_count(int channel, int start, int end) const;

 private:
  std::vector<std::array<float, 256>> FValues;
};

}  // namespace orv
