#include <utility>

#include "container/codecs/ppmd/model.h"

namespace orv::ppmd {

// Called when the memory is used up. Undoes the additions of Learn in the contexts before
// `unchanged`, then frees memory.
void Model::Recover(const Context* unchanged, Ref next) {
  FHeap.ClearText();
  Context* context = FLongest;
  for (; context != unchanged; context = SuffixOf(context)) {
    const unsigned units = UnitsOfStates(context->Last);
    if (--context->Last > 0) {
      Refresh(*context, units, false);
      continue;
    }
    FHeap.FreeUnit(KeepFirstState(*context));
  }
  for (; context != FContext; context = SuffixOf(context)) {
    if (context->IsSingle()) {
      context->Single()->Freq -= context->Single()->Freq / 2;
    } else {
      context->Total += 4;
      if (context->Total > 128 + 4 * context->Last)
        Refresh(*context, UnitsOfStates(context->Last), true);
    }
  }

  if (FFrozen) {
    FLongest = ContextAt(next);
    FHeap.PostponeJoining();
    return;
  }
  const bool freeze = FRestoration == Restoration::Freeze;
  if (FRestoration == Restoration::Restart || (!freeze && FHeap.UsedMemory() < FHeap.Size() / 2))
    return Restart();

  while (FLongest->Suffix) FLongest = SuffixOf(FLongest);
  if (freeze) {
    RemoveSingles(FHeap.RefOf(FLongest), 0);
    FFrozen = true;
  } else {
    do {
      CutOff(FHeap.RefOf(FLongest), 0);
      FHeap.ReclaimText();
    } while (FHeap.UsedMemory() > 3 * (FHeap.Size() / 4));
  }
  FHeap.JoinBlocksSoon();
  FOrderFall = FOrder;
}

// Shrinks the memory of a context's states to their current number. With `halve`, also halves their
// frequencies.
void Model::Refresh(Context& context, unsigned units, bool halve) {
  context.States = FHeap.Shrink(context.States, units, UnitsOfStates(context.Last));
  unsigned escapeFreq = context.Total;
  unsigned sum = 0;
  uint8_t flags = context.Flags & (kAfterHighSymbol | (halve ? kRescaled : 0));
  for (unsigned i = 0; i <= context.Last; ++i) {
    State& state = StatesOf(context)[i];
    escapeFreq -= state.Freq;
    state.Freq = static_cast<uint8_t>((state.Freq + halve) >> halve);
    sum += state.Freq;
    flags |= HighFlag(kHasHighSymbol, state.Symbol);
  }
  context.Total = static_cast<uint16_t>(sum + ((escapeFreq + halve) >> halve));
  context.Flags = flags;
}

// Removes all states of the context but the first, which is then stored in the context itself.
// Returns the memory that the states used.
Ref Model::KeepFirstState(Context& context) {
  const Ref states = context.States;
  State only = *StatesOf(context);
  only.Freq = static_cast<uint8_t>((only.Freq + 11) >> 3);
  context.BecomeSingle(only);
  return states;
}

// Removes contexts that lead to no other context. Returns `ref`, or 0 when that context itself was
// removed.
Ref Model::CutOff(Ref ref, unsigned order) {
  constexpr unsigned kKeptOrder = 9;
  Context& context = *ContextAt(ref);
  const auto successorOf = [&](const State& state) {
    return order < FOrder ? CutOff(state.Successor(), order + 1) : 0;
  };

  if (context.IsSingle()) {
    State& only = *context.Single();
    if (IsContext(only.Successor())) {
      only.SetSuccessor(successorOf(only));
      if (only.Successor() || order <= kKeptOrder) return ref;
    }
    FHeap.FreeUnit(ref);
    return 0;
  }

  const unsigned units = UnitsOfStates(context.Last);
  context.States = FHeap.MoveUp(context.States, units);
  State* const states = StatesOf(context);
  int last = context.Last;
  for (int i = last; i >= 0; --i) {
    if (IsContext(states[i].Successor())) {
      states[i].SetSuccessor(successorOf(states[i]));
    } else {
      states[i].SetSuccessor(0);
      std::swap(states[i], states[last--]);
    }
  }
  if (last == context.Last || order == 0) return ref;

  if (last < 0) {
    FHeap.Free(context.States, units);
    FHeap.FreeUnit(ref);
    return 0;
  }
  context.Last = static_cast<uint8_t>(last);
  if (last == 0) {
    FHeap.Free(KeepFirstState(context), units);
  } else {
    Refresh(context, units, context.Total > 16 * last);
  }
  return ref;
}

// Removes contexts with a single state that leads nowhere. This is for a model that will not grow
// any more. Returns `ref`, or 0 when that context itself was removed.
Ref Model::RemoveSingles(Ref ref, unsigned order) {
  constexpr uint8_t kFreed = 0xFF;  // marks the flags of a unit that is no longer a context
  Context& context = *ContextAt(ref);
  State* const states = context.IsSingle() ? context.Single() : StatesOf(context);
  for (int i = context.Last; i >= 0; --i) {
    const Ref successor = states[i].Successor();
    states[i].SetSuccessor(
        IsContext(successor) && order < FOrder ? RemoveSingles(successor, order + 1) : 0);
  }
  if (!context.IsSingle() || states[0].Successor()) return ref;
  const Context& suffix = *SuffixOf(&context);
  if (!suffix.IsSingle() && suffix.Flags != kFreed) return ref;
  FHeap.Free(ref, 1);
  return 0;
}

}  // namespace orv::ppmd
