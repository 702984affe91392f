// The database connections of a document. The first datasource that is open is the active one,
// whose records printing walks.
#pragma once

#include "model/document/datasources/db_connection.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDBConnections : public TzelCollection<TzelDBConnection> {
 public:
  using TzelCollection::TzelCollection;

  int DatasourceCount() const;
  // These give null for none.
  TzelDatasource* FindDatasourceByID(uint32_t id) const;
  TzelDBConnection* GetActiveConnection() const;
  TzelDatasource* GetActiveDatasource() const;
  TDataSet* GetActiveDataset() const;
  bool IsADatasourceActive() const { return GetActiveConnection() != nullptr; }

  // Without an active dataset nothing moves, there are no records, and both ends are reached.
  void First();
  void Last();
  void Next();
  void Prior();
  bool Eof() const;
  bool Bof() const;
  int RecordCount() const;
  // From 1.
  int RecNo() const;
  void SetRecNo(int value);
  // That of the active datasource, 0 for none (see TzelDatasource::Reading).
  int64_t Reading() const;
  // -1 for none.
  int GetQtyValue() const;

  // For each connection in turn.
  void Connect(bool openDatasets);
  void CheckForDependencies();
  void DisableControls();
  void EnableControls();

  std::function<void()> OnChange;
  std::function<void(TzelDBConnections&, TzelDBConnection&, const QString& message)> OnDBError;
  // Not while the dataset's controls are disabled.
  std::function<void(TDataSet&)> OnAfterScroll;

 protected:
  void DoChanged() override;
};

}  // namespace orv
