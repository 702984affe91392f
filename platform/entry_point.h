// Prevents exceptions from leaving a library. Functions that are called through a function table
// must not throw.
#pragma once

#include <exception>
#include <new>
#include <system_error>
#include <type_traits>

#include "platform/types.h"

namespace platform {

template <auto Function>
struct EntryPoint;

template <typename R, typename... Arguments, R (*Function)(Arguments...)>
struct EntryPoint<Function> {
  // Calls Function. If it throws an exception, sets the last error. In that case, the result is the
  // error code for functions that return result codes, and otherwise false or null.
  static R Call(Arguments... arguments) {
    uint32_t error = ERROR_GEN_FAILURE;
    try {
      return Function(arguments...);
    } catch (const std::bad_alloc&) {
      error = ERROR_NOT_ENOUGH_MEMORY;
    } catch (const std::system_error& failure) {
      error = ErrorOf(failure);
    } catch (const std::exception&) {
    }
    SetLastError(error);
    if constexpr (std::is_same_v<R, uint32_t>)
      return error;
    else
      return R();
  }
};

// A pointer for a function table, such as MONITOR2, which replaces the pointer to the function
// itself.
template <auto Function>
inline constexpr auto* kEntryPoint = &EntryPoint<Function>::Call;

}  // namespace platform
