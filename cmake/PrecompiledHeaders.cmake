# What nearly every file includes, compiled once for all targets of a kind and not once for each.
# A target uses a set by `target_precompile_headers(target REUSE_FROM set)`.
function(orv_headers name)
  cmake_parse_arguments(ARG "" "" "HEADERS;LIBS" ${ARGN})
  add_library(${name} OBJECT ${PROJECT_SOURCE_DIR}/cmake/precompiled.cpp)
  target_link_libraries(${name} PRIVATE ${ARG_LIBS})
  target_precompile_headers(${name} PRIVATE ${ARG_HEADERS})
  set_property(
    TARGET ${name} PROPERTY CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/compile-and-checksum
                            ${CMAKE_CXX_COMPILER_LAUNCHER})
endfunction()

set(standard <algorithm> <array> <cstdint> <cstring> <functional> <memory> <optional> <string>
             <string_view> <vector>)
set(qt <QByteArray> <QList> <QPainter> <QString>)
set(gtest <filesystem> <gmock/gmock.h> <gtest/gtest.h>)

orv_headers(orvHeaders HEADERS ${standard})
orv_headers(orvQtHeaders HEADERS ${standard} ${qt} LIBS Qt6::Gui)
orv_headers(orvTestHeaders HEADERS ${standard} ${gtest} LIBS GTest::gmock)
orv_headers(
  orvQtTestHeaders
  HEADERS ${standard} ${gtest} ${qt} <QApplication>
  LIBS Qt6::Widgets GTest::gmock)
foreach(set orvTestHeaders orvQtTestHeaders)
  target_compile_options(${set} PRIVATE ${ORV_TEST_OPTIMISATION})
endforeach()
