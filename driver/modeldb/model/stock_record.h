// A kind of label media that a printer keeps with its settings. Lengths are tenths of a millimetre.
#pragma once

#include <cstddef>
#include <cstdint>

namespace thermdrv {

struct StockRecord {
  char Name[64] = {};
  uint16_t ID = 0;  // the paper number, once the stock has been chosen as a paper
  uint16_t Kind = 0;
  uint16_t Darkness = 0;
  uint16_t Speed = 0;
  uint16_t Sensor = 0;
  uint16_t Unit = 0;
  uint16_t Width = 0;
  uint16_t Height = 0;
  uint16_t Gap = 0;
  uint16_t Mark = 0;
  uint16_t MarginLeft = 0;
  uint16_t MarginTop = 0;
  uint16_t MarginRight = 0;
  uint16_t MarginBottom = 0;
  uint16_t PrintWidth = 0;
  uint16_t PrintHeight = 0;
  uint8_t Unused[124] = {};
  int32_t Flags = 0;
  uint16_t PaperType = 0;
  uint16_t GapOffset = 0;
  uint16_t RegOffset = 0;
  int32_t Size = sizeof(StockRecord);
};
static_assert(sizeof(StockRecord) == 236 && offsetof(StockRecord, Width) == 76 &&
              offsetof(StockRecord, Flags) == 220 && offsetof(StockRecord, Size) == 232);

}  // namespace thermdrv
