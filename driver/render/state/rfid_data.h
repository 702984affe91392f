// The RFID contents of a label, as a label program has sent them. An empty block is not there.
#pragma once

#include <array>
#include <string>

namespace thermdrv {

struct RfidData {
  std::array<std::string, 13> FieldBlocks;  // by the bit of their field code, 1 to 4096
  std::array<std::string, 130> IndexedBlocks;
  std::string EpcTable;
};

}  // namespace thermdrv
