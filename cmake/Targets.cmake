# The kinds of target that the folders are made of. Sources are named relative to the folder.
include(GenerateExportHeader)
include(GoogleTest)

set(ORV_STD_HEADERS <algorithm> <array> <cstdint> <cstring> <functional> <memory> <optional>
                    <string> <string_view> <vector>)
set(ORV_QT_HEADERS <QByteArray> <QList> <QPainter> <QString>)

# orv_precompile(target [QT]): the headers that nearly every file needs.
function(orv_precompile target)
  cmake_parse_arguments(ARG "QT" "" "" ${ARGN})
  set(headers ${ORV_STD_HEADERS})
  if(ARG_QT)
    list(APPEND headers ${ORV_QT_HEADERS})
  endif()
  target_precompile_headers(${target} PRIVATE ${headers})
  # ccache can only follow a precompiled header that is named in the preprocessed text.
  target_compile_options(${target} PRIVATE -fpch-preprocess)
endfunction()

# orv_library(name [STATIC|SHARED|MODULE] [QT] SOURCES ... [LIBS ...] [PRIVATE_LIBS ...])
# A shared library gets <name in lower case>_export.h with <NAME>_EXPORT.
function(orv_library name)
  cmake_parse_arguments(ARG "STATIC;SHARED;MODULE;QT" "" "SOURCES;LIBS;PRIVATE_LIBS" ${ARGN})
  if(ARG_SHARED)
    set(kind SHARED)
  elseif(ARG_MODULE)
    set(kind MODULE)
  else()
    set(kind STATIC)
  endif()
  add_library(${name} ${kind} ${ARG_SOURCES})
  target_link_libraries(${name} PUBLIC ${ARG_LIBS} PRIVATE ${ARG_PRIVATE_LIBS})
  if(ARG_SHARED)
    generate_export_header(${name})
    target_include_directories(${name} PUBLIC ${CMAKE_CURRENT_BINARY_DIR})
    target_link_options(${name} PRIVATE -Wl,--no-undefined)
  endif()
  if(ARG_QT)
    set_target_properties(${name} PROPERTIES AUTOMOC ON)
    orv_precompile(${name} QT)
  else()
    orv_precompile(${name})
  endif()
endfunction()

# orv_test(name [QT|DESKTOP] SOURCES ... [LIBS ...] [TIMEOUT seconds])
# GoogleTest cases, each one a test of CTest. QT gives them an application object, DESKTOP the
# started shared services as well.
function(orv_test name)
  cmake_parse_arguments(ARG "QT;DESKTOP" "TIMEOUT" "SOURCES;LIBS" ${ARGN})
  add_executable(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_LIBS} orvBase orvTesting GTest::gmock)
  if(ARG_QT OR ARG_DESKTOP)
    set_target_properties(${name} PROPERTIES AUTOMOC ON)
    target_link_libraries(${name} PRIVATE Qt6::Widgets)
  endif()
  if(ARG_DESKTOP)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/common/testing/desktop_test_main.cpp)
    target_link_libraries(${name} PRIVATE zelCommon)
  elseif(ARG_QT)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/base/testing/qt_test_main.cpp)
  else()
    target_link_libraries(${name} PRIVATE GTest::gtest_main)
  endif()
  if(NOT ARG_TIMEOUT)
    set(ARG_TIMEOUT 120)
  endif()
  gtest_discover_tests(
    ${name}
    TEST_PREFIX ${name}.
    DISCOVERY_MODE PRE_TEST
    PROPERTIES TIMEOUT ${ARG_TIMEOUT})
endfunction()

# orv_bench(name SOURCES ... [LIBS ...]): Google Benchmark, built always and run by hand.
function(orv_bench name)
  cmake_parse_arguments(ARG "" "" "SOURCES;LIBS" ${ARGN})
  add_executable(${name} ${ARG_SOURCES})
  target_link_libraries(${name} PRIVATE ${ARG_LIBS} orvBase benchmark::benchmark)
endfunction()
