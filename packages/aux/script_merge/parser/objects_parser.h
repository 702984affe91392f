// Reads the arguments of each command. A descendant makes label objects of them in the
// notifications.
#pragma once

#include "packages/aux/script_merge/parser/basic_parser.h"

namespace orv {

class ZELBASICXMLMERGE_EXPORT TZelBasicScriptToObjectsDBParser : public TZelCustomBasicParser {
 public:
  TzelKindOfScript GetKindOfScript() const override { return TzelKindOfScript::zelksObjectsDB; }

  // The colour of texts from variables. FixedTextColor is that of all other texts.
  TColor VarTextColor{};
  TColor FixedTextColor{};

 protected:
  void TradActiveLayer() override;
  void TradText() override;
  void TradImportHPGL() override;
  void TradRectangle() override;
  void TradRectangle_Filled() override;
  void TradRectangle_Rounded() override;
  void TradCircle() override;
  void TradVector() override;
  void TradTestMarkingComplete() override {}
  void TradDataMatrix() override;
  void TradBarCode() override;
  void TradPenColor() override;
  void TradBrushColor() override;
  void TradImage() override;
  void TradRotation() override;
  void GetInstructionResult(const QStringList&, QString&) override {}

 private:
  // Arguments are counted from 1. A missing argument is a syntax error, unless there is a fallback.
  bool Has(int number) const { return number < Arguments.size(); }
  const QString& Argument(int number) const;
  float Real(int number, std::optional<float> fallback = {}) const;
  int Whole(int number, std::optional<int> fallback = {}) const;
  bool IsTrue(int number) const;
  TPointF Point(int number) const;

  bool LookUp(const QString& name, QString& value) const;
  void ReadPosition();
  void ReadBox();
  // Reads a position, and the literal or variable behind it.
  void ReadPlacedText(bool keepsQuotes);
  void ReadColor();
  QString RasterFileName(const QString& name) const;
  QString VectorFileName(const QString& name);
};

}  // namespace orv
