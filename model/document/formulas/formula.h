// The data widget that computes its text from other widgets, database fields and constants, in a
// chain of steps. Its value changes only with its sources.
//
//   TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
//   step.SetOperation(TzelRegisterOperation::FindOperation("Concat"));
//   step.Operands().Add().SetConstValue("No. ");
//   step.Operands().Add().GetDataLink()->SetVariable(&counter);
#pragma once

#include "model/document/formulas/construction.h"
#include "model/document/roots/widget.h"

namespace orv {

class TWidgetList;

class ZELOBJECTSDB_EXPORT TzelFormula : public TzelLinkedWidget, public IzelLinkedClient {
 public:
  static const TZWDeShapeClass kClass;

  // Edits of the steps are not recorded for undo. A dialog edits a copy, and then assigns that.
  TzelFormulaConstruction& GetFormulaConstruction() { return FConstruction; }
  // Takes the steps of another formula, as one step of undo.
  void AssignFormulaContruction(const TZWDeShapeBase& source);

  TzelFormulaResultType ResultType() const;
  // Returns this formula if one of its steps has an operation of this class, else null.
  TzelFormula* FindOperation(const TzelOperationClass& kind);
  std::vector<TzelOperandItem*> GetOperandDatalinkEnum() const {
    return FConstruction.AllOperands();
  }

  // Throws EzelException where a calculation would print a wrong result, such as a wrong price: for
  // a divisor that is 0 or no number, for another operand with digits that is no number, such as
  // "3.49 EUR", and for a comparison by size with a text that could mean two different numbers,
  // such as "1,299". Results that nothing shows are not checked, such as the one that an IfElse
  // leaves out.
  //
  // `isOpen` tells whether a formula is calculated again later, so that its IfElse may choose
  // otherwise.
  void CheckNumbers(const std::function<bool(TzelFormula&)>& isOpen = [](auto&) { return false; });

  void Update() override { FConstruction.Recompute(); }
  TzelDatalink* GetDataLink() override { return nullptr; }
  void OnLinkedSourceDataChange() override;
  void CheckForDependencies() override { FConstruction.CheckForDependencies(); }
  QString GetSourceText() const override { return FConstruction.GetAsString(); }
  QVariant GetSourceValue() const override { return FConstruction.GetResult(); }

  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelFormula() override = default;

 private:
  [[noreturn]] void RefuseNumber(const QString& text) const;

  TzelFormulaConstruction FConstruction{*this, [this] { OnLinkedSourceDataChange(); }};
};

// Calls CheckNumbers for every formula. Has to be called before a label is drawn for printing.
ZELOBJECTSDB_EXPORT void CheckFormulas(const TWidgetList& widgets);

}  // namespace orv
