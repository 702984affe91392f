#include <utility>

#include "container/codecs/ppmd/model.h"

namespace orv::ppmd {

State* Model::FindState(const Context& context, uint8_t symbol) {
  State* state = StatesOf(context);
  while (state->Symbol != symbol) ++state;
  return state;
}

// Increases the frequency of a state and the total of its context, unless the frequency is large
// already.
void Model::Strengthen(Context& context, State& state, uint8_t by) {
  if (state.Freq >= kMostFreq - 9) return;
  state.Freq += by;
  context.Total += by;
}

// Adds the found symbol to all contexts that are longer than the one in which it was found. Then
// finds or creates the next context.
void Model::Learn() {
  State found = *FFound;
  Ref next = found.Successor();
  State* const inSuffix =
      found.Freq < kMostFreq / 4 && FContext->Suffix ? CountInSuffix(found.Symbol) : nullptr;

  if (FOrderFall == 0 && next) {
    Context* const made = CreateSuccessors(false, inSuffix, FContext);
    FFound->SetSuccessor(made ? FHeap.RefOf(made) : 0);
    if (!made) return Recover(FLongest, next);
    FLongest = made;
    return;
  }

  if (!FHeap.AppendText(found.Symbol)) return Recover(FLongest, next);
  Ref successor = FHeap.TextEnd();
  if (!next || !IsContext(next)) {
    const Context* const made =
        next ? CreateSuccessors(true, inSuffix, FContext) : ReduceOrder(inSuffix, FContext);
    if (!made) return Recover(FLongest, 0);
    next = FHeap.RefOf(made);
  }

  if (--FOrderFall == 0) {
    successor = next;
    if (FLongest != FContext) FHeap.DropTextByte();
  } else if (FFrozen) {
    successor = next;
    FHeap.ClearText();
    FOrderFall = 0;
  }

  found.SetSuccessor(successor);
  for (Context* context = FLongest; context != FContext; context = SuffixOf(context))
    if (!AddState(*context, found)) return Recover(context, next);
  FLongest = ContextAt(next);
}

// Counts the symbol in the next shorter context, too, since everything that follows a context also
// follows its suffix.
State* Model::CountInSuffix(uint8_t symbol) {
  Context* const suffix = SuffixOf(FContext);
  if (suffix->IsSingle()) {
    State* const only = suffix->Single();
    only->Freq += only->Freq < 32;
    return only;
  }
  State* state = FindState(*suffix, symbol);
  if (state != StatesOf(*suffix) && state[0].Freq >= state[-1].Freq) {
    std::swap(state[0], state[-1]);
    --state;
  }
  Strengthen(*suffix, *state, 2);
  return state;
}

// Adds a state for the symbol `added`. Its frequency in FContext is scaled to this context. Returns
// false when the memory is used up.
bool Model::AddState(Context& context, const State& added) {
  const unsigned last = context.Last;
  const unsigned foundLast = FContext->Last;
  if (context.IsSingle()) {
    const Ref states = FHeap.Allocate(1);
    if (!states) return false;
    State only = *context.Single();
    only.Freq = static_cast<uint8_t>(only.Freq < kMostFreq / 4 - 1 ? 2 * only.Freq : kMostFreq - 4);
    *FHeap.At<State>(states) = only;
    context.States = states;
    context.Total = static_cast<uint16_t>(only.Freq + FNewEscapeFreq + (foundLast > 2));
  } else {
    if (last % 2 == 1) {
      const Ref states = FHeap.Enlarge(context.States, UnitsOfStates(last));
      if (!states) return false;
      context.States = states;
    }
    context.Total += 3 * last + 1 < foundLast;
  }

  const uint32_t others = FContext->Total - foundLast - added.Freq;
  const uint32_t scaled = 2 * added.Freq * (context.Total + 6u);
  const uint32_t sum = others + context.Total;
  uint32_t freq;
  if (scaled < 6 * sum) {
    freq = 1 + (scaled > sum) + (scaled >= 4 * sum);
    context.Total += 4;
  } else {
    freq = 4 + (scaled > 9 * sum) + (scaled > 12 * sum) + (scaled > 15 * sum);
    context.Total = static_cast<uint16_t>(context.Total + freq);
  }
  State& state = StatesOf(context)[last + 1];
  state = added;
  state.Freq = static_cast<uint8_t>(freq);
  context.Flags |= HighFlag(kHasHighSymbol, added.Symbol);
  ++context.Last;
  return true;
}

// Called when the found symbol refers to the text and not to a context. Creates that context and
// the missing contexts of its suffixes. Returns null when the memory is used up.
Context* Model::CreateSuccessors(bool withFound, State* inSuffix, Context* context) {
  const uint8_t symbol = FFound->Symbol;
  const Ref inText = FFound->Successor();
  std::array<State*, kMostOrder + 1> waiting;
  size_t count = 0;
  if (withFound) waiting[count++] = FFound;

  while (context->Suffix) {
    context = SuffixOf(context);
    State* state = std::exchange(inSuffix, nullptr);
    if (state) {
      // Its frequency was increased before.
    } else if (context->IsSingle()) {
      state = context->Single();
      state->Freq += SuffixOf(context)->IsSingle() && state->Freq < 24;
    } else {
      state = FindState(*context, symbol);
      Strengthen(*context, *state, 1);
    }
    if (state->Successor() != inText) {
      context = ContextAt(state->Successor());
      if (count == 0) return context;
      break;
    }
    waiting[count++] = state;
  }

  State first = {*FHeap.At<uint8_t>(inText), 0, 0, 0};
  first.SetSuccessor(inText + 1);
  if (context->IsSingle()) {
    first.Freq = context->Single()->Freq;
  } else {
    const uint32_t freq = FindState(*context, first.Symbol)->Freq - 1u;
    const uint32_t others = context->Total - context->Last - freq;
    first.Freq = static_cast<uint8_t>(
        1 + (2 * freq <= others ? 5 * freq > others : (freq + 2 * others - 3) / others));
  }

  const uint8_t flags = HighFlag(kAfterHighSymbol, symbol) | HighFlag(kHasHighSymbol, first.Symbol);
  while (count > 0) {
    const Ref made = FHeap.AllocateContext();
    if (!made) return nullptr;
    *ContextAt(made) = {0, flags, 0, 0, FHeap.RefOf(context)};
    context = ContextAt(made);
    *context->Single() = first;
    waiting[--count]->SetSuccessor(made);
  }
  return context;
}

// Called when nothing has followed the found symbol in this context yet. Continues in the longest
// suffix in which something has, and makes the states on the way refer to the text.
Context* Model::ReduceOrder(State* inSuffix, Context* context) {
  Context* const start = context;
  const Ref inText = FHeap.TextEnd();
  std::array<State*, kMostOrder + 1> passed;
  size_t count = 0;
  const auto pass = [&](State* state) {
    state->SetSuccessor(inText);
    passed[count++] = state;
    ++FOrderFall;
  };
  // A frozen model stores no text, so the states refer to the known context instead.
  const auto leadTo = [&](Context* known) {
    while (count > 0) passed[--count]->SetSuccessor(FHeap.RefOf(known));
    FHeap.ClearText();
    FOrderFall = 1;
    return known;
  };

  const uint8_t symbol = FFound->Symbol;
  pass(FFound);
  State* state = nullptr;
  while (true) {
    if (!context->Suffix) return FFrozen ? leadTo(context) : context;
    context = SuffixOf(context);
    state = std::exchange(inSuffix, nullptr);
    if (state) {
      // Its frequency was increased before.
    } else if (context->IsSingle()) {
      state = context->Single();
      state->Freq += state->Freq < 32;
    } else {
      state = FindState(*context, symbol);
      Strengthen(*context, *state, 2);
    }
    if (state->Successor()) break;
    pass(state);
  }
  if (FFrozen) return leadTo(ContextAt(state->Successor()));

  if (state->Successor() <= inText) {
    State* const found = std::exchange(FFound, state);
    const Context* const made = CreateSuccessors(true, nullptr, context);
    state->SetSuccessor(made ? FHeap.RefOf(made) : 0);
    FFound = found;
  }
  if (FOrderFall == 1 && start == FLongest) {
    FFound->SetSuccessor(state->Successor());
    FHeap.DropTextByte();
  }
  return state->Successor() ? ContextAt(state->Successor()) : nullptr;
}

}  // namespace orv::ppmd
