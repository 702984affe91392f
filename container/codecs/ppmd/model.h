// The adaptive model of PPMd variant I, revision 1. Contexts of up to 16 symbols predict the next
// symbol. The model also defines what happens when there is no memory for further contexts.
#pragma once

#include <array>
#include <cstdint>

#include "container/codecs/ppmd/context.h"
#include "container/codecs/ppmd/unit_heap.h"

namespace orv::ppmd {

inline constexpr unsigned kMostOrder = 16;

// What the model does when its memory is full: start again, remove rare contexts, or stop learning.
enum class Restoration : uint8_t { Restart, CutOff, Freeze };

class Model {
 public:
  // Throws std::bad_alloc.
  Model(unsigned order, uint32_t memory, Restoration restoration);

  // Codes one symbol, or kEndMark, and learns from it. The same walk serves both directions: the
  // coder knows the symbol or finds it. Defined in model_coding.h.
  template <typename Coder>
  int Code(Coder& coder);

 private:
  // Counts the escapes from contexts of the same kind.
  struct Escapes {
    uint16_t Sum;
    uint8_t Shift;
    uint8_t Count;
  };
  using SymbolSet = std::array<bool, 256>;

  static constexpr int kEscaped = -2;
  static constexpr unsigned kMostFreq = 124;
  static constexpr int kPeriodBits = 7;
  static constexpr int kChanceBits = 14;

  template <typename Coder>
  int CodeSingle(Coder& coder);
  template <typename Coder>
  int CodeAny(Coder& coder);
  template <typename Coder>
  int CodeExcept(Coder& coder, const SymbolSet& excluded, unsigned lastExcluded);
  void AddSymbols(SymbolSet& set);

  // Defined in model.cpp: the statistics for coding.
  void Restart();
  uint16_t& SingleChance();
  void EscapeSingle(uint16_t chance);
  Escapes& EstimateEscape(unsigned lastExcluded, uint32_t& freq);
  void FoundSingle();
  void FoundFirst();
  void FoundLater();
  void FoundAfterEscape(Escapes& escapes);
  void Rescale();
  void Advance();

  // Defined in model_growth.cpp: adds new symbols and contexts.
  void Learn();
  State* CountInSuffix(uint8_t symbol);
  static void Strengthen(Context& context, State& state, uint8_t by);
  bool AddState(Context& context, const State& added);
  Context* CreateSuccessors(bool withFound, State* inSuffix, Context* context);
  Context* ReduceOrder(State* inSuffix, Context* context);

  // Defined in model_shortage.cpp: handles the lack of memory.
  void Recover(const Context* unchanged, Ref next);
  void Refresh(Context& context, unsigned units, bool halve);
  Ref KeepFirstState(Context& context);
  Ref CutOff(Ref context, unsigned order);
  Ref RemoveSingles(Ref context, unsigned order);

  Context* ContextAt(Ref ref) { return FHeap.At<Context>(ref); }
  Context* SuffixOf(const Context* context) { return ContextAt(context->Suffix); }
  State* StatesOf(const Context& context) { return FHeap.At<State>(context.States); }
  State* FindState(const Context& context, uint8_t symbol);
  bool IsContext(Ref successor) const { return successor >= FHeap.UnitsStart(); }

  UnitHeap FHeap;
  const unsigned FOrder;
  const Restoration FRestoration;
  bool FFrozen = false;

  Context* FContext = nullptr;  // the context in which the last symbol was found
  Context* FLongest = nullptr;  // the longest context that ends with the last symbol
  State* FFound = nullptr;
  unsigned FOrderFall = 0;  // by how much the longest context falls short of the full order
  int32_t FRunLength = 0;   // number of successive symbols that were predicted well
  bool FPredicted = false;
  uint8_t FNewEscapeFreq = 0;

  std::array<std::array<uint16_t, 64>, 25> FSingleChances;
  std::array<std::array<Escapes, 32>, 24> FEscapes;
  Escapes FEscapesOfFull = {0, kPeriodBits, 0};
};

}  // namespace orv::ppmd
