// Functions of libraries that few users need. Linking such a library makes every start longer, by
// ten milliseconds and more, so it is loaded at the first call instead:
//
//   #include <zip.h>
//   namespace orv {
//   ORV_LATE_FUNCTION("libzip.so.4", zip_open)  // loaded when this namespace first calls it
//   }
#pragma once

#include <dlfcn.h>

#include <atomic>
#include <stdexcept>

namespace base {

template <typename Function>
class LateFunction {
 public:
  constexpr LateFunction(const char* library, const char* name) : FLibrary(library), FName(name) {}

  // Loads the function when it is first called or converted to a pointer. Throws std::runtime_error
  // if the library cannot be loaded.
  operator Function*() const {
    if (Function* const known = FFunction) return known;
    void* const library = dlopen(FLibrary, RTLD_LAZY | RTLD_LOCAL);
    void* const function = library ? dlsym(library, FName) : nullptr;
    if (!function) throw std::runtime_error(dlerror());
    return FFunction = reinterpret_cast<Function*>(function);
  }

 private:
  const char* FLibrary;
  const char* FName;
  mutable std::atomic<Function*> FFunction = nullptr;
};

}  // namespace base

#define ORV_LATE_FUNCTION(library, function) \
  inline constinit const base::LateFunction<decltype(::function)> function{library, #function};
