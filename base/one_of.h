// Compares one value with several.
#pragma once

namespace base {

template <typename Value, typename... Choices>
constexpr bool IsOneOf(const Value& value, const Choices&... choices) {
  return ((value == choices) || ...);
}

}  // namespace base
