// The adaptive model of PPMd variant I, revision 1: contexts of up to 16 symbols that each predict
// what comes next, and what to do when there is no memory for more of them.
#pragma once

#include <array>
#include <cstdint>

#include "container/codecs/ppmd/context.h"
#include "container/codecs/ppmd/unit_heap.h"

namespace orv::ppmd {

inline constexpr unsigned kMostOrder = 16;

// What happens when the memory is used up: start anew, forget the rare, or learn nothing more.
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
  // How often contexts of one kind were escaped from.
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

  // In model.cpp: the statistics behind the coding.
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

  // In model_growth.cpp: new symbols and contexts.
  void Learn();
  State* CountInSuffix(uint8_t symbol);
  static void Strengthen(Context& context, State& state, uint8_t by);
  bool AddState(Context& context, const State& added);
  Context* CreateSuccessors(bool withFound, State* inSuffix, Context* context);
  Context* ReduceOrder(State* inSuffix, Context* context);

  // In model_shortage.cpp: no memory for what was to be learnt.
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

  Context* FContext = nullptr;  // where the last symbol was found
  Context* FLongest = nullptr;  // the longest one that ends with the last symbol
  State* FFound = nullptr;
  unsigned FOrderFall = 0;  // by how much the longest context falls short of the full order
  int32_t FRunLength = 0;   // of symbols that were predicted well
  bool FPredicted = false;
  uint8_t FNewEscapeFreq = 0;

  std::array<std::array<uint16_t, 64>, 25> FSingleChances;
  std::array<std::array<Escapes, 32>, 24> FEscapes;
  Escapes FEscapesOfFull = {0, kPeriodBits, 0};
};

}  // namespace orv::ppmd
