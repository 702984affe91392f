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

  // Kept between minimum and maximum when it is set.
  qulonglong GetCurrentValue() const { return FCurrentValue; }
  void SetCurrentValue(qulonglong value);
  QString CurrentValueAsString() const;
  QString GetDecimalValueAsString() const { return QString::number(FCurrentValue); }
  TzelNumberBase KindOfCounter() const { return FKindOfCounter; }
  void SetKindOfCounter(TzelNumberBase value);

  qulonglong GetMinValue() const { return FMinValue; }
  void SetMinValue(qulonglong value);
  // Lowers a current value that is above it.
  qulonglong GetMaxValue() const { return FMaxValue; }
  void SetMaxValue(qulonglong value);
  int Increment() const { return FIncrement; }
  void SetIncrement(int value);
  // How many labels get the same value; 0 counts as 1.
  int Freq() const { return FFreq; }
  void SetFreq(int value);
  bool ResetAfterPrinting() const { return FResetAfterPrinting; }
  void SetResetAfterPrinting(bool value);

  // The value is kept in a file on this computer, or by the printer. Each switches the other off.
  bool SaveToFile() const { return FValueToFile; }
  void SetSaveToFile(bool value);
  const QString& FilePath() const { return FFilePath; }
  void SetFilePath(const QString& value);
  bool StandaloneSave() const { return FStandaloneSave; }
  void SetStandaloneSave(bool value);
  // The export name when none was given.
  QString GetStandaloneFilename() const;
  void SetStandaloneFilename(const QString& value);

  // The document calls ValueWasSaved after it was loaded or saved. HasUnsavedValue tells whether
  // the counter has moved on since then and has no file of its own: unless the document is saved,
  // the next job repeats numbers.
  void ValueWasSaved() { FValueInDocument = FCurrentValue; }
  bool HasUnsavedValue() const {
    return !FValueToFile && !FStandaloneSave &&
           FValueInDocument.value_or(FCurrentValue) != FCurrentValue;
  }

  // Its value on a label of the run, counted from 0, and how many labels from there on it counts
  // evenly before it starts again.
  qulonglong ValueOnLabel(int label) const { return ValueAfter(label / std::max(FFreq, 1)); }
  int64_t LabelsToRestart(int label) const;

  // The first two throw EzelException when the counter's file cannot be used, since going on would
  // repeat serial numbers. Nothing else reports trouble with the file.
  void PrepareForPrinting() override;
  void ComputeNextValue(int increment, int targetQty, int remainingQty) override;
  void AfterPrinting() override;
  // Takes the last value that a printer says it has printed.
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
  // Two counters of one label that count alike can share a file.
  bool SharesFileInLabel() const;
  qulonglong ReadFile() const;
  // The file's value, 0 when it cannot be read.
  void TakeFileValue();
  // Takes the value of a file that others have begun; a new file gets that of the counter.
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
  // At the start of the run.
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
