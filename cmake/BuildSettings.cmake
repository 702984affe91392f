# Language level, warnings, symbol visibility and sanitizers for every target.
option(ORV_WARNINGS_AS_ERRORS "Stop at the first warning" OFF)
set(ORV_SANITIZE "" CACHE STRING "Sanitizers to build with, as -fsanitize= takes them")

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_VISIBILITY_PRESET hidden)
set(CMAKE_VISIBILITY_INLINES_HIDDEN ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE Checked)
endif()
# The build that users get: optimised, with assertions, and a crash names its line.
set(CMAKE_CXX_FLAGS_CHECKED "-O2 -g1")
# Tests compile several times faster with this, and spend their time in the libraries anyway.
set(ORV_TEST_OPTIMISATION -Og)

# The same for libraries and programs, so that they can share precompiled headers.
add_compile_options(-fPIC)
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers)
if(ORV_WARNINGS_AS_ERRORS)
  add_compile_options(-Werror)
endif()
# Every library that a program loads costs it some milliseconds of its start.
add_link_options(-Wl,--as-needed)
if(ORV_SANITIZE)
  add_compile_options(-fsanitize=${ORV_SANITIZE} -fno-omit-frame-pointer)
  add_link_options(-fsanitize=${ORV_SANITIZE})
endif()

# Libraries and programs lie side by side, as they are installed.
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
# Where programs find the files that are installed with them: base::InstalledFolder().
set(ORV_INSTALLED_FOLDER ${CMAKE_BINARY_DIR}/share/orv)
file(MAKE_DIRECTORY ${ORV_INSTALLED_FOLDER})
set(ORV_PLUGIN_FOLDER ${CMAKE_BINARY_DIR}/bin/plugins)

include_directories(${CMAKE_SOURCE_DIR})
