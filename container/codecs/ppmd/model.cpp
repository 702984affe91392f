#include "container/codecs/ppmd/model.h"

#include <algorithm>

namespace orv::ppmd {
namespace {

// Maps a number of symbols, or the frequency of a symbol, to a group. Groups of larger numbers are
// wider.
constexpr std::array<uint8_t, 260> kGroupOfCount = [] {
  std::array<uint8_t, 260> groups{};
  for (uint8_t i = 0; i < 5; ++i) groups[i] = i;
  for (unsigned i = 5, group = 5, left = 1; i < groups.size(); ++i) {
    groups[i] = static_cast<uint8_t>(group);
    if (--left == 0) left = ++group - 4;
  }
  return groups;
}();

// Returns the first number after the group.
constexpr unsigned EndOfGroup(unsigned group) {
  unsigned end = 0;
  while (kGroupOfCount[end] <= group) ++end;
  return end;
}

constexpr unsigned SuffixSizeGroup(unsigned last) {
  return last < 2 ? 2 * last : last < 11 ? 4 : 6;
}

constexpr std::array<uint16_t, 8> kFirstEscapeChances = {0x3CDD, 0x1F3F, 0x59BF, 0x48F3,
                                                         0x64A1, 0x5ABC, 0x6632, 0x6051};
constexpr std::array<uint8_t, 16> kNewEscapeFreqs = {25, 14, 9, 7, 5, 5, 4, 4,
                                                     4,  3,  3, 3, 2, 2, 2, 2};

constexpr int StartRunLength(unsigned order) {
  return -static_cast<int>(std::min(order, 12u)) - 1;
}

}  // namespace

Model::Model(unsigned order, uint32_t memory, Restoration restoration)
    : FHeap(memory), FOrder(order), FRestoration(restoration) {
  Restart();
}

void Model::Restart() {
  FHeap.Reset();
  FOrderFall = FOrder;
  FRunLength = StartRunLength(FOrder);
  FPredicted = false;

  // The root context has no preceding symbols. It knows all bytes, so that each can be encoded.
  const Ref root = FHeap.AllocateContext();
  const Ref states = FHeap.Allocate(128);
  FContext = FLongest = ContextAt(root);
  *FContext = {255, 0, 257, states, 0};
  for (unsigned symbol = 0; symbol < 256; ++symbol)
    StatesOf(*FContext)[symbol] = {static_cast<uint8_t>(symbol), 1, 0, 0};

  for (unsigned group = 0; group < FSingleChances.size(); ++group)
    for (unsigned i = 0; i < 64; ++i)
      FSingleChances[group][i] = static_cast<uint16_t>(
          (1 << kChanceBits) - kFirstEscapeChances[i % 8] / (EndOfGroup(group) + 1));
  for (unsigned group = 0; group < FEscapes.size(); ++group) {
    constexpr uint8_t kShift = kPeriodBits - 4;
    const unsigned count = EndOfGroup(group + 3) - 3;
    FEscapes[group].fill({static_cast<uint16_t>((2 * count + 5) << kShift), kShift, 7});
  }
}

uint16_t& Model::SingleChance() {
  const unsigned index = SuffixSizeGroup(SuffixOf(FContext)->Last) + FPredicted + FContext->Flags +
                         (FRunLength < 0 ? 0x20 : 0);
  return FSingleChances[kGroupOfCount[FContext->Single()->Freq - 1]][index];
}

void Model::EscapeSingle(uint16_t chance) {
  FNewEscapeFreq = kNewEscapeFreqs[chance >> 10];
  FPredicted = false;
}

void Model::AddSymbols(SymbolSet& set) {
  const State* const states = FContext->IsSingle() ? FContext->Single() : StatesOf(*FContext);
  for (unsigned i = 0; i <= FContext->Last; ++i) set[states[i].Symbol] = true;
}

Model::Escapes& Model::EstimateEscape(unsigned lastExcluded, uint32_t& freq) {
  const unsigned last = FContext->Last;
  if (last == 255) {
    freq = 1;
    return FEscapesOfFull;
  }
  const unsigned index = (FContext->Total > 11 * (last + 1)) +
                         2 * (2 * last < SuffixOf(FContext)->Last + lastExcluded) + FContext->Flags;
  Escapes& escapes = FEscapes[kGroupOfCount[last + 2] - 3][index];
  const unsigned mean = escapes.Sum >> escapes.Shift;
  escapes.Sum = static_cast<uint16_t>(escapes.Sum - mean);
  freq = std::max(mean, 1u);
  return escapes;
}

void Model::FoundSingle() {
  FFound->Freq += FFound->Freq < 196;
  FPredicted = true;
  ++FRunLength;
  Advance();
}

void Model::FoundFirst() {
  FPredicted = 2 * FFound->Freq >= FContext->Total;
  FRunLength += FPredicted;
  FContext->Total += 4;
  FFound->Freq += 4;
  if (FFound->Freq > kMostFreq) Rescale();
  Advance();
}

void Model::FoundLater() {
  FPredicted = false;
  FContext->Total += 4;
  FFound->Freq += 4;
  if (FFound[0].Freq > FFound[-1].Freq) {
    std::swap(FFound[0], FFound[-1]);
    --FFound;
    if (FFound->Freq > kMostFreq) Rescale();
  }
  Advance();
}

void Model::FoundAfterEscape(Escapes& escapes) {
  if (escapes.Shift < kPeriodBits && --escapes.Count == 0) {
    escapes.Sum = static_cast<uint16_t>(escapes.Sum * 2);
    escapes.Count = static_cast<uint8_t>(3 << escapes.Shift++);
  }
  FContext->Total += 4;
  FFound->Freq += 4;
  if (FFound->Freq > kMostFreq) Rescale();
  FRunLength = StartRunLength(FOrder);
  Learn();
  FContext = FLongest;
}

// Moves to the context after the found symbol. In most cases it exists already.
void Model::Advance() {
  const Ref next = FFound->Successor();
  if (FOrderFall == 0 && IsContext(next)) {
    FContext = FLongest = ContextAt(next);
  } else {
    Learn();
    FContext = FLongest;
  }
}

// Halves the frequencies of a context, sorts its states by frequency, and removes those that become
// 0.
void Model::Rescale() {
  Context& context = *FContext;
  State* const states = StatesOf(context);
  std::rotate(states, FFound, FFound + 1);
  unsigned escapeFreq = context.Total - states[0].Freq;
  states[0].Freq += 4;

  const unsigned roundUp = FOrderFall != 0 || FFrozen;
  unsigned sum = states[0].Freq = static_cast<uint8_t>((states[0].Freq + roundUp) >> 1);
  for (unsigned i = 1; i <= context.Last; ++i) {
    escapeFreq -= states[i].Freq;
    sum += states[i].Freq = static_cast<uint8_t>((states[i].Freq + roundUp) >> 1);
    unsigned place = i;
    while (place > 0 && states[i].Freq > states[place - 1].Freq) --place;
    std::rotate(states + place, states + i, states + i + 1);
  }

  if (states[context.Last].Freq == 0) {
    const unsigned oldUnits = UnitsOfStates(context.Last);
    while (states[context.Last].Freq == 0) {
      --context.Last;
      ++escapeFreq;
    }
    if (context.Last == 0) {
      State only = states[0];
      only.Freq = static_cast<uint8_t>(
          std::min((2 * only.Freq + escapeFreq - 1) / escapeFreq, kMostFreq / 3));
      FHeap.Free(context.States, oldUnits);
      context.BecomeSingle(only);
      FFound = context.Single();
      return;
    }
    context.States = FHeap.Shrink(context.States, oldUnits, UnitsOfStates(context.Last));
    context.Flags &= ~kHasHighSymbol;
    for (unsigned i = 0; i <= context.Last; ++i)
      context.Flags |= HighFlag(kHasHighSymbol, StatesOf(context)[i].Symbol);
  }
  context.Total = static_cast<uint16_t>(sum + escapeFreq - escapeFreq / 2);
  context.Flags |= kRescaled;
  FFound = StatesOf(context);
}

}  // namespace orv::ppmd
