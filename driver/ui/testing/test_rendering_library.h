// A rendering library for tests. It has one model: a shipped one with changes.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "thermdrvtest_export.h"

namespace thermui::testing {

struct ModelValue {
  std::string Section;  // "ConstParams", "Defaults", "Escapes", "ToolInfo", ...
  std::string Key;
  std::string Value;
};

// Sets the library's model and build settings. Settings that `defines` lacks come from the real
// library.
THERMDRVTEST_EXPORT void SetTestModel(const std::string& model,
                                      const std::vector<ModelValue>& changes,
                                      const std::map<int, std::string>& defines);

}  // namespace thermui::testing
