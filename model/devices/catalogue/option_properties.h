// The defaults and limits of the settings of one option family, such as a cutter's offsets.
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

  // Unlike std::clamp this stands limits that are the wrong way round.
  T Clamp(T value) const { return value > Max ? Max : value < Min ? Min : value; }
};

class ZELOBJECTSDB_EXPORT TOptionProperties {
 public:
  // Of a row of OPTION_FAMILY. Throws EDataSetError.
  TOptionProperties(const QString& connection, int familyKey);

  // The properties "<setting> default", "<setting> min", "<setting> max" and "<setting> step", for
  // int or double. One that is missing is 0; one that is no such number throws EDataSetError.
  template <typename T>
  TOptionRange<T> Range(std::string_view setting) const;

 private:
  struct TTexts {
    std::string Default = "0", Min = "0", Max = "0", Step = "0";
  };

  std::map<std::string, TTexts, std::less<>> FSettings;
};

}  // namespace orv
