// Picks the statements "DCS.Name(...)" and "ZEL.Name(...)" out of what follows "Sub Main" in a
// script. It runs nothing, and takes no notice of conditions and loops.
#pragma once

#include <QSet>

#include "packages/aux/script_merge/parser/element_properties.h"

namespace orv {

class TzelText;

// The instruction file that is shipped, which allows every command.
ZELBASICXMLMERGE_EXPORT QString DefaultInstructionFile();

class ZELBASICXMLMERGE_EXPORT TZelCustomBasicParser : public TZelCustomScriptParser {
 public:
  // The commands that a script may use, one in each line; all others are skipped. A file that
  // cannot be read is reported, and the list stays.
  const QString& InstructionFileName() const { return FInstructionFileName; }
  void SetInstructionFileName(const QString& name);

  // The first faulty statement is reported and ends it. Throws EzelBasicXMLMergeExcept without
  // OnGetVarStrValue.
  using TZelCustomScriptParser::Translate;
  QString Translate(QStringList& script) override;

  // Converts a point that counts from the label's centre with y upwards to one that counts from the
  // top left corner, whatever CoordsOrigin is.
  TPointF TranslateToOrig(TPointF point) const;
  // The bottom left corner of an element whose reference point, 1 to 9, lies at the script's x, y.
  TPointF CalcCoordBaseRef(int refPos, float x, float y, float w, float h) const;
  // Fits the text into the width, by narrowing it and, where that is not enough, making it lower.
  void VerifyTextWidth(TzelText& text, float width) const;

 protected:
  // Each of the Trad functions reads Arguments into Element and calls its notification. An
  // exception makes the script fail.
  virtual void TradActiveLayer() = 0;
  virtual void TradText() = 0;
  virtual void TradImportHPGL() = 0;
  virtual void TradRectangle() = 0;
  virtual void TradRectangle_Filled() = 0;
  virtual void TradRectangle_Rounded() = 0;
  virtual void TradCircle() = 0;
  virtual void TradVector() = 0;
  virtual void TradTestMarkingComplete() = 0;
  virtual void TradDataMatrix() = 0;
  virtual void TradBarCode() = 0;
  virtual void TradPenColor() = 0;
  virtual void TradBrushColor() = 0;
  virtual void TradImage() = 0;
  virtual void TradRotation() = 0;
  // Called after each statement; may add to the result of Translate.
  virtual void GetInstructionResult(const QStringList& statement, QString& result) = 0;

  // The notifications, in which a derived class makes label objects from Element.
  virtual void DoAfterSubMainFound() {}
  virtual void DoOnAfterElmPropertiesClear() {}
  virtual void OnTextFound() {}
  virtual void OnRectangleFound() {}
  virtual void OnBarcodeFound() {}
  virtual void OnEllipseFound() {}
  virtual void OnDatamatrixFound() {}
  virtual void OnVectorImageFound() {}
  virtual void OnVectorFound() {}
  virtual void OnActiveLayerFound() {}
  virtual void OnPenColor() {}
  virtual void OnBrushColor() {}
  virtual void OnRasterImage() {}
  virtual void OnRotation() {}

  // Thrown by a command whose arguments make no sense.
  struct ESyntaxError {};

  QString StatementLine;
  QStringList Arguments;  // behind the command's name, and with their quotes
  TzelCurrentLineElmProperties Element;

 private:
  // Runs one statement; false when it has failed.
  bool ProcessStatement(QStringView statement, QString& result);
  void RunCommand(const QString& name);

  QString FInstructionFileName;
  std::optional<QSet<QString>> FInstructions;  // in upper case
};

}  // namespace orv
