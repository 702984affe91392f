// The records of a PPMd model. Each is at most one 12-byte unit of the heap.
#pragma once

#include "container/codecs/ppmd/unit_heap.h"

namespace orv::ppmd {

// A symbol that has occurred in a context. Its successor is either the next context, or the
// position in the text at which that context will begin.
struct [[gnu::may_alias]] State {
  uint8_t Symbol;
  uint8_t Freq;
  uint16_t SuccessorLow;
  uint16_t SuccessorHigh;

  Ref Successor() const { return SuccessorLow | Ref{SuccessorHigh} << 16; }
  void SetSuccessor(Ref successor) {
    SuccessorLow = static_cast<uint16_t>(successor);
    SuccessorHigh = static_cast<uint16_t>(successor >> 16);
  }
};
static_assert(sizeof(State) == 6);

// Flags of a context, which also pick its escape estimate.
inline constexpr uint8_t kRescaled = 0x04;
inline constexpr uint8_t kHasHighSymbol = 0x08;
inline constexpr uint8_t kAfterHighSymbol = 0x10;

inline uint8_t HighFlag(uint8_t flag, uint8_t symbol) {
  return symbol >= 0x40 ? flag : 0;
}

struct [[gnu::may_alias]] Context {
  uint8_t Last;  // index of its last state
  uint8_t Flags;
  uint16_t Total;  // sum of the frequencies of all states and the escape
  Ref States;
  Ref Suffix;

  // A context with a single state stores it in place of Total and States.
  bool IsSingle() const { return Last == 0; }
  State* Single() { return reinterpret_cast<State*>(&Total); }
  void BecomeSingle(State state) {
    Flags = (Flags & kAfterHighSymbol) | HighFlag(kHasHighSymbol, state.Symbol);
    *Single() = state;
  }
};
static_assert(sizeof(Context) == 12);

inline unsigned UnitsOfStates(unsigned last) {
  return (last + 2) / 2;
}

}  // namespace orv::ppmd
