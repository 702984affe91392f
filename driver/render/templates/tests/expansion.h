// Expands templates for tests.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "driver/render/templates/expand.h"
#include "driver/render/templates/interpreter.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv::testing {

// The template's output, or "error N" when it fails.
inline std::string Expanded(DriverPdev& pdev, std::string_view text, int slot = "Text"_slot) {
  std::string out;
  const TemplateError error = RunTemplate(pdev, slot, text, out, kSlotOutputLimit);
  return error == TemplateError::None ? out : "error " + std::to_string(static_cast<int>(error));
}

struct Expansion {
  std::string Template;
  std::string Output;
  Settings With = {};
};

// Checks each case in a new device context, which `prepare` may set up.
inline void ExpectExpansions(const std::vector<Expansion>& cases,
                             void (*prepare)(TestContext&) = nullptr) {
  for (const Expansion& c : cases) {
    TestContext context;
    if (prepare) prepare(context);
    context.Set(c.With);
    EXPECT_EQ(Expanded(context, c.Template), c.Output) << c.Template.substr(0, 100);
  }
}

}  // namespace thermdrv::testing
