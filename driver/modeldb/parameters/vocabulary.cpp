#include "driver/modeldb/parameters/vocabulary.h"

#include <algorithm>

namespace thermdrv {
namespace {

struct NamedNumber {
  std::string_view Name;
  int Number;
};

constexpr size_t NameCount() {
  size_t count = 0;
  for (const ParamGroup& group : kNumberGroups) count += group.Names.size();
  return count;
}

// Sorted for a binary search, because each expansion of a template looks names up.
constexpr auto kSortedNames = [] {
  std::array<NamedNumber, NameCount()> names;
  size_t count = 0;
  for (const ParamGroup& group : kNumberGroups)
    for (size_t i = 0; i < group.Names.size(); ++i)
      names[count++] = {group.Names[i], group.First + static_cast<int>(i)};
  std::ranges::sort(names, {}, &NamedNumber::Name);
  return names;
}();
static_assert(std::ranges::adjacent_find(kSortedNames, {}, &NamedNumber::Name) ==
                  kSortedNames.end(),
              "a name stands for one number");

}  // namespace

std::string_view GetParamName(int number) {
  for (const ParamGroup& group : kNumberGroups)
    if (group.Holds(number)) return group.Names[number - group.First];
  return "<UNKNOWN>";
}

int GetParamIdByName(std::string_view name) {
  const auto found = std::ranges::lower_bound(kSortedNames, name, {}, &NamedNumber::Name);
  return found != kSortedNames.end() && found->Name == name ? found->Number : -1;
}

int GetStringParamIdByName(std::string_view name) {
  if (name == "Data") return kDataParam;
  const auto found = std::ranges::find(kStringParams.Names, name);
  return found == kStringParams.Names.end()
             ? -1
             : kStringParams.First + static_cast<int>(found - kStringParams.Names.begin());
}

}  // namespace thermdrv
