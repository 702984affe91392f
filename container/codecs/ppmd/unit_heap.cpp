#include "container/codecs/ppmd/unit_heap.h"

#include <cstring>
#include <new>

namespace orv::ppmd {
namespace {

constexpr uint32_t kFreeStamp = ~uint32_t{0};  // no context or state begins with this value

struct [[gnu::may_alias]] FreeBlock {
  uint32_t Stamp;
  Ref Next;
  uint32_t Units;
};

// The number of units in a block of each size class: 1, 2, 3, 4, 6, 8, 10, 12, 15, 18, 21, 24, and
// then every multiple of 4 up to 128.
constexpr std::array<uint8_t, 38> kUnitsOfClass = [] {
  std::array<uint8_t, 38> units{};
  for (unsigned i = 0, size = 0; i < units.size(); ++i)
    units[i] = static_cast<uint8_t>(size += i < 12 ? i / 4 + 1 : 4);
  return units;
}();

// Returns the smallest size class that holds this number of units.
constexpr std::array<uint8_t, 129> kClassOfUnits = [] {
  std::array<uint8_t, 129> classes{};
  for (unsigned units = 1, i = 0; units < classes.size(); ++units) {
    if (kUnitsOfClass[i] < units) ++i;
    classes[units] = static_cast<uint8_t>(i);
  }
  return classes;
}();

}  // namespace

unsigned UnitHeap::ClassOf(unsigned units) {
  return kClassOfUnits[units];
}
unsigned UnitHeap::UnitsOf(unsigned sizeClass) {
  return kUnitsOfClass[sizeClass];
}

// A block seldom fills the memory of a large model. With calloc, the system provides only the pages
// that are used.
UnitHeap::UnitHeap(uint32_t size)
    : FMemory(static_cast<uint8_t*>(std::calloc(kStart + size, 1))), FSize(size) {
  if (!FMemory) throw std::bad_alloc();
  Reset();
}

void UnitHeap::Reset() {
  FFree = {};
  FShortagesToJoin = 0;
  FText = kStart;
  FHigh = kStart + FSize;
  FLow = FUnitsStart = FHigh - FSize / 8 / kUnit * 7 * kUnit;
}

void UnitHeap::Insert(Ref block, unsigned sizeClass) {
  FreeList& list = FFree[sizeClass];
  *At<FreeBlock>(block) = {kFreeStamp, list.First, UnitsOf(sizeClass)};
  list.First = block;
  ++list.Count;
}

Ref UnitHeap::Remove(unsigned sizeClass) {
  FreeList& list = FFree[sizeClass];
  const Ref block = list.First;
  list.First = At<FreeBlock>(block)->Next;
  --list.Count;
  return block;
}

// Adds a run of free units. If no size class has exactly this length, the run is split into the
// next smaller size and a rest.
void UnitHeap::InsertRun(Ref block, unsigned units) {
  unsigned sizeClass = ClassOf(units);
  if (UnitsOf(sizeClass) != units) {
    const unsigned head = UnitsOf(--sizeClass);
    Insert(block + head * kUnit, ClassOf(units - head));
  }
  Insert(block, sizeClass);
}

Ref UnitHeap::Allocate(unsigned units) {
  const unsigned sizeClass = ClassOf(units);
  if (FFree[sizeClass].First) return Remove(sizeClass);
  const uint32_t bytes = UnitsOf(sizeClass) * kUnit;
  if (bytes > FHigh - FLow) return AllocateFromLarger(sizeClass);
  FLow += bytes;
  return FLow - bytes;
}

Ref UnitHeap::AllocateContext() {
  if (FHigh != FLow) return FHigh -= kUnit;
  return FFree[0].First ? Remove(0) : AllocateFromLarger(0);
}

Ref UnitHeap::AllocateFromLarger(unsigned sizeClass) {
  if (FShortagesToJoin == 0) {
    JoinFreeBlocks();
    if (FFree[sizeClass].First) return Remove(sizeClass);
  }
  const unsigned units = UnitsOf(sizeClass);
  for (unsigned larger = sizeClass + 1; larger < kClasses; ++larger)
    if (FFree[larger].First) {
      const Ref block = Remove(larger);
      InsertRun(block + units * kUnit, UnitsOf(larger) - units);
      return block;
    }
  --FShortagesToJoin;
  if (FUnitsStart - FText <= units * kUnit) return 0;
  return FUnitsStart -= units * kUnit;
}

void UnitHeap::JoinFreeBlocks() {
  FShortagesToJoin = 1 << 13;
  // Unused memory must not look like a free block. At the other end, the topmost context is the
  // limit.
  if (FLow != FHigh) At<FreeBlock>(FLow)->Stamp = 0;

  Ref first = 0;
  Ref* link = &first;
  for (FreeList& list : FFree) {
    for (Ref block = list.First; block;) {
      auto* const head = At<FreeBlock>(block);
      const Ref next = head->Next;
      if (head->Units > 0) {  // otherwise this block was already merged into another one
        *link = block;
        link = &head->Next;
        for (auto* tail = head + head->Units; tail->Stamp == kFreeStamp;
             tail = head + head->Units) {
          head->Units += tail->Units;
          tail->Units = 0;
        }
      }
      block = next;
    }
    list = {};
  }
  *link = 0;

  while (first) {
    Ref block = first;
    unsigned units = At<FreeBlock>(block)->Units;
    first = At<FreeBlock>(block)->Next;
    if (units == 0) continue;
    for (; units > kMostUnits; units -= kMostUnits, block += kMostUnits * kUnit)
      Insert(block, kClasses - 1);
    InsertRun(block, units);
  }
}

Ref UnitHeap::Enlarge(Ref block, unsigned units) {
  if (ClassOf(units) == ClassOf(units + 1)) return block;
  const Ref larger = Allocate(units + 1);
  if (larger) {
    std::memcpy(At<void>(larger), At<void>(block), units * kUnit);
    Free(block, units);
  }
  return larger;
}

Ref UnitHeap::Shrink(Ref block, unsigned units, unsigned newUnits) {
  const unsigned oldClass = ClassOf(units);
  const unsigned newClass = ClassOf(newUnits);
  if (oldClass == newClass) return block;
  if (FFree[newClass].First) {
    const Ref smaller = Remove(newClass);
    std::memcpy(At<void>(smaller), At<void>(block), newUnits * kUnit);
    Insert(block, oldClass);
    return smaller;
  }
  InsertRun(block + UnitsOf(newClass) * kUnit, UnitsOf(oldClass) - UnitsOf(newClass));
  return block;
}

void UnitHeap::FreeUnit(Ref unit) {
  if (unit != FUnitsStart) return Insert(unit, 0);
  // Contexts that still refer to the unit can see from this stamp that it is free.
  At<FreeBlock>(unit)->Stamp = kFreeStamp;
  FUnitsStart += kUnit;
}

Ref UnitHeap::MoveUp(Ref block, unsigned units) {
  constexpr uint32_t kNearText = 16 * 1024;
  const unsigned sizeClass = ClassOf(units);
  if (block > FUnitsStart + kNearText || block > FFree[sizeClass].First) return block;
  const Ref moved = Remove(sizeClass);
  std::memcpy(At<void>(moved), At<void>(block), units * kUnit);
  if (block != FUnitsStart)
    Insert(block, sizeClass);
  else
    FUnitsStart += UnitsOf(sizeClass) * kUnit;
  return moved;
}

void UnitHeap::ReclaimText() {
  if (FLow != FHigh) At<FreeBlock>(FLow)->Stamp = 0;
  std::array<uint32_t, kClasses> reclaimed{};
  auto* block = At<FreeBlock>(FUnitsStart);
  for (; block->Stamp == kFreeStamp; block += block->Units) {
    block->Stamp = 0;
    ++reclaimed[ClassOf(block->Units)];
  }
  FUnitsStart = RefOf(block);

  for (unsigned i = 0; i < kClasses; ++i) {
    FFree[i].Count -= reclaimed[i];
    for (Ref* link = &FFree[i].First; reclaimed[i] > 0;) {
      auto* const free = At<FreeBlock>(*link);
      if (free->Stamp == 0) {
        *link = free->Next;
        --reclaimed[i];
      } else {
        link = &free->Next;
      }
    }
  }
}

uint32_t UnitHeap::UsedMemory() const {
  uint32_t free = FHigh - FLow + FUnitsStart - FText;
  for (unsigned i = 0; i < kClasses; ++i) free += FFree[i].Count * UnitsOf(i) * kUnit;
  return FSize - free;
}

}  // namespace orv::ppmd
