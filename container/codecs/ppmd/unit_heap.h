// The memory of a PPMd model. It contains the latest text at the bottom, contexts from the top
// downwards, and between them blocks of 12-byte units in 38 sizes. The allocation of blocks is part
// of the file format, because the model depends on when the memory is full.
#pragma once

#include <array>
#include <cstdint>
#include <cstdlib>
#include <memory>

namespace orv::ppmd {

// An offset in the heap, or 0 for none.
using Ref = uint32_t;

class UnitHeap {
 public:
  // Throws std::bad_alloc.
  explicit UnitHeap(uint32_t size);

  void Reset();

  template <typename T>
  T* At(Ref ref) {
    return reinterpret_cast<T*>(FMemory.get() + ref);
  }
  Ref RefOf(const void* place) const {
    return static_cast<Ref>(static_cast<const uint8_t*>(place) - FMemory.get());
  }

  // The end of the text. References below UnitsStart() point into the text.
  Ref TextEnd() const { return FText; }
  Ref UnitsStart() const { return FUnitsStart; }
  void ClearText() { FText = kStart; }
  void DropTextByte() { --FText; }
  bool AppendText(uint8_t byte) {
    *At<uint8_t>(FText++) = byte;
    return FText < FUnitsStart;
  }

  // Sizes are in units. Allocations return 0 if the memory is full.
  Ref Allocate(unsigned units);
  Ref AllocateContext();
  Ref Enlarge(Ref block, unsigned units);  // enlarges the block by one unit
  Ref Shrink(Ref block, unsigned units, unsigned newUnits);
  void Free(Ref block, unsigned units) { Insert(block, ClassOf(units)); }
  void FreeUnit(Ref unit);

  // Moves a block directly above the text further up, if there is a free one with the same size.
  Ref MoveUp(Ref block, unsigned units);
  // Turns the free blocks just above the text into room for text.
  void ReclaimText();

  uint32_t UsedMemory() const;
  uint32_t Size() const { return FSize; }

  // Control whether free blocks are joined at the next shortage of memory, or later.
  void JoinBlocksSoon() { FShortagesToJoin = 0; }
  void PostponeJoining() { FShortagesToJoin += !(FFree[1].Count & 1); }

 private:
  static constexpr Ref kUnit = 12;
  static constexpr Ref kStart = kUnit;  // larger than 0, because that stands for no block
  static constexpr unsigned kClasses = 38;
  static constexpr unsigned kMostUnits = 128;

  struct FreeList {
    Ref First = 0;
    uint32_t Count = 0;
  };
  struct FreeMemory {
    void operator()(uint8_t* memory) const { std::free(memory); }
  };

  static unsigned ClassOf(unsigned units);
  static unsigned UnitsOf(unsigned sizeClass);

  void Insert(Ref block, unsigned sizeClass);
  Ref Remove(unsigned sizeClass);
  void InsertRun(Ref block, unsigned units);
  Ref AllocateFromLarger(unsigned sizeClass);
  void JoinFreeBlocks();

  std::unique_ptr<uint8_t[], FreeMemory> FMemory;
  const uint32_t FSize;
  Ref FText = 0;
  Ref FUnitsStart = 0;
  Ref FLow = 0;  // the memory between FLow and FHigh has never been used
  Ref FHigh = 0;
  uint32_t FShortagesToJoin = 0;
  std::array<FreeList, kClasses> FFree;
};

}  // namespace orv::ppmd
