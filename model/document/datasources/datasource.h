// A query on a database connection of a document. Data links show the fields of the current record,
// and printing moves from record to record.
#pragma once

#include "model/document/database/database_data_set.h"
#include "model/document/datasources/parameters.h"
#include "model/document/datasources/record_identity.h"

namespace orv {

class TzelDBConnection;
class TzelPrompt;

class ZELOBJECTSDB_EXPORT TzelDatasource : public TzelCollectionItem, public IzelDatasource {
 public:
  explicit TzelDatasource(TzelCustomCollection& collection);

  TzelDBConnection& DBConnection() const;

  const QString& DatasourceName() const { return FDatasourceName; }
  void SetDatasourceName(const QString& value);
  const QString& QuillanName() const { return FQuillanName; }
  void SetQuillanName(const QString& value);
  const QString& Summary() const { return FSummary; }
  void SetSummary(const QString& value);
  // Only for the user interface: a disabled datasource can still be opened.
  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value);
  // Whether the SQL text is a logging statement that the printer executes. Such a datasource has no
  // records.
  bool SQLLog() const { return FSQLLog; }
  void SetSQLLog(bool value);

  // Setting another text opens an open dataset again, which may throw EDataSetError.
  const QString& SQLText() const { return FDataset.SqlText(); }
  void SetSQLText(const QString& value);
  TzelDBParameters& DBParameters() { return FDBParameters; }

  // Layouts that the user interface stores with the datasource.
  QByteArray DatasourceTemplate;
  QByteArray DataGridConfig;

  TDataSet& Dataset() { return FDataset; }
  // The connection reports a failure to connect. A failure of the query throws EDataSetError.
  void Open();
  void Close();
  // Runs the query, even if it is open already. Throws EDataSetError when connecting or the query
  // fails. Prompts with a lookup in this datasource find their entry again among the new records.
  void Read();
  // Runs the query like Read, but the connection reports the failures.
  void Requery();

  // A number that changes each time the records are read. As long as it remains the same, so do the
  // records' positions.
  int64_t Reading() const { return FReading; }
  // Whether the records could not be read after a parameter or the entry of a prompt had changed,
  // so that the label shows old values.
  bool IsOutdated() const { return FIsOutdated; }
  // Returns whether a file has changed since its records were read. This does not include databases
  // on servers.
  bool HasChangedFile() const;
  // The texts that the label shows of the current record, each with its field.
  using TTexts = std::vector<std::pair<QString, QString>>;
  // Reads the records again and returns to the current one, or to its place if it is gone, even if
  // reading them has failed in between. If a prompt has selected it, the label goes to the record
  // that the prompt finds now. The texts are what ShownTexts returns while the record is doubtful.
  void ReadAgain(const TTexts& shownTexts = {});
  // Whether the current record may be another one than before ReadAgain. That recognises it by its
  // values, but does not know which of them is the key. False after the label has moved to another
  // record.
  bool IsDoubtful() const;
  // Called when the user has entered another value in a prompt that looks it up here.
  void EntryChanged();
  // Called when the user has accepted the record, or would see no difference.
  void Confirm();
  // What the label showed before the record became doubtful.
  const TTexts& ShownTexts() const { return FLostRecord.Texts; }
  // Returns a function that shows the present records again without asking the database, also after
  // the query has run for other parameters.
  std::function<void()> KeepRecords();
  // See TDatabaseDataSet.
  void KeepResults(bool value) { FDataset.KeepResults(value); }
  // While the parameters are ignored, their new values do not run the query.
  void IgnoreParameters(bool value) { FIgnoresParameters = value; }
  // Links the parameters to the objects that they are named after.
  void CheckForDependencies();
  // The fields of the dataset, none while it is closed.
  std::span<TField> GetFieldsList() { return FDataset.Fields(); }
  // Returns the integer in this field of the current record, or -1 if there is none.
  int GetQtyValue(const QString& fieldName);
  // Returns the text in this field of the current record if it is not an integer, such as "2.5" or
  // "3 pcs", so that no label is printed. Otherwise returns an empty text.
  QString GetFaultyQty(const QString& fieldName);

  uint32_t DatasourceID() const override { return ID(); }
  TDataSource& GetDatasource() override { return FDatasource; }
  TzelDataBehavior GetDataBehavior() const override;

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  friend class TzelDataSources;
  static constexpr int kNoRecord = -1;

  // What ReadAgain has to know of the current record.
  struct TCurrentRecord {
    TRecordIdentity Identity;
    int Place = 1;
    int Count = 0;  // of all records; 0 if the label shows none
    TTexts Texts;
    bool IsDoubtful = false;
    // The entries of prompts which the user has left by going to this record.
    std::vector<std::pair<uint32_t, QString>> LeftEntries;
  };

  static void Fields(auto& self, auto field);
  void OpenDataset();
  // Goes to the record with which the label was saved. If its number is not known, or if a prompt
  // selects the record and does not find its entry there, the prompts decide.
  void GoToStoredRecord(int number);
  void BeforeOpen();
  void ParameterChanged();
  void Reopen();
  TCurrentRecord CurrentRecord(const TTexts& texts) const;
  std::vector<TzelPrompt*> LookupPrompts() const;
  // Returns whether a prompt finds its entry in the current record.
  bool IsFoundByPrompt() const;
  // Returns whether the records lack all entries that were typed into prompts. If they have one,
  // the user has left its record.
  bool LacksEntries() const;
  // Returns the number of the record with which the label is saved, or kNoRecord if the prompts
  // select it, and what FIsByPrompt will be.
  std::pair<int, bool> RecordToSave() const;
  // Moves to the record that the prompts find, except for these entries. Returns false if there is
  // none.
  bool LocateEntries(const std::vector<std::pair<uint32_t, QString>>& except = {});
  void BindParameters();
  void BeginScroll();
  void EndScroll();
  void AfterScroll();

  QString FDatasourceName;
  QString FQuillanName;
  QString FSummary;
  bool FEnabled = true;
  bool FSQLLog = false;
  // The number of the record to which to move after opening.
  int FRecNo = kNoRecord;
  // Whether a prompt has selected that record, or would have selected another one if its entry had
  // existed, so that the entry has to be found again.
  bool FIsByPrompt = false;
  bool FIgnoresParameters = false;
  int64_t FReading = 0;
  bool FIsOutdated = false;
  // The state of the files from which the records were read (see StateOfFiles).
  QString FFiles;
  // The record to which to move when the records can be read again. Another program may be writing
  // the file, so the label also looks for it as long as the current one is doubtful.
  TCurrentRecord FLostRecord;
  // The doubtful record, and the reading in which it has this identifier.
  std::pair<int64_t, TRecordId> FDoubtful;
  // The number of scrolls for which a batch of the document is open.
  int FScrolls = 0;
  TzelDBParameters FDBParameters{this};
  TDatabaseDataSet FDataset;
  TDataSource FDatasource;
};

class ZELOBJECTSDB_EXPORT TzelDataSources : public TzelCollection<TzelDatasource> {
 public:
  explicit TzelDataSources(TzelDBConnection& connection);

  // Opens all datasources except logging statements. If one fails, the others are still opened,
  // unless the user has cancelled.
  void Open(const std::function<void(const QString& message)>& onError = {});
  void Close();
};

}  // namespace orv
