// A data widget that numbers labels. After its maximum, it continues with 0, and below its minimum,
// it continues with the maximum.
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
  // The number of labels with the same value. 0 has the same effect as 1.
  int Freq() const { return FFreq; }
  void SetFreq(int value);
  bool ResetAfterPrinting() const { return FResetAfterPrinting; }
  void SetResetAfterPrinting(bool value);

  // Whether the value is stored in a file on this computer. Setting this clears StandaloneSave.
  bool SaveToFile() const { return FValueToFile; }
  void SetSaveToFile(bool value);
  const QString& FilePath() const { return FFilePath; }
  void SetFilePath(const QString& value);
  // Whether the printer stores the value. Setting this clears SaveToFile.
  bool StandaloneSave() const { return FStandaloneSave; }
  void SetStandaloneSave(bool value);
  // The name of the printer's file for the value, which is the export name unless another was set.
  QString GetStandaloneFilename() const;
  void SetStandaloneFilename(const QString& value);

  // Called by the document after it was loaded or saved.
  void ValueWasSaved() { FValueInDocument = FCurrentValue; }
  // Returns whether the counter has changed since the document was loaded or saved, and does not
  // store its value in a file. If the document is not saved, the next job will repeat numbers.
  bool HasUnsavedValue() const {
    return !FValueToFile && !FStandaloneSave &&
           FValueInDocument.value_or(FCurrentValue) != FCurrentValue;
  }

  // The counter's value on this label of the print, counted from 0.
  qulonglong ValueOnLabel(int label) const { return ValueOnLabel(label, FSavedCurrentValue); }
  // The same for a print that begins with `start`.
  qulonglong ValueOnLabel(int64_t label, qulonglong start) const {
    return ValueAfter(label / std::max(FFreq, 1), start);
  }
  // Returns the number of labels, including this one, before the counter starts again.
  int64_t LabelsToRestart(int label) const;

  // Shows the value as a printer does that counts itself: as long as the maximum, with `fill` in
  // front. A null character ends that. The value, its file and clients that take plain numbers do
  // not change.
  void FillUp(QChar fill);
  // Shows another value, such as that of a later label, until it is called without one. The
  // counter's own value and its file do not change.
  void ShowOther(std::optional<qulonglong> value);

  // The value with which the next print begins. Throws EzelException if the counter's file cannot
  // be used.
  qulonglong StartOfPrint() const;
  // Throws EzelException if the counter's file cannot be used, because the serial numbers would be
  // repeated. ComputeNextValue does the same. All other functions ignore problems with the file.
  void PrepareForPrinting() override;
  // Moves the file past the number of this label, counted from 0. If this is called before the
  // label is printed, no other computer prints the same number.
  void TakeNumber(int label);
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
  // Returns whether another counter of the label uses the same file. This is allowed if they count
  // in the same way.
  bool SharesFileInLabel() const;
  qulonglong ReadFile() const;
  // Makes the file's value the current one, or 0 when the file cannot be read.
  void TakeFileValue();
  // Called when the counter gets a file. Reads the value from an existing file, or writes it to a
  // new one.
  void BeginWithFile();
  void TryWritingFile() const;
  void UpdateFile() const;
  // Writes the next value, unless another job has counted on in the file.
  void MoveFile(qulonglong value) const;
  void GiveNumberBack();
  void StoreValue(qulonglong value);
  void ShowValue();
  qulonglong ValueAfter(int64_t periods, qulonglong start) const;

  // The number of times that printing has changed this counter. Undo does not restore a value from
  // before such a change.
  uint64_t& PrintedMoves() const;
  void SaveValueState(pugi::xml_node node) const;
  void RestoreValueState(pugi::xml_node node);
  template <recorded::TName Name>
  static constexpr TPublishedProperty UndoableWithValue();
  void LoadSettings(pugi::xml_node node);
  const QString& StoredStandaloneFilename() const { return FStandaloneFilename; }
  static void Fields(auto& self, auto field);

  QChar FFill;
  std::optional<qulonglong> FOther;
  qulonglong FCurrentValue = 0;
  // The value at the start of the print.
  qulonglong FSavedCurrentValue = 0;
  // The file's value while it is ahead of the current one, because the number was taken.
  std::optional<qulonglong> FTakenUpTo;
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
