// One query on a database connection of a document. Data links follow the fields of its records,
// and printing walks them.
#pragma once

#include "model/document/database/database_data_set.h"
#include "model/document/datasources/parameters.h"
#include "model/document/datasources/record_identity.h"

namespace orv {

class TzelDBConnection;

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
  // For the user interface: it does not keep the datasource from opening.
  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value);
  // Whether it is a statement that the printer runs to log something, and no source of records.
  bool SQLLog() const { return FSQLLog; }
  void SetSQLLog(bool value);

  // An open dataset is opened again, which may throw EDataSetError.
  const QString& SQLText() const { return FDataset.SqlText(); }
  void SetSQLText(const QString& value);
  TzelDBParameters& DBParameters() { return FDBParameters; }

  // Layouts that the user interface keeps here.
  QByteArray DatasourceTemplate;
  QByteArray DataGridConfig;

  TDataSet& Dataset() { return FDataset; }
  // A failure to connect is reported by the connection, one of the query throws EDataSetError.
  void Open();
  void Close();
  // Runs the query, again if it is open. Both kinds of failure throw EDataSetError. Prompts that
  // look their entry up here find it again among the new records.
  void Read();
  // The same, but the connection reports the failures.
  void Requery();

  // Another number each time that its records are read: until then a record keeps its place.
  int64_t Reading() const { return FReading; }
  // Whether an object that its query depends on has another text than when the records were found
  // that the label shows.
  bool IsOutdated() const { return FIsOutdated; }
  // Whether a file has changed since its records were read. Servers are not asked.
  bool HasChangedFile() const;
  // Reads the records again, and goes to the one that was the current one, also when they could not
  // be read for a while. False when that is gone.
  bool ReadAgain();
  // Links the parameters to the objects that they are named after.
  void CheckForDependencies();
  // None while it is closed.
  std::span<TField> GetFieldsList() { return FDataset.Fields(); }
  // -1 unless the current record has a whole number there.
  int GetQtyValue(const QString& fieldName);
  // What the current record has there instead of a whole number, such as "2.5" or "3 pcs", so that
  // it gets no label. Empty when there is nothing.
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

  static void Fields(auto& self, auto field);
  void OpenDataset();
  void BeforeOpen();
  void ParameterChanged();
  void LocateEntries();
  void BindParameters();
  void BeginScroll();
  void EndScroll();
  void AfterScroll();

  QString FDatasourceName;
  QString FQuillanName;
  QString FSummary;
  bool FEnabled = true;
  bool FSQLLog = false;
  // Where to go after opening.
  int FRecNo = kNoRecord;
  bool FIsOpening = false;
  int64_t FReading = 0;
  bool FIsOutdated = false;
  // What the files looked like that the records come from.
  QString FFiles;
  // The record to go to when the records can be read again.
  TRecordIdentity FLostRecord;
  // Scrolls for which the document's batch is open.
  int FScrolls = 0;
  TzelDBParameters FDBParameters{this};
  TDatabaseDataSet FDataset;
  TDataSource FDatasource;
};

class ZELOBJECTSDB_EXPORT TzelDataSources : public TzelCollection<TzelDatasource> {
 public:
  explicit TzelDataSources(TzelDBConnection& connection);

  // All but the logging statements. One that fails does not stop the others, but one that the user
  // cancels does.
  void Open(const std::function<void(const QString& message)>& onError = {});
  void Close();
};

}  // namespace orv
