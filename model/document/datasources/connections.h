// The database connections of a document. The first open datasource is the active one, whose
// records are printed.
#pragma once

#include "model/document/datasources/db_connection.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDBConnections : public TzelCollection<TzelDBConnection> {
 public:
  using TzelCollection::TzelCollection;

  int DatasourceCount() const;
  // Returns null if no connection has this datasource.
  TzelDatasource* FindDatasourceByID(uint32_t id) const;
  // The connection of the active datasource, null for none.
  TzelDBConnection* GetActiveConnection() const;
  // The first open datasource, null for none.
  TzelDatasource* GetActiveDatasource() const;
  // The dataset of the active datasource, null for none.
  TDataSet* GetActiveDataset() const;
  bool IsADatasourceActive() const { return GetActiveConnection() != nullptr; }

  // The functions from First to SetRecNo work on the active dataset. If there is none, they do
  // nothing, RecNo is 0, and Eof and Bof are both true.
  void First();
  void Last();
  void Next();
  void Prior();
  bool Eof() const;
  bool Bof() const;
  int RecordCount() const;
  // The number of the current record, counted from 1.
  int RecNo() const;
  void SetRecNo(int value);
  // The active datasource's TzelDatasource::Reading, 0 for none.
  int64_t Reading() const;
  // Returns the number of labels for the current record, or -1 if there is no field for it or no
  // integer in the field.
  int GetQtyValue() const;

  // Connects all databases in turn.
  void Connect(bool openDatasets);
  void CheckForDependencies();
  void DisableControls();
  void EnableControls();
  // While results are kept, no query runs again for parameters for which it has found records.
  void KeepResults(bool value);

  std::function<void()> OnChange;
  std::function<void(TzelDBConnections&, TzelDBConnection&, const QString& message)> OnDBError;
  // Called when the current record has changed, but not while the dataset's controls are disabled.
  std::function<void(TDataSet&)> OnAfterScroll;

 protected:
  void DoChanged() override;
};

}  // namespace orv
