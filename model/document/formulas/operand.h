// An operand in a step of a formula. It is a constant, the value of a source, or the result of the
// previous step.
#pragma once

#include "model/document/links/data_link.h"
#include "model/document/parts/collection.h"

namespace orv {

class TzelFormulaConstructionItem;

class ZELOBJECTSDB_EXPORT TzelOperandItem : public TzelCollectionItem, public IzelLinkedClient {
 public:
  using TzelCollectionItem::TzelCollectionItem;

  TzelFormulaConstructionItem& GetFormulaItem() const;
  TzelDatalink* GetDataLink() override { return &FDataLink; }
  // The constant value, which is a text after loading. Setting another one clears the data link.
  const QVariant& ConstValue() const { return FConstValue; }
  void SetConstValue(const QVariant& value);

  QVariant Value() const;
  QString AsString() const;
  // Returns the operand as an integer, or 0 if it is not one.
  int AsInteger() const;
  // Returns the operand as a number, or 0 if it is not one.
  double AsFloat() const;

  // Returns whether the operand's value is known before the job is sent to the printer.
  bool IsConst() const;
  // Whether the source's text is a number.
  bool IsFloat() const;
  // Whether the source's text is a whole number.
  bool IsOrdinal() const;

  bool TakesPlainNumbers() const override;
  QString GetSourceText() const override { return AsString(); }
  QVariant GetSourceValue() const override { return Value(); }
  void OnLinkedSourceDataChange() override;

  void Assign(const TzelOperandItem& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  friend class TzelFormulaConstructionItem;

  bool IsLinked() const { return FDataLink.GetDataBehavior() != TzelDataBehavior::zeldbNone; }
  bool TakesPreviousResult() const;

  TzelDatalink FDataLink{this, *this};
  QVariant FConstValue;
};

using TzelOperands = TzelCollection<TzelOperandItem>;

}  // namespace orv
