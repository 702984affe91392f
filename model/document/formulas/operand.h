// One operand of a formula's step: a constant, the value of a source, or the previous step's
// result.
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
  // A text once it was loaded. Another one clears the link.
  const QVariant& ConstValue() const { return FConstValue; }
  void SetConstValue(const QVariant& value);

  QVariant Value() const;
  QString AsString() const;
  // 0 for what is no such number.
  int AsInteger() const;
  double AsFloat() const;

  // Whether its value is known before the printer gets the job.
  bool IsConst() const;
  // Of the source's text.
  bool IsFloat() const;
  bool IsOrdinal() const;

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
