// Calls the DataBar entry point as a caller does, and draws the lines that it returns.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "barcode/testing/symbol_image.h"

namespace barq::testing {

struct DataBarOptions {
  int32_t Symbology;  // 29 DataBar, 30 Limited, 31 Expanded
  int32_t Mode = 0;
  int32_t Module = 1;
  int32_t Height = 34;
  int32_t CompositeRowHeight = 2;
};

struct DataBarResult {
  int32_t Result;
  int Width;
  int Height;
  std::vector<std::string> Pixels;  // "#" for dark

  SymbolImage Image(int scale = 3) const;
  // The rows of modules: a string for each row, a character for each module.
  std::vector<std::string> ModuleRows(int module = 1) const;
};

DataBarResult CallDataBar(const std::u16string& data, const DataBarOptions& options,
                          const std::u16string& composite = {});

}  // namespace barq::testing
