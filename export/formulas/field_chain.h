// The hidden fields that a formula becomes. The field of the last step has the chain's name, which
// is mostly that of the formula. The fields of earlier steps, and those that operands need, have
// that name with a suffix.
#pragma once

#include "export/run/helper.h"
#include "model/document/formulas/formula.h"

namespace orv {

// An operand as the printer sees it.
struct TOperand {
  TzelOperandItem* Item = nullptr;
  QString Text;  // the value of a constant, else the name of a field
  bool IsConst = false;
  bool IsPrevious = false;

  // The operand as a part of a text. As a function's argument a field's name has no brackets.
  QString InText() const { return IsConst ? Text : Bracketed(Text); }
};

class TFieldChain {
 public:
  using TField = std::pair<QString, QString>;

  // `name` is the name of the result's field.
  TFieldChain(TQLHelper& helper, TzelFormula& formula, const QString& name, bool isNumber = false);

  // Returns the names and contents of the fields. Each field comes before those that refer to it.
  const std::vector<TField>& Fields() const { return FFields; }

  // Returns the operands of the step, and adds the fields that they require.
  std::vector<TOperand> BeginStep(TzelFormulaConstructionItem& step);
  // The name that the step's result will have.
  QString ResultName() const;
  // The suffix for the next field within a step. It is added to the result's name or to the
  // chain's.
  TSuffix& Suffix() { return FSuffix; }
  // Adds a field and returns its name.
  QString Add(const QString& name, const QString& content);
  // The name of a field that holds the operand's value. For a constant it adds such a field, called
  // `name`.
  QString FieldOf(const TOperand& operand, const QString& name);
  void EndStep(const QString& content);

  // Returns whether a previous step has a result. Storing a value is not a separate step, but
  // appends a function to the field with the previous result.
  bool HasResult() const { return !FPrevious.isEmpty(); }
  void ContinueResult(const QString& content);

  // Returns the text of a constant. Warns the user if it comes from an object that is not visible.
  QString ConstantText(const TOperand& operand);

  TQLHelper& Helper;
  TzelFormula& Formula;
  const QString Name;
  const bool IsNumber;  // the result is not visible, but used in a calculation of another formula

 private:
  TOperand Resolve(TzelOperandItem& item);
  // Returns the name of a field with the source's text, but without the leading zeros of counters.
  // Defines the fields that this needs. The result is empty if the source's own field has no such
  // zeros.
  QString PlainField(TZWDeShapeBase& source);
  QString PlainFieldOf(const TzelCounter& counter);
  QString PlainFieldOf(TzelFormula& formula);

  std::vector<TField> FFields;
  TSuffix FSuffix;
  QString FPrevious;
  bool FIsLastStep = false;
  // Whether the formula gets counters without their leading zeros, because it cuts their texts.
  bool FTakesPlainNumbers;
  bool FHasPlainNumbers = false;  // whether there were any zeros to leave out
};

bool IsWriteOperation(const TzelFormulaConstructionItem& step);

}  // namespace orv
