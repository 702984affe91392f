# The kinds of target that the folders are made of. Sources are named relative to the folder.
include(GenerateExportHeader)
include(GoogleTest)

# What a user needs, without tests and benchmarks: ./run builds only this.
add_custom_target(programs)

# orv_ship(target...): makes the targets part of `programs` and of the installation.
function(orv_ship)
  add_dependencies(programs ${ARGN})
  foreach(target ${ARGN})
    orv_install(${target})
  endforeach()
endfunction()

# orv_test_package(package target...): finds what only tests need. Where it is not installed, empty
# targets stand in for it, so that `programs` can still be built.
function(orv_test_package package)
  find_package(${package} QUIET GLOBAL)
  foreach(target ${ARGN})
    if(NOT TARGET ${target})
      add_library(${target} INTERFACE IMPORTED GLOBAL)
    endif()
  endforeach()
endfunction()

# orv_library(name [STATIC|SHARED|MODULE|OBJECT] [QT] [FOR_TESTS] SOURCES ... [LIBS ...]
#             [PRIVATE_LIBS ...])
# A shared library gets <name in lower case>_export.h with <NAME>_EXPORT, and is shipped unless it
# is FOR_TESTS.
function(orv_library name)
  cmake_parse_arguments(ARG "STATIC;SHARED;MODULE;OBJECT;QT;FOR_TESTS" "" "SOURCES;LIBS;PRIVATE_LIBS" ${ARGN})
  if(ARG_SHARED)
    set(kind SHARED)
  elseif(ARG_MODULE)
    set(kind MODULE)
  elseif(ARG_OBJECT)
    set(kind OBJECT)
  else()
    set(kind STATIC)
  endif()
  add_library(${name} ${kind} ${ARG_SOURCES})
  target_link_libraries(${name} PUBLIC ${ARG_LIBS} PRIVATE ${ARG_PRIVATE_LIBS})
  if(ARG_SHARED)
    generate_export_header(${name})
    target_include_directories(${name} PUBLIC ${CMAKE_CURRENT_BINARY_DIR})
    target_link_options(${name} PRIVATE -Wl,--no-undefined)
    if(NOT ARG_FOR_TESTS)
      orv_ship(${name})
    endif()
  endif()
  if(ARG_QT)
    set_target_properties(${name} PROPERTIES AUTOMOC ON)
    target_precompile_headers(${name} REUSE_FROM orvQtHeaders)
  else()
    target_precompile_headers(${name} REUSE_FROM orvHeaders)
  endif()
endfunction()

# orv_package(name FOLDER folder SOURCES ... [LIBS ...]): the package <folder>/<name>.bpl, whose
# sources export Register and UnRegister.
function(orv_package name)
  cmake_parse_arguments(ARG "" "FOLDER" "SOURCES;LIBS" ${ARGN})
  orv_library(${name} MODULE QT SOURCES ${ARG_SOURCES} PRIVATE_LIBS ${ARG_LIBS}
              zelCorePluginFramework)
  set_target_properties(${name} PROPERTIES PREFIX "" SUFFIX .bpl LIBRARY_OUTPUT_DIRECTORY
                                                                 ${ARG_FOLDER})
  target_link_options(${name} PRIVATE -Wl,--no-undefined)
endfunction()

# orv_plugin(name ENTRY file [SOURCES ...] [LIBS ...]): a plug-in that is shipped, and loaded in a
# new root folder. ENTRY holds Register and UnRegister and nothing else; the rest is the object
# library <name>Code, to which folders add their sources and which tests link.
function(orv_plugin name)
  cmake_parse_arguments(ARG "" "ENTRY" "SOURCES;LIBS" ${ARGN})
  orv_library(${name}Code OBJECT QT SOURCES ${ARG_SOURCES} LIBS ${ARG_LIBS} zelCorePluginFramework)
  orv_package(${name} FOLDER ${ORV_PLUGIN_FOLDER} SOURCES ${ARG_ENTRY} LIBS ${name}Code)
  orv_ship(${name})
endfunction()

# orv_test(name [QT|DESKTOP] SOURCES ... [LIBS ...])
# GoogleTest cases, each one a test of CTest. QT gives them an application object, DESKTOP the
# started shared services as well.
function(orv_test name)
  cmake_parse_arguments(ARG "QT;DESKTOP" "" "SOURCES;LIBS" ${ARGN})
  add_executable(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_LIBS} orvBase orvTesting GTest::gmock)
  target_compile_options(${name} PRIVATE ${ORV_TEST_OPTIMISATION})
  # GCC 12 sees faults in its own std::string when that comes precompiled.
  target_compile_options(${name} PRIVATE -Wno-array-bounds -Wno-restrict -Wno-stringop-overflow
                                         -Wno-stringop-overread)
  if(ARG_QT OR ARG_DESKTOP)
    set_target_properties(${name} PROPERTIES AUTOMOC ON)
    target_link_libraries(${name} PRIVATE Qt6::Widgets)
    target_precompile_headers(${name} REUSE_FROM orvQtTestHeaders)
  else()
    target_precompile_headers(${name} REUSE_FROM orvTestHeaders)
  endif()
  if(ARG_DESKTOP)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/common/testing/desktop_test_main.cpp)
    target_link_libraries(${name} PRIVATE zelCommon)
  elseif(ARG_QT)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/base/testing/qt_test_main.cpp)
  else()
    target_link_libraries(${name} PRIVATE GTest::gtest_main)
  endif()
  gtest_discover_tests(
    ${name}
    TEST_PREFIX ${name}.
    DISCOVERY_MODE PRE_TEST
    NO_PRETTY_VALUES
    PROPERTIES TIMEOUT 900) # the longest takes 20 s on eight free cores
endfunction()

# orv_bench(name [DESKTOP|MODEL] SOURCES ... [LIBS ...])
# Google Benchmark, built always and run by hand. DESKTOP gives it a main function that starts the
# shared services, MODEL one that starts the label model as well.
function(orv_bench name)
  cmake_parse_arguments(ARG "DESKTOP;MODEL" "" "SOURCES;LIBS" ${ARGN})
  add_executable(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_LIBS} orvBase orvTesting benchmark::benchmark)
  if(ARG_MODEL)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/model/testing/model_bench_main.cpp)
  elseif(ARG_DESKTOP)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/common/testing/desktop_bench_main.cpp)
  endif()
  target_precompile_headers(${name} REUSE_FROM orvHeaders)
endfunction()
