// The memory of a PPMd model: the latest text at the bottom, contexts from the top down, and blocks
// of 12-byte units in 38 sizes between them. Where a block lands and when memory runs out decide
// how the model goes on, so both are part of the format.
#pragma once

#include <array>
#include <cstdint>
#include <cstdlib>
#include <memory>

namespace orv::ppmd {

// A place in the heap, 0 for none.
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

  // The text. A reference below UnitsStart() points into it.
  Ref TextEnd() const { return FText; }
  Ref UnitsStart() const { return FUnitsStart; }
  void ClearText() { FText = kStart; }
  void DropTextByte() { --FText; }
  bool AppendText(uint8_t byte) {
    *At<uint8_t>(FText++) = byte;
    return FText < FUnitsStart;
  }

  // Sizes are in units. Allocations answer 0 when memory is used up.
  Ref Allocate(unsigned units);
  Ref AllocateContext();
  Ref Enlarge(Ref block, unsigned units);  // by one
  Ref Shrink(Ref block, unsigned units, unsigned newUnits);
  void Free(Ref block, unsigned units) { Insert(block, ClassOf(units)); }
  void FreeUnit(Ref unit);

  // Moves a block that lies just above the text further up, if there is a free one of its size.
  Ref MoveUp(Ref block, unsigned units);
  // Turns the free blocks just above the text into room for text.
  void ReclaimText();

  uint32_t UsedMemory() const;
  uint32_t Size() const { return FSize; }

  // After memory ran out: joins free blocks again at the next shortage, or a little sooner.
  void JoinBlocksSoon() { FShortagesToJoin = 0; }
  void PostponeJoining() { FShortagesToJoin += !(FFree[1].Count & 1); }

 private:
  static constexpr Ref kUnit = 12;
  static constexpr Ref kStart = kUnit;  // so that nothing lies at 0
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
  Ref FLow = 0;  // between this and FHigh nothing has been used yet
  Ref FHigh = 0;
  uint32_t FShortagesToJoin = 0;
  std::array<FreeList, kClasses> FFree;
};

}  // namespace orv::ppmd
