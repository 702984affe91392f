// Codes a symbol. The longest context that contains the symbol encodes it, after an escape from
// each longer context.
#pragma once

#include "container/codecs/ppmd/model.h"
#include "container/codecs/ppmd/range_coder.h"

namespace orv::ppmd {

template <typename Coder>
int Model::Code(Coder& coder) {
  int symbol = FContext->IsSingle() ? CodeSingle(coder) : CodeAny(coder);
  if (symbol != kEscaped) return symbol;

  // An escape rules out the symbols of its context, so the shorter contexts exclude them.
  SymbolSet excluded{};
  while (symbol == kEscaped) {
    AddSymbols(excluded);
    const unsigned last = FContext->Last;
    do {
      ++FOrderFall;
      if (!FContext->Suffix) return kEndMark;
      FContext = SuffixOf(FContext);
    } while (FContext->Last == last);
    symbol = CodeExcept(coder, excluded, last);
  }
  return symbol;
}

template <typename Coder>
int Model::CodeSingle(Coder& coder) {
  constexpr uint32_t kCertain = 1 << kChanceBits;
  uint16_t& chance = SingleChance();
  const uint32_t hit = chance;
  const uint32_t share = (hit + (1 << (kPeriodBits - 2))) >> kPeriodBits;
  FFound = FContext->Single();
  const int symbol = FFound->Symbol;
  coder.Split(kCertain);
  if (coder.Finds(symbol, hit)) {
    coder.Take(0, hit);
    chance = static_cast<uint16_t>(hit + (1 << kPeriodBits) - share);
    FoundSingle();
    return symbol;
  }
  coder.Take(hit, kCertain - hit);
  chance = static_cast<uint16_t>(hit - share);
  EscapeSingle(chance);
  return kEscaped;
}

template <typename Coder>
int Model::CodeAny(Coder& coder) {
  const uint32_t total = FContext->Total;
  coder.Split(total);
  State* const states = StatesOf(*FContext);
  uint32_t start = 0;
  for (unsigned i = 0; i <= FContext->Last; ++i) {
    const int symbol = states[i].Symbol;
    const uint32_t freq = states[i].Freq;
    if (coder.Finds(symbol, start + freq)) {
      coder.Take(start, freq);
      FFound = &states[i];
      i == 0 ? FoundFirst() : FoundLater();
      return symbol;
    }
    start += freq;
  }
  coder.Take(start, total - start);
  FPredicted = false;
  return kEscaped;
}

template <typename Coder>
int Model::CodeExcept(Coder& coder, const SymbolSet& excluded, unsigned lastExcluded) {
  std::array<State*, 256> open;
  size_t count = 0;
  uint32_t sum = 0;
  State* const states = StatesOf(*FContext);
  for (unsigned i = 0; i <= FContext->Last; ++i) {
    if (excluded[states[i].Symbol]) continue;
    open[count++] = &states[i];
    sum += states[i].Freq;
  }

  uint32_t escapeFreq;
  Escapes& escapes = EstimateEscape(lastExcluded, escapeFreq);
  coder.Split(sum + escapeFreq);
  uint32_t start = 0;
  for (size_t i = 0; i < count; ++i) {
    const int symbol = open[i]->Symbol;
    const uint32_t freq = open[i]->Freq;
    if (coder.Finds(symbol, start + freq)) {
      coder.Take(start, freq);
      FFound = open[i];
      FoundAfterEscape(escapes);
      return symbol;
    }
    start += freq;
  }
  coder.Take(sum, escapeFreq);
  escapes.Sum = static_cast<uint16_t>(escapes.Sum + sum + escapeFreq);
  return kEscaped;
}

// Appends all symbols and the end mark to `output`.
inline void Encode(Model& model, std::span<const uint8_t> plain, std::vector<uint8_t>& output) {
  RangeEncoder encoder(output);
  for (const uint8_t byte : plain) {
    encoder.SetSymbol(byte);
    model.Code(encoder);
  }
  encoder.SetSymbol(kEndMark);
  model.Code(encoder);
  encoder.Flush();
}

}  // namespace orv::ppmd
