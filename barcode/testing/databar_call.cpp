#include "barcode/testing/databar_call.h"

#include "barcode/barq2d.h"

namespace barq::testing {

SymbolImage DataBarResult::Image(int scale) const {
  const int quiet = 10 * scale;
  SymbolImage image(Width * scale + 2 * quiet, Height * scale + 2 * quiet);
  for (int y = 0; y < Height; ++y)
    for (int x = 0; x < Width; ++x)
      if (Pixels[y][x] == '#') image.Fill(quiet + x * scale, quiet + y * scale, scale, scale);
  return image;
}

std::vector<std::string> DataBarResult::ModuleRows(int module) const {
  std::vector<std::string> rows;
  for (const std::string& pixels : Pixels) {
    std::string row;
    for (size_t x = 0; x < pixels.size(); x += module) row += pixels[x];
    if (rows.empty() || rows.back() != row) rows.push_back(row);
  }
  return rows;
}

DataBarResult CallDataBar(const std::u16string& data, const DataBarOptions& options,
                          const std::u16string& composite) {
  constexpr size_t kBufferWords = 32768;
  std::vector<uint16_t> starts(kBufferWords);
  std::vector<uint16_t> tops(kBufferWords);
  std::vector<uint16_t> ends(kBufferWords);
  std::vector<uint16_t> bottoms(kBufferWords);
  const int32_t result =
      rss_Barcode(data.c_str(), composite.c_str(), starts.data(), tops.data(), ends.data(),
                  bottoms.data(), options.Module, options.Height, options.Symbology, options.Mode,
                  options.CompositeRowHeight, composite.empty() ? 0 : 1);
  DataBarResult symbol = {result, starts[0], starts[1], {}};
  symbol.Pixels.assign(symbol.Height, std::string(symbol.Width, '.'));
  for (size_t line = 0; starts.at(line + 2) != 1234; ++line)
    for (int y = tops[line]; y <= bottoms[line]; ++y)
      for (int x = starts[line + 2]; x <= ends[line]; ++x) symbol.Pixels.at(y).at(x) = '#';
  return symbol;
}

}  // namespace barq::testing
