// The data widget that numbers labels. Past its maximum it starts again at 0; below its minimum it
// goes on from the maximum.
#pragma once

#include "common/text/number_bases.h"
#include "model/document/roots/widget.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCounter : public TzelLinkedWidget {
 public:
  static const TZWDeShapeClass kClass;

  TzelCounter() { ShowValue(); }

  // The setter keeps the value between minimum and maximum.
  qulonglong GetCurrentValue() const { return FCurrentValue; }
  void SetCurrentValue(qulonglong value);
  QString CurrentValueAsString() const;
  QString GetDecimalValueAsString() const { return QString::number(FCurrentValue); }
  TzelNumberBase KindOfCounter() const { return FKindOfCounter; }
  void SetKindOfCounter(TzelNumberBase value);

  qulonglong GetMinValue() const { return FMinValue; }
  void SetMinValue(qulonglong value);
  // The setter lowers a current value that is above the new maximum.
  qulonglong GetMaxValue() const { return FMaxValue; }
  void SetMaxValue(qulonglong value);
  int Increment() const { return FIncrement; }
  void SetIncrement(int value);
  // How many labels get the same value; 0 counts as 1.
  int Freq() const { return FFreq; }
  void SetFreq(int value);
  bool ResetAfterPrinting() const { return FResetAfterPrinting; }
  void SetResetAfterPrinting(bool value);

  // Whether the value is kept in a file on this computer. Setting this clears StandaloneSave.
  bool SaveToFile() const { return FValueToFile; }
  void SetSaveToFile(bool value);
  const QString& FilePath() const { return FFilePath; }
  void SetFilePath(const QString& value);
  // Whether the printer keeps the value. Setting this clears SaveToFile.
  bool StandaloneSave() const { return FStandaloneSave; }
  void SetStandaloneSave(bool value);
  // The name of the printer's file for the value, which is the export name unless another was set.
  QString GetStandaloneFilename() const;
  void SetStandaloneFilename(const QString& value);

  // Called by the document after it was loaded or saved.
  void ValueWasSaved() { FValueInDocument = FCurrentValue; }
  // Whether the counter has moved on since the document was loaded or saved, and has no file of its
  // own. Unless the document is saved then, the next job repeats numbers.
  bool HasUnsavedValue() const {
    return !FValueToFile && !FStandaloneSave &&
           FValueInDocument.value_or(FCurrentValue) != FCurrentValue;
  }

  // The counter's value on this label of the print, counted from 0.
  qulonglong ValueOnLabel(int label) const { return ValueAfter(label / std::max(FFreq, 1)); }
  // How many labels, from this one on, the counter counts evenly before it starts again.
  int64_t LabelsToRestart(int label) const;

  // Throws EzelException when the counter's file cannot be used, since going on would repeat serial
  // numbers. So does ComputeNextValue, but no other function reports trouble with the file.
  void PrepareForPrinting() override;
  void ComputeNextValue(int increment, int targetQty, int remainingQty) override;
  void AfterPrinting() override;
  // Continues after the value that a printer reports as the last one printed.
  void ComputeWinfValue(const QString& value) override;
  void Update() override;
  void PropagateChanges() override;

  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelCounter() override = default;

 private:
  static constexpr qulonglong kDefaultMaximum = 999999;

  bool WritesFile() const { return FValueToFile && GetOwner(); }
  // Whether another counter of the label uses the same file. They can share it if they count alike.
  bool SharesFileInLabel() const;
  qulonglong ReadFile() const;
  // Makes the file's value the current one, or 0 when the file cannot be read.
  void TakeFileValue();
  // Called when the counter gets a file: takes the file's value, or writes the counter's value into
  // a new file.
  void BeginWithFile();
  void TryWritingFile() const;
  void UpdateFile() const;
  void StoreValue(qulonglong value);
  void ShowValue();
  qulonglong ValueAfter(int64_t periods) const;

  // How often printing has moved this counter. Undo sets no value back across such a move.
  uint64_t& PrintedMoves() const;
  void SaveValueState(pugi::xml_node node) const;
  void RestoreValueState(pugi::xml_node node);
  template <recorded::TName Name>
  static constexpr TPublishedProperty UndoableWithValue();
  void LoadSettings(pugi::xml_node node);
  const QString& StoredStandaloneFilename() const { return FStandaloneFilename; }
  static void Fields(auto& self, auto field);

  qulonglong FCurrentValue = 0;
  // The value at the start of the print.
  qulonglong FSavedCurrentValue = 0;
  std::optional<qulonglong> FValueInDocument;
  qulonglong FMinValue = 0;
  qulonglong FMaxValue = kDefaultMaximum;
  int FIncrement = 1;
  int FFreq = 1;
  TzelNumberBase FKindOfCounter = TzelNumberBase::zelnbDecimal;
  bool FResetAfterPrinting = false;
  bool FValueToFile = false;
  QString FFilePath;
  bool FStandaloneSave = false;
  QString FStandaloneFilename;
};

}  // namespace orv
