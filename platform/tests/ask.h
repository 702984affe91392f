// Calls functions that fill a buffer as programs do: first to get the size, then again with a
// buffer.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "platform/types.h"

namespace platform::testing {

// `call` gets the buffer, its size, and the address for the required size.
template <typename T, typename F>
class Answer {
 public:
  explicit Answer(F call) {
    uint32_t needed = 0;
    if (call(nullptr, 0, &needed)) return;
    EXPECT_EQ(GetLastError(), ERROR_INSUFFICIENT_BUFFER);
    FBuffer.resize((needed + sizeof(FBuffer[0]) - 1) / sizeof(FBuffer[0]));
    EXPECT_FALSE(call(FBuffer.data(), needed - 1, &needed));
    EXPECT_TRUE(call(FBuffer.data(), needed, &needed));
  }
  const T* operator->() const { return Items(); }
  const T& operator[](size_t index) const { return Items()[index]; }

 private:
  const T* Items() const { return reinterpret_cast<const T*>(FBuffer.data()); }

  std::vector<std::max_align_t> FBuffer;
};

template <typename T, typename F>
Answer<T, F> Ask(F call) {
  return Answer<T, F>(call);
}

}  // namespace platform::testing
