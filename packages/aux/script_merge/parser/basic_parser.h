// Extracts the statements "DCS.Name(...)" and "ZEL.Name(...)" from the part of a script behind "Sub
// Main". It does not execute the script, and ignores conditions and loops.
#pragma once

#include <QSet>

#include "packages/aux/script_merge/parser/element_properties.h"

namespace orv {

class TzelText;

// The instruction file that is shipped, which allows every command.
ZELBASICXMLMERGE_EXPORT QString DefaultInstructionFile();

class ZELBASICXMLMERGE_EXPORT TZelCustomBasicParser : public TZelCustomScriptParser {
 public:
  // The file with the commands that scripts can use, one in each line. Other commands are skipped.
  // If the file cannot be read, an error is reported, and the previous commands remain valid.
  const QString& InstructionFileName() const { return FInstructionFileName; }
  void SetInstructionFileName(const QString& name);

  // The first faulty statement is reported and ends the translation. Throws EzelBasicXMLMergeExcept
  // if OnGetVarStrValue is not set.
  using TZelCustomScriptParser::Translate;
  QString Translate(QStringList& script) override;

  // Converts a point that is relative to the label's centre, with an upward y axis, to one that is
  // relative to the top left corner. This does not depend on CoordsOrigin.
  TPointF TranslateToOrig(TPointF point) const;
  // Returns the bottom left corner of an element whose reference point, 1 to 9, is at the position
  // (x, y) in the script.
  TPointF CalcCoordBaseRef(int refPos, float x, float y, float w, float h) const;
  // Makes the text narrower until it fits. If that is not sufficient, its height is also reduced.
  void VerifyTextWidth(TzelText& text, float width) const;

 protected:
  // All functions beginning with Trad convert Arguments to Element and call the notification for
  // it. An exception makes the script fail.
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

  // Thrown for a command with invalid arguments.
  struct ESyntaxError {};

  QString StatementLine;
  QStringList Arguments;  // behind the name of the command, including their quotes
  TzelCurrentLineElmProperties Element;

 private:
  // Runs one statement; false when it has failed.
  bool ProcessStatement(QStringView statement, QString& result);
  void RunCommand(const QString& name);

  QString FInstructionFileName;
  std::optional<QSet<QString>> FInstructions;  // in upper case
};

}  // namespace orv
