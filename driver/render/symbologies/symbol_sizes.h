// The sizes of MicroPDF417 and Data Matrix, in the order in which printers number them.
#pragma once

#include <algorithm>
#include <span>

namespace thermdrv {

struct SymbolSize {
  int Rows = 0;
  int Columns = 0;

  bool operator==(const SymbolSize&) const = default;
};

inline constexpr SymbolSize kMicroPdf417Sizes[] = {
    {11, 1}, {14, 1}, {17, 1}, {20, 1}, {24, 1}, {28, 1}, {8, 2},  {11, 2}, {14, 2},
    {17, 2}, {20, 2}, {23, 2}, {26, 2}, {6, 3},  {8, 3},  {10, 3}, {12, 3}, {15, 3},
    {20, 3}, {26, 3}, {32, 3}, {38, 3}, {44, 3}, {4, 4},  {6, 4},  {8, 4},  {10, 4},
    {12, 4}, {15, 4}, {20, 4}, {26, 4}, {32, 4}, {38, 4}, {44, 4}};

inline constexpr SymbolSize kDataMatrixSizes[] = {
    {10, 10}, {12, 12}, {14, 14}, {16, 16}, {18, 18},   {20, 20},   {22, 22},   {24, 24},
    {26, 26}, {32, 32}, {36, 36}, {40, 40}, {44, 44},   {48, 48},   {52, 52},   {64, 64},
    {72, 72}, {80, 80}, {88, 88}, {96, 96}, {104, 104}, {120, 120}, {132, 132}, {144, 144},
    {8, 18},  {8, 32},  {12, 26}, {12, 36}, {16, 36},   {16, 48}};

// The size's index in the table; the table's length when it lacks the size.
inline int SizeIndex(std::span<const SymbolSize> table, SymbolSize size) {
  return static_cast<int>(std::ranges::find(table, size) - table.begin());
}

}  // namespace thermdrv
