#include "model/document/operations/built_in_operations.h"

#include "model/document/operations/computations.h"

namespace orv {
namespace {

using namespace computations;
using enum TzelOperationType;

template <typename T, TComputation<T> Computation>
class TComputing : public TResultOperation<T> {
 public:
  using TResultOperation<T>::TResultOperation;

 protected:
  void Compute(T& result, QVariantList& arguments) override { Computation(result, arguments); }
};

// Takes parts of a text. Its operands are the text, then any number of pairs of start and length.
class TzelOpMid : public TComputing<QString, Mid> {
 public:
  using TComputing::TComputing;

  int GetAddOperandQty(int index) const override { return index < kFurtherPairs ? 1 : 2; }
  std::vector<int> IndexesToDelete(int index) const override {
    if (index < kFurtherPairs) return {};
    const int start = index - (index - kFurtherPairs) % 2;
    return {start, start + 1};
  }
  int GetOperandIndex(int index) const override {
    return index < kFurtherPairs ? index : (index - kFurtherPairs) % 2 + 1;
  }
  bool GetAlternateColor(int index) const override {
    return index >= kFurtherPairs && (index - kFurtherPairs) / 2 % 2 == 0;
  }

 private:
  static constexpr int kFurtherPairs = 3;
};

class TFileReading : public TComputing<QString, ReadFile> {
 public:
  using TComputing::TComputing;
  bool GetCanHavePreviousArgument() const override { return false; }
};

template <TComputation<double> Computation>
constexpr auto kReal = MakeOperation<TComputing<double, Computation>>;
template <TComputation<qlonglong> Computation>
constexpr auto kWhole = MakeOperation<TComputing<qlonglong, Computation>>;
template <TComputation<QString> Computation>
constexpr auto kText = MakeOperation<TComputing<QString, Computation>>;

constexpr TzelOperationClass kClasses[] = {
    {"TzelOpAddition", kReal<Addition>, optAddition, 2, 10, true},
    {"TzelOpSubtraction", kReal<Subtraction>, optSubtraction, 2, 10, true},
    {"TzelOpDivision", kReal<Division>, optDivision, 2, 2, true},
    {"TzelOpMultiplication", kReal<Multiplication>, optMultiplication, 2, 10, true},
    {"TzelOpModulo", kReal<Modulo>, optModulo, 2, 2, true},
    {"TzelOpRound", kReal<Round>, optRound, 2, 2},
    {"TzelOpHex", kText<Hex>, optHex, 1, 1},
    {"TzelOpConcat", kText<Concat>, optConcat, 2, 10, true},
    {"TzelOpLeft", kText<Left>, optLeft, 2, 2},
    {"TzelOpRight", kText<Right>, optRight, 2, 2},
    {"TzelOpMid", MakeOperation<TzelOpMid>, optMid, 3, 19},
    {"TzelOpLower", kText<Lower>, optLower, 1, 1},
    {"TzelOpUpper", kText<Upper>, optUpper, 1, 1},
    {"TzelOpTrim", kText<Trim>, optTrim, 1, 1},
    {"TzelOpTrimLeft", kText<TrimLeft>, optTrimLeft, 1, 1},
    {"TzelOpTrimRight", kText<TrimRight>, optTrimRight, 1, 1},
    {"TzelOpMask", kText<Mask>, optMask, 4, 4},
    {"TzelOpModulo10", kWhole<Modulo10>, optModulo10, 1, 1},
    {"TzelOpModulo11", kWhole<Modulo11>, optModulo11, 1, 1},
    {"TzelOpModulo16", kText<Modulo16>, optModulo16, 1, 1},
    {"TzelOpModulo36", kText<Modulo36>, optModulo36, 1, 1},
    {"TzelOpModulo43", kText<Modulo43>, optModulo43, 1, 1},
    {"TzelOpIfEqual", kText<IfEqual>, optIfEqual, 3, 4},
    {"TzelOpIfElse", kText<IfElse>, optIfElse, 4, 5},
    {"TzelOpSplit", kText<Split>, optSplit, 2, 2},
    {"TzelOpLen", kWhole<Len>, optLen, 1, 1},
    {"TzelReadTMP", MakeOperation<TFileReading>, optReadTMP, 3, 3},
    {"TzelWriteTMP", kText<WriteFile>, optWriteTMP, 1, 1},
    {"TzelReadUSER", MakeOperation<TFileReading>, optReadUSER, 2, 2},
    {"TzelWriteUSER", kText<WriteFile>, optWriteUSER, 1, 1},
    {"TzelWriteLOG", kText<WriteFile>, optWriteLOG, 2, 2},
};

}  // namespace

const TzelOperationClass& BuiltInOperation(TzelOperationType type) {
  return *std::ranges::find(kClasses, type, &TzelOperationClass::Type);
}

}  // namespace orv
