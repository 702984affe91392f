// A row of modules, built element by element, with the separator row that belongs to it.
#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <span>

namespace barq::databar {

class ModuleRow {
 public:
  explicit ModuleRow(bool startsDark = false) : FNextIsDark(startsDark) {}

  // Elements are dark and light in turn.
  void Add(int width) {
    AddModules(FNextIsDark ? (uint64_t{1} << width) - 1 : 0, width);
    FNextIsDark = !FNextIsDark;
  }
  void Add(std::span<const uint8_t> widths) {
    for (const uint8_t width : widths) Add(width);
  }
  void AddReversed(std::span<const uint8_t> widths) {
    for (auto width = widths.rbegin(); width != widths.rend(); ++width) Add(*width);
  }
  // Appends a finder pattern. Its narrow pair is at the end, or at the beginning of a mirrored
  // pattern.
  void AddFinder(std::span<const uint8_t> widths, bool narrowFirst);
  void AddModule(bool dark) { AddModules(dark, 1); }
  void Append(const ModuleRow& row);
  void Reverse();

  size_t Size() const { return FSize; }
  bool IsDark(size_t module) const { return FWords[module / 64] >> module % 64 & 1; }
  // Calls visit(module) for each dark module from left to right, until it returns false. Returns
  // whether all calls returned true.
  template <typename Visit>
  bool ForEachDark(Visit visit) const {
    for (size_t i = 0; 64 * i < FSize; ++i) {
      for (uint64_t word = FWords[i]; word != 0; word &= word - 1)
        if (!visit(64 * i + std::countr_zero(word))) return false;
    }
    return true;
  }

  // Returns the separator between this row and its neighbour: the complement of this row, with a
  // special pattern next to the finders.
  ModuleRow cnvSeparator() const;
  // The separator row of a DataBar Limited symbol, which is the plain complement of this row.
  ModuleRow limseparator() const;

 private:
  // The longest row is DataBar Expanded with eleven pairs of characters.
  static constexpr size_t kMostFinders = 11;
  static constexpr size_t kMostModules = 4 + 49 * kMostFinders;

  // Appends up to 64 modules, the leftmost in the lowest bit.
  void AddModules(uint64_t modules, size_t count) {
    const size_t used = FSize % 64;
    FWords[FSize / 64] |= modules << used;
    if (used + count > 64) FWords[FSize / 64 + 1] = modules >> (64 - used);
    FSize += count;
  }
  void Set(size_t module, bool dark);
  void ClearEnds();
  std::span<const uint16_t> Finders() const { return {FFinders.data(), FFinderCount}; }

  std::array<uint64_t, kMostModules / 64 + 1> FWords{};  // a bit a module, 0 behind the last
  size_t FSize = 0;
  // The positions at which the wide parts of the finders begin. Each has 13 modules.
  std::array<uint16_t, kMostFinders> FFinders{};
  size_t FFinderCount = 0;
  bool FNextIsDark;
};

}  // namespace barq::databar
