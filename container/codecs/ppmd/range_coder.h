// The carry-less range coder of PPMd variant I. The encoder and decoder have the same interface, so
// that the same code can process the model for both.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace orv::ppmd {

inline constexpr int kEndMark = -1;

class RangeCoder {
 public:
  void Split(uint32_t total) { FRange /= total; }

 protected:
  // Narrows the range. Calls `shift` for each byte that is final, until the range is large enough
  // again.
  template <typename F>
  void Narrow(uint32_t start, uint32_t size, F shift) {
    constexpr uint32_t kTop = uint32_t{1} << 24;
    constexpr uint32_t kBottom = uint32_t{1} << 15;
    FLow += start * FRange;
    FRange *= size;
    while (true) {
      if ((FLow ^ (FLow + FRange)) >= kTop) {
        if (FRange >= kBottom) return;
        FRange = (0 - FLow) & (kBottom - 1);
      }
      shift();
      FLow <<= 8;
      FRange <<= 8;
    }
  }

  uint32_t FLow = 0;
  uint32_t FRange = ~uint32_t{0};
};

class RangeEncoder : public RangeCoder {
 public:
  explicit RangeEncoder(std::vector<uint8_t>& output) : FOutput(output) {}

  void SetSymbol(int symbol) { FSymbol = symbol; }
  bool Finds(int symbol, uint32_t /*end*/) const { return symbol == FSymbol; }
  void Take(uint32_t start, uint32_t size) {
    Narrow(start, size, [this] { FOutput.push_back(static_cast<uint8_t>(FLow >> 24)); });
  }
  void Flush() {
    for (int i = 0; i < 4; ++i, FLow <<= 8) FOutput.push_back(static_cast<uint8_t>(FLow >> 24));
  }

 private:
  std::vector<uint8_t>& FOutput;
  int FSymbol = kEndMark;
};

class RangeDecoder : public RangeCoder {
 public:
  explicit RangeDecoder(std::span<const uint8_t> input) : FInput(input) {
    for (int i = 0; i < 4; ++i) ReadByte();
    FDamaged |= FCode == ~uint32_t{0};
  }

  // Returns whether the data is damaged. The encoder has written as many bytes as are read up to
  // the end mark, so reading more bytes or a value outside all parts of the range is an error. All
  // symbols that are decoded afterwards are invalid.
  bool IsDamaged() const { return FDamaged; }

  void Split(uint32_t total) {
    // The total of a frozen model can overflow.
    FDamaged |= total == 0 || total > FRange;
    if (FDamaged) return;
    RangeCoder::Split(total);
    FValue = FCode / FRange;
    FDamaged = FValue >= total;
  }
  bool Finds(int /*symbol*/, uint32_t end) const { return FValue < end; }
  void Take(uint32_t start, uint32_t size) {
    if (FDamaged) return;
    FCode -= start * FRange;
    Narrow(start, size, [this] { ReadByte(); });
  }

 private:
  void ReadByte() {
    FDamaged |= FInput.empty();
    FCode = FCode << 8 | (FInput.empty() ? 0 : FInput.front());
    if (!FInput.empty()) FInput = FInput.subspan(1);
  }

  std::span<const uint8_t> FInput;
  uint32_t FCode = 0;
  uint32_t FValue = 0;
  bool FDamaged = false;
};

}  // namespace orv::ppmd
