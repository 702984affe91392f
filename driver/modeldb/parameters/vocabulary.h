// Every setting and capability that the driver works with has a number and a name, which templates,
// model descriptions and label programs use. The first digits tell where a value lives:
//   100  the element that is being printed
//   300  the DEVMODE's private part
//   450  counters of job and page
//   500  texts of the model
//   600  object capabilities
//   800  model capabilities
#pragma once

#include <array>
#include <span>
#include <stdexcept>
#include <string_view>

#include "driver/modeldb/parameters/names.h"

namespace thermdrv {

struct ParamGroup {
  int First;
  std::span<const std::string_view> Names;

  constexpr int End() const { return First + static_cast<int>(Names.size()); }
  constexpr bool Holds(int number) const { return number >= First && number < End(); }
};

inline constexpr ParamGroup kObjectParams{100, kObjectNames};
inline constexpr ParamGroup kJobParams{300, kJobNames};
inline constexpr ParamGroup kCounterParams{450, kCounterNames};
inline constexpr ParamGroup kStringParams{500, kModelStringNames};
inline constexpr ParamGroup kObjectCapabilities{600, kObjectCapabilityNames};
inline constexpr ParamGroup kCapabilities{800, kCapabilityNames};
static_assert(kObjectParams.End() == 176 && kJobParams.End() == 418 &&
              kCounterParams.End() == 464 && kStringParams.End() == 509 &&
              kObjectCapabilities.End() == 669 && kCapabilities.End() == 910);

// The text that belongs to the element being printed.
inline constexpr int kDataParam = 670;

inline constexpr ParamGroup kNumberGroups[] = {kObjectParams, kCapabilities, kJobParams,
                                               kCounterParams, kObjectCapabilities};

// The name of a number parameter; "<UNKNOWN>" for any other number, text parameters included.
std::string_view GetParamName(int number);

// The number of a number parameter; -1 for an unknown name. Case-sensitive.
int GetParamIdByName(std::string_view name);

// The number of a text parameter, 500 to 508 or 670 for "Data"; -1 for an unknown name.
int GetStringParamIdByName(std::string_view name);

// "PageWidth"_param is the parameter's number; an unknown name does not compile.
consteval int operator""_param(const char* name, size_t length) {
  for (const ParamGroup& group : kNumberGroups)
    for (size_t i = 0; i < group.Names.size(); ++i)
      if (group.Names[i] == std::string_view(name, length))
        return group.First + static_cast<int>(i);
  throw std::invalid_argument("no such parameter");
}

}  // namespace thermdrv
