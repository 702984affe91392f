#include "barcode/matrix/qr/versions.h"

namespace barq::qr {
namespace {

// Each row describes a version: the number of all codewords, the data codewords for the levels L,
// M, Q and H, then the blocks for each level. A symbol holds one more data codeword, whose first
// half is empty.
constexpr uint16_t kModel1[][9] = {
    {26, 18, 15, 12, 8, 1, 1, 1, 1},       {46, 35, 29, 23, 15, 1, 1, 1, 1},
    {72, 56, 43, 35, 23, 1, 1, 1, 1},      {100, 79, 59, 49, 33, 1, 1, 1, 1},
    {134, 107, 81, 67, 45, 1, 1, 1, 2},    {170, 135, 105, 85, 57, 1, 2, 2, 2},
    {212, 169, 131, 107, 71, 1, 2, 2, 3},  {256, 207, 159, 127, 86, 2, 2, 2, 3},
    {306, 245, 185, 155, 101, 2, 2, 3, 3}, {358, 289, 221, 182, 123, 2, 2, 3, 4},
    {416, 335, 255, 207, 144, 2, 4, 4, 5}, {476, 383, 291, 243, 164, 2, 4, 4, 5},
    {542, 431, 331, 275, 191, 3, 4, 4, 6}, {610, 488, 367, 309, 209, 3, 4, 5, 6},
};

// Each row describes a version: the number of all codewords, the blocks for the levels L, M, Q and
// H, then the check codewords per block for each level.
constexpr uint16_t kModel2[][9] = {
    {26, 1, 1, 1, 1, 7, 10, 13, 17},        {44, 1, 1, 1, 1, 10, 16, 22, 28},
    {70, 1, 1, 2, 2, 15, 26, 18, 22},       {100, 1, 2, 2, 4, 20, 18, 26, 16},
    {134, 1, 2, 4, 4, 26, 24, 18, 22},      {172, 2, 4, 4, 4, 18, 16, 24, 28},
    {196, 2, 4, 6, 5, 20, 18, 18, 26},      {242, 2, 4, 6, 6, 24, 22, 22, 26},
    {292, 2, 5, 8, 8, 30, 22, 20, 24},      {346, 4, 5, 8, 8, 18, 26, 24, 28},
    {404, 4, 5, 8, 11, 20, 30, 28, 24},     {466, 4, 8, 10, 11, 24, 22, 26, 28},
    {532, 4, 9, 12, 16, 26, 22, 24, 22},    {581, 4, 9, 16, 16, 30, 24, 20, 24},
    {655, 6, 10, 12, 18, 22, 24, 30, 24},   {733, 6, 10, 17, 16, 24, 28, 24, 30},
    {815, 6, 11, 16, 19, 28, 28, 28, 28},   {901, 6, 13, 18, 21, 30, 26, 28, 28},
    {991, 7, 14, 21, 25, 28, 26, 26, 26},   {1085, 8, 16, 20, 25, 28, 26, 30, 28},
    {1156, 8, 17, 23, 25, 28, 26, 28, 30},  {1258, 9, 17, 23, 34, 28, 28, 30, 24},
    {1364, 9, 18, 25, 30, 30, 28, 30, 30},  {1474, 10, 20, 27, 32, 30, 28, 30, 30},
    {1588, 12, 21, 29, 35, 26, 28, 30, 30}, {1706, 12, 23, 34, 37, 28, 28, 28, 30},
    {1828, 12, 25, 34, 40, 30, 28, 30, 30}, {1921, 13, 26, 35, 42, 30, 28, 30, 30},
    {2051, 14, 28, 38, 45, 30, 28, 30, 30}, {2185, 15, 29, 40, 48, 30, 28, 30, 30},
    {2323, 16, 31, 43, 51, 30, 28, 30, 30}, {2465, 17, 33, 45, 54, 30, 28, 30, 30},
    {2611, 18, 35, 48, 57, 30, 28, 30, 30}, {2761, 19, 37, 51, 60, 30, 28, 30, 30},
    {2876, 19, 38, 53, 63, 30, 28, 30, 30}, {3034, 20, 40, 56, 66, 30, 28, 30, 30},
    {3196, 21, 43, 59, 70, 30, 28, 30, 30}, {3362, 22, 45, 62, 74, 30, 28, 30, 30},
    {3532, 24, 47, 65, 77, 30, 28, 30, 30}, {3706, 25, 49, 68, 81, 30, 28, 30, 30},
};

}  // namespace

Version VersionOf(int model, int number, Level level) {
  const int column = 1 + static_cast<int>(level);
  const int side = 4 * number + 17;
  if (model == 0) {
    const uint16_t(&row)[9] = kModel1[number - 1];
    const int dataWords = row[column] + 1;
    const int blocks = row[column + 4];
    return {number, side, row[0], dataWords, blocks, (row[0] - dataWords) / blocks};
  }
  const uint16_t(&row)[9] = kModel2[number - 1];
  const int blocks = row[column];
  const int checkWords = row[column + 4];
  return {number, side, row[0], row[0] - blocks * checkWords, blocks, checkWords};
}

}  // namespace barq::qr
