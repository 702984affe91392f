// The numbers of codewords in the versions of QR Code.
#pragma once

#include <cstdint>

namespace barq::qr {

enum class Level : uint8_t { L, M, Q, H };

struct Version {
  int Number;
  int Side;        // modules
  int Codewords;   // in all
  int DataWords;   // in all blocks together
  int Blocks;      // Reed-Solomon blocks
  int CheckWords;  // per block
};

// Model 1 has versions 1 to 14, Model 2 1 to 40.
constexpr int LastVersion(int model) {
  return model == 0 ? 14 : 40;
}

Version VersionOf(int model, int number, Level level);

}  // namespace barq::qr
