// The operation that a step of a formula applies to its operands. To add an operation, a plug-in
// derives a class from one of the three result kinds and registers it:
//
//   class TReverse : public TzelOperationString {
//     using TzelOperationString::TzelOperationString;
//     void Compute(QString& result, QVariantList&) override { std::ranges::reverse(result); }
//   };
//   constexpr TzelOperationClass kReverse{"TReverse", MakeOperation<TReverse>, {}, 1, 1};
#pragma once

#include <QVariantList>
#include <memory>

#include "model/document/parts/persistent.h"

namespace orv {

enum class TzelOperationType {
  optAddition,
  optSubtraction,
  optDivision,
  optMultiplication,
  optModulo,
  optRound,
  optHex,
  optConcat,
  optLeft,
  optRight,
  optMid,
  optLower,
  optUpper,
  optTrim,
  optTrimLeft,
  optTrimRight,
  optMask,
  optModulo10,
  optModulo11,
  optModulo16,
  optModulo36,
  optModulo43,
  optIfEqual,
  optIfElse,
  optSplit,
  optLen,
  // These operations use files in the printer, so ForceStandalone returns true for them.
  optReadTMP,
  optWriteTMP,
  optReadUSER,
  optWriteUSER,
  optWriteLOG
};

enum class TzelFormulaResultType { zelfrUnknown, zelfrString, zelfrInteger, zelfrDouble };

class TzelOperation;

// Describes a class of operations: the name under which documents store it, and the common
// properties of its operations.
struct TzelOperationClass {
  const char* Name;
  std::unique_ptr<TzelOperation> (*Create)(const TzelOperationClass&, TPartOwner step);
  TzelOperationType Type;
  // The number of operands that the designer creates for a new step.
  int NbOfOperands = 2;
  // The most operands that a step may have.
  int MaxNbOfOperands = 2;
  bool CanReorderParameters = false;
};

template <typename T>
std::unique_ptr<TzelOperation> MakeOperation(const TzelOperationClass& kind, TPartOwner step) {
  return std::make_unique<T>(kind, step);
}

class ZELOBJECTSDB_EXPORT TzelOperation : public TzelPersistent {
 public:
  TzelOperation(const TzelOperationClass& kind, TPartOwner step)
      : TzelPersistent(step), FClass(kind) {}

  const TzelOperationClass& Class() const { return FClass; }
  TzelOperationType GetOperationType() const { return FClass.Type; }
  // The registered name, untranslated.
  QString GetName() const;
  // The registered category, untranslated.
  QString GetCategory() const;
  // The registered description, untranslated.
  QString GetDescription() const;
  // Returns whether the operation reads or writes a file in the printer, and can therefore only be
  // executed there.
  bool ForceStandalone() const { return FClass.Type >= TzelOperationType::optReadTMP; }

  // Calculates the result. An argument that this changes becomes the constant of its operand.
  virtual void DoOperation(QVariantList& arguments) = 0;
  virtual TzelFormulaResultType ResultType() const = 0;
  virtual QVariant GetResult() const = 0;
  QString GetAsString() const;
  // Returns the result as an integer, or 0 if its text is not one.
  int GetAsInteger() const;
  // Returns the result as a number, or 0 if its text is not one.
  double GetAsFloat() const;

  // The functions from here on are for the designer.
  int GetNbOfOperands() const { return FClass.NbOfOperands; }
  int GetMaxNbOfOperands() const { return FClass.MaxNbOfOperands; }
  bool GetOptionnalParameters() const { return GetMaxNbOfOperands() > GetNbOfOperands(); }
  bool CanReorderParameters() const { return FClass.CanReorderParameters; }
  // Returns whether the user can select the operand that receives the result of the previous step.
  virtual bool GetCanHavePreviousArgument() const { return true; }
  // Returns the number of operands that are added at this index at once.
  virtual int GetAddOperandQty(int /*index*/) const { return 1; }
  // Which operands are deleted together with the one at this index.
  virtual std::vector<int> IndexesToDelete(int index) const { return {index}; }
  // The index of the registered parameter that describes this operand.
  virtual int GetOperandIndex(int index) const { return index; }
  // Whether the operand's row is shaded.
  virtual bool GetAlternateColor(int /*index*/) const { return false; }

 private:
  const TzelOperationClass& FClass;
};

// The base class of operations with a result of type T. The result starts as the first argument, or
// as 0 or empty when that does not convert.
template <typename T>
class ZELOBJECTSDB_EXPORT TResultOperation : public TzelOperation {
 public:
  using TzelOperation::TzelOperation;

  void DoOperation(QVariantList& arguments) final;
  TzelFormulaResultType ResultType() const final;
  QVariant GetResult() const final { return FResult; }

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 protected:
  // Calculates the result. If an exception is thrown, the result contains the value up to that
  // point.
  virtual void Compute(T& result, QVariantList& arguments) = 0;

 private:
  T FResult{};
};

extern template class TResultOperation<double>;
extern template class TResultOperation<qlonglong>;
extern template class TResultOperation<QString>;

using TzelOperationDouble = TResultOperation<double>;
using TzelOperationInteger = TResultOperation<qlonglong>;
using TzelOperationString = TResultOperation<QString>;

}  // namespace orv
