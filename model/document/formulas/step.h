// A step of a formula, which consists of an operation and its operands.
#pragma once

#include "model/document/formulas/operand.h"
#include "model/document/operations/operation_registry.h"

namespace orv {

class TzelFormulaConstruction;

class ZELOBJECTSDB_EXPORT TzelFormulaConstructionItem : public TzelCollectionItem {
 public:
  static constexpr int kNoPosition = -1;

  explicit TzelFormulaConstructionItem(TzelCustomCollection& collection);

  TzelFormulaConstruction& Construction() const;
  // Returns null until an operation is selected.
  TzelOperation* Operation() const { return FOperation.get(); }
  void SetOperation(const TzelOperationClass* value);
  TzelOperands& Operands() { return FOperands; }
  // Moves an operand to another place.
  void ExchangeItems(int from, int to) { FOperands.Move(from, to); }
  bool IsSource(const TZWDeShapeBase& widget) const;

  // Inactive steps are also calculated, and the last step is the formula's result even if it is
  // inactive. But the following steps do not use the result of an inactive step as that of their
  // previous one.
  bool Active() const { return FActive; }
  void SetActive(bool value);
  // The operand that receives the previous step's result. The first step has none, all others one.
  int PrevArgPosition() const { return FPrevArgPosition; }
  void SetPrevArgPosition(int value);
  void SetIndex(int value);
  // The result of the last active step before this one, null for none.
  QVariant GetResultFromPreviousItem() const;

  // The registered name of the operand at this index.
  QString GetParameterName(int index) const;
  TzelParameterKind GetParameterKind(int index) const;
  QStringList GetParameterValues(int index) const;

  // The operation's result. Without an operation, this and the next functions return null, an empty
  // text, 0 or false.
  QVariant GetResult() const { return FOperation ? FOperation->GetResult() : QVariant(); }
  QString GetAsString() const { return FOperation ? FOperation->GetAsString() : QString(); }
  int GetAsInteger() const { return FOperation ? FOperation->GetAsInteger() : 0; }
  double GetAsFloat() const { return FOperation ? FOperation->GetAsFloat() : 0; }
  bool GetForceStandalone() const { return FOperation && FOperation->ForceStandalone(); }

  // Called for the designer whenever the step was computed.
  std::function<void(TzelFormulaConstructionItem&)> OnItemValueChange;
  // For the designer, which stores its list item here.
  void* Tag = nullptr;

  void Assign(const TzelFormulaConstructionItem& source);
  // An operation that is not registered is reported, and leaves the step without one.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  void DoChanged() override;

 private:
  friend class TzelFormulaConstruction;
  void Compute(bool isFirst, const QVariant& previousResult);

  TzelOperands FOperands{this};
  std::unique_ptr<TzelOperation> FOperation;
  int FPrevArgPosition;
  bool FActive = true;
};

}  // namespace orv
