#include "model/document/datasources/connections.h"

namespace orv {

int TzelDBConnections::DatasourceCount() const {
  int count = 0;
  for (TzelDBConnection& connection : All()) count += connection.Datasources().Count();
  return count;
}

TzelDatasource* TzelDBConnections::FindDatasourceByID(uint32_t id) const {
  for (TzelDBConnection& connection : All()) {
    for (TzelDatasource& datasource : connection.Datasources().All()) {
      if (datasource.ID() == id) return &datasource;
    }
  }
  return nullptr;
}

TzelDBConnection* TzelDBConnections::GetActiveConnection() const {
  for (TzelDBConnection& connection : All()) {
    if (connection.IsActive()) return &connection;
  }
  return nullptr;
}

TzelDatasource* TzelDBConnections::GetActiveDatasource() const {
  const TzelDBConnection* const connection = GetActiveConnection();
  return connection ? connection->GetActiveDatasource() : nullptr;
}

TDataSet* TzelDBConnections::GetActiveDataset() const {
  const TzelDBConnection* const connection = GetActiveConnection();
  return connection ? connection->GetActiveDataset() : nullptr;
}

void TzelDBConnections::First() {
  if (TDataSet* const dataset = GetActiveDataset()) dataset->First();
}

void TzelDBConnections::Last() {
  if (TDataSet* const dataset = GetActiveDataset()) dataset->Last();
}

void TzelDBConnections::Next() {
  if (TDataSet* const dataset = GetActiveDataset()) dataset->Next();
}

void TzelDBConnections::Prior() {
  if (TDataSet* const dataset = GetActiveDataset()) dataset->Prior();
}

bool TzelDBConnections::Eof() const {
  return !IsADatasourceActive() || GetActiveDataset()->Eof();
}

bool TzelDBConnections::Bof() const {
  return !IsADatasourceActive() || GetActiveDataset()->Bof();
}

int TzelDBConnections::RecordCount() const {
  return IsADatasourceActive() ? GetActiveDataset()->RecordCount() : 0;
}

int TzelDBConnections::RecNo() const {
  return IsADatasourceActive() ? GetActiveDataset()->RecNo() : 0;
}

void TzelDBConnections::SetRecNo(int value) {
  if (TDataSet* const dataset = GetActiveDataset()) dataset->SetRecNo(value);
}

int64_t TzelDBConnections::Reading() const {
  return IsADatasourceActive() ? GetActiveDatasource()->Reading() : 0;
}

int TzelDBConnections::GetQtyValue() const {
  return IsADatasourceActive() ? GetActiveConnection()->GetQtyValue() : -1;
}

void TzelDBConnections::Connect(bool openDatasets) {
  for (TzelDBConnection& connection : All()) connection.Connect(openDatasets);
}

void TzelDBConnections::CheckForDependencies() {
  for (TzelDBConnection& connection : All()) connection.CheckForDependencies();
}

void TzelDBConnections::DisableControls() {
  for (TzelDBConnection& connection : All()) connection.DisableControls();
}

void TzelDBConnections::EnableControls() {
  for (TzelDBConnection& connection : All()) connection.EnableControls();
}

void TzelDBConnections::KeepResults(bool value) {
  for (TzelDBConnection& connection : All())
    for (TzelDatasource& datasource : connection.Datasources().All()) datasource.KeepResults(value);
}

void TzelDBConnections::DoChanged() {
  if (OnChange) OnChange();
}

}  // namespace orv
