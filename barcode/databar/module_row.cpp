#include "barcode/databar/module_row.h"

#include <algorithm>

namespace barq::databar {
namespace {

constexpr size_t kWidePart = 13;

}  // namespace

void ModuleRow::AddFinder(std::span<const uint8_t> widths, bool narrowFirst) {
  FFinders.push_back(Size() + (narrowFirst ? 2 : 0));
  Add(widths);
}

void ModuleRow::Append(const ModuleRow& row) {
  for (const size_t finder : row.FFinders) FFinders.push_back(Size() + finder);
  FModules.insert(FModules.end(), row.FModules.begin(), row.FModules.end());
  FNextIsDark = row.FNextIsDark;
}

void ModuleRow::Reverse() {
  std::reverse(FModules.begin(), FModules.end());
  for (size_t& finder : FFinders) finder = Size() - finder - kWidePart;
}

ModuleRow ModuleRow::limseparator() const {
  ModuleRow separator;
  separator.FModules.reserve(Size());
  for (const uint8_t dark : FModules) separator.FModules.push_back(!dark);
  separator.ClearEnds();
  return separator;
}

ModuleRow ModuleRow::cnvSeparator() const {
  ModuleRow separator = limseparator();
  for (const size_t finder : FFinders) {
    // Next to light modules dark and light ones alternate, beginning anew after dark ones.
    bool next = true;
    for (size_t i = finder; i < finder + kWidePart; ++i) {
      separator.FModules[i] = !IsDark(i) && next;
      next = IsDark(i) || !next;
    }
    // The one finder that begins with nine dark modules has its single dark module one further on.
    if (IsDark(finder) && !IsDark(finder + 9) && IsDark(finder + 8) && IsDark(finder + 10))
      std::swap(separator.FModules[finder + 9], separator.FModules[finder + 10]);
  }
  separator.ClearEnds();
  return separator;
}

void ModuleRow::ClearEnds() {
  constexpr size_t kLightEnd = 4;
  const size_t end = std::min(kLightEnd, Size());
  std::fill_n(FModules.begin(), end, uint8_t{0});
  std::fill_n(FModules.rbegin(), end, uint8_t{0});
}

}  // namespace barq::databar
