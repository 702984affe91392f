// A row of modules, built element by element, with the separator row that belongs to it.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace barq::databar {

class ModuleRow {
 public:
  explicit ModuleRow(bool startsDark = false) : FNextIsDark(startsDark) {
    constexpr size_t kUsualWidth = 104;
    FModules.reserve(kUsualWidth);
  }

  // Elements are dark and light in turn.
  void Add(int width) {
    FModules.insert(FModules.end(), width, FNextIsDark);
    FNextIsDark = !FNextIsDark;
  }
  void Add(std::span<const uint8_t> widths) {
    for (const uint8_t width : widths) Add(width);
  }
  void AddReversed(std::span<const uint8_t> widths) {
    for (auto width = widths.rbegin(); width != widths.rend(); ++width) Add(*width);
  }
  // The narrow pair of a finder pattern comes last, or first when it is mirrored.
  void AddFinder(std::span<const uint8_t> widths, bool narrowFirst);
  void AddModule(bool dark) { FModules.push_back(dark); }
  void Append(const ModuleRow& row);
  void Reverse();

  size_t Size() const { return FModules.size(); }
  bool IsDark(size_t module) const { return FModules[module] != 0; }

  // The row that keeps this one apart from its neighbours: its complement, with a pattern of its
  // own next to the finders.
  ModuleRow cnvSeparator() const;
  // As above for DataBar Limited, which needs no such pattern.
  ModuleRow limseparator() const;

 private:
  void ClearEnds();

  std::vector<uint8_t> FModules;
  std::vector<size_t> FFinders;  // where the wide parts of the finders begin, 13 modules each
  bool FNextIsDark;
};

}  // namespace barq::databar
