#include "barcode/databar/module_row.h"

#include <algorithm>

namespace barq::databar {
namespace {

constexpr size_t kWidePart = 13;

}  // namespace

void ModuleRow::AddFinder(std::span<const uint8_t> widths, bool narrowFirst) {
  FFinders[FFinderCount++] = Size() + (narrowFirst ? 2 : 0);
  Add(widths);
}

void ModuleRow::Append(const ModuleRow& row) {
  for (const size_t finder : row.Finders()) FFinders[FFinderCount++] = Size() + finder;
  for (size_t i = 0; i < row.FSize; i += 64)
    AddModules(row.FWords[i / 64], std::min<size_t>(64, row.FSize - i));
  FNextIsDark = row.FNextIsDark;
}

void ModuleRow::Reverse() {
  ModuleRow reversed;
  ForEachDark([&](size_t module) {
    reversed.Set(FSize - 1 - module, true);
    return true;
  });
  FWords = reversed.FWords;
  for (size_t i = 0; i < FFinderCount; ++i) FFinders[i] = Size() - FFinders[i] - kWidePart;
}

ModuleRow ModuleRow::limseparator() const {
  ModuleRow separator;
  for (size_t i = 0; i < FSize; i += 64) {
    const size_t count = std::min<size_t>(64, FSize - i);
    separator.AddModules(~FWords[i / 64] & ~uint64_t{0} >> (64 - count), count);
  }
  separator.ClearEnds();
  return separator;
}

ModuleRow ModuleRow::cnvSeparator() const {
  ModuleRow separator = limseparator();
  for (const size_t finder : Finders()) {
    // Below dark modules the separator is light. Below light ones dark and light modules alternate,
    // starting with a dark one.
    bool next = true;
    for (size_t i = finder; i < finder + kWidePart; ++i) {
      separator.Set(i, !IsDark(i) && next);
      next = IsDark(i) || !next;
    }
    // One finder pattern begins with nine dark modules. The next dark module of its separator
    // stands one place further on.
    if (IsDark(finder) && !IsDark(finder + 9) && IsDark(finder + 8) && IsDark(finder + 10)) {
      separator.Set(finder + 9, false);
      separator.Set(finder + 10, true);
    }
  }
  separator.ClearEnds();
  return separator;
}

void ModuleRow::Set(size_t module, bool dark) {
  uint64_t& word = FWords[module / 64];
  word = (word & ~(uint64_t{1} << module % 64)) | uint64_t{dark} << module % 64;
}

void ModuleRow::ClearEnds() {
  constexpr size_t kLightEnd = 4;
  for (size_t i = 0; i < std::min(kLightEnd, FSize); ++i) {
    Set(i, false);
    Set(FSize - 1 - i, false);
  }
}

}  // namespace barq::databar
