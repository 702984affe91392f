// The defaults and limits for the settings of an option family, such as the offsets of a cutter.
#pragma once

#include <QString>
#include <map>
#include <string>
#include <string_view>

#include "zelobjectsdb_export.h"

namespace orv {

template <typename T>
struct TOptionRange {
  T Default = 0;
  T Min = 0;
  T Max = 0;
  T Step = 0;

  // Unlike std::clamp, this is defined for limits of which Min is the greater one.
  T Clamp(T value) const { return value > Max ? Max : value < Min ? Min : value; }
};

class ZELOBJECTSDB_EXPORT TOptionProperties {
 public:
  // Reads the properties of an option family. `familyKey` is the key of its row in the table
  // OPTION_FAMILY. Throws EDataSetError.
  TOptionProperties(const QString& connection, int familyKey);

  // Returns the properties "<setting> default", "<setting> min", "<setting> max" and "<setting>
  // step" as int or double. A missing property is 0. Throws EDataSetError if a property is not a
  // valid number.
  template <typename T>
  TOptionRange<T> Range(std::string_view setting) const;

 private:
  struct TTexts {
    std::string Default = "0", Min = "0", Max = "0", Step = "0";
  };

  std::map<std::string, TTexts, std::less<>> FSettings;
};

}  // namespace orv
