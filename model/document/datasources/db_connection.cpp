#include "model/document/datasources/db_connection.h"

#include "common/errors.h"
#include "common/text/text_utils.h"
#include "model/base/stored_fields.h"
#include "model/document/datasources/connections.h"
#include "model/document/parts/document.h"
#include "model/document/parts/recorded.h"
#include "model/document/values/value_text.h"

namespace orv {

TzelDBConnections& TzelDBConnection::Connections() const {
  return static_cast<TzelDBConnections&>(Collection());
}

void TzelDBConnection::SetConnectionName(const QString& value) {
  SetReported(*this, FConnectionName, value);
}

void TzelDBConnection::SetEnabled(bool value) {
  SetReported(*this, FEnabled, value);
}

void TzelDBConnection::SetKindOfConnection(TzelKindOfDBSource value) {
  SetReported(*this, FKindOfConnection, value);
}

void TzelDBConnection::SetConnectionString(const QString& value) {
  if (!SetReported(*this, FConnectionString, value)) return;
  const bool wasConnected = FConnection.Connected();
  FConnection.SetConnectionString(TzelUtils::ExpandEnvVar(value));
  if (wasConnected) Connect(false);
}

void TzelDBConnection::SetUser(const QString& value) {
  SetReported(*this, FConnection.Login.User, value);
}

void TzelDBConnection::SetPassword(const QString& value) {
  FConnection.Login.Password = value;
  Changed();
}

void TzelDBConnection::SetNameDelimiterStartChar(QChar value) {
  SetReported(*this, FNameDelimiterStartChar, value);
}

void TzelDBConnection::SetNameDelimiterEndChar(QChar value) {
  SetReported(*this, FNameDelimiterEndChar, value);
}

void TzelDBConnection::SetQtyFieldName(const QString& value) {
  SetReported(*this, FQtyFieldName, value);
}

bool TzelDBConnection::Connect(bool openDatasets) {
  FConnectError = IsRefused();
  if (FConnectError) return false;
  try {
    FConnection.Open();
    if (openDatasets) FDatasources.Open([this](const QString& message) { ReportError(message); });
  } catch (const Ezel& error) {
    ReportError(error.Message());
  }
  return FConnection.Connected();
}

void TzelDBConnection::ReportError(const QString& message) {
  FConnectError = true;
  if (Connections().OnDBError) Connections().OnDBError(Connections(), *this, message);
}

TzelDatasource* TzelDBConnection::GetActiveDatasource() const {
  for (TzelDatasource& datasource : FDatasources.All()) {
    if (datasource.Dataset().Active()) return &datasource;
  }
  return nullptr;
}

TDataSet* TzelDBConnection::GetActiveDataset() const {
  TzelDatasource* const datasource = GetActiveDatasource();
  return datasource ? &datasource->Dataset() : nullptr;
}

QStringList TzelDBConnection::GetQtyFieldNamesCandidates() const {
  QStringList names;
  if (!IsActive()) return names;
  for (const TField& field : GetActiveDataset()->Fields()) {
    const QMetaType type = field.DataType();
    if (!type.isValid() || type.id() == QMetaType::QString || IsNumberType(type))
      names.append(field.Name());
  }
  return names;
}

int TzelDBConnection::GetQtyValue() const {
  TzelDatasource* const datasource = GetActiveDatasource();
  return datasource && !FQtyFieldName.isEmpty() ? datasource->GetQtyValue(FQtyFieldName) : -1;
}

bool TzelDBConnection::GetLabelStorageOK() const {
  return !FLabelStorage.TableName().isEmpty() && !FLabelStorage.NameField().isEmpty() &&
         !FLabelStorage.LabelField().isEmpty();
}

void TzelDBConnection::CheckForDependencies() {
  for (TzelDatasource& datasource : FDatasources.All()) {
    try {
      datasource.CheckForDependencies();
    } catch (const Ezel& error) {
      ReportError(error.Message());
    }
  }
}

void TzelDBConnection::DisableControls() {
  for (TzelDatasource& datasource : FDatasources.All()) datasource.Dataset().DisableControls();
}

void TzelDBConnection::EnableControls() {
  for (TzelDatasource& datasource : FDatasources.All()) datasource.Dataset().EnableControls();
}

void TzelDBConnection::Fields(auto& self, auto field) {
  field("Enabled", self.FEnabled);
  field("KindOfConnection", self.FKindOfConnection, TzelKindOfDBSource::zelkofDBConnector);
  field("ConnectionProperty", self.ConnectionProperty, TzelKindOfConnectionProperty::zelkokpAccess);
  field("Name", self.FConnectionName);
  field("ConnectionString", self.FConnectionString);
  field("User", self.FConnection.Login.User);
  field("Pwd", self.FConnection.Login.Password);
  field("LoginPrompt", self.FConnection.LoginPrompt);
  field("IPAddr", self.DBCIPAddress);
  field("IPPort", self.DBCIPPort);
  field("QtyFieldName", self.FQtyFieldName);
  field("NameDelimStartChar", self.FNameDelimiterStartChar);
  field("NameDelimEndChar", self.FNameDelimiterEndChar);
}

void TzelDBConnection::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  SetLoginPrompt(true);
  FConnection.LabelName = [this] { return Document() ? Document()->FileName() : QString(); };
  Fields(*this, xml::TReader{node});
  FConnection.SetConnectionString(TzelUtils::ExpandEnvVar(FConnectionString));
  FLabelStorage.LoadFromXML(node.child("LabelStorage"));
  FDatasources.LoadFromXML(node);
}

void TzelDBConnection::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
  FLabelStorage.SaveToXML(node.append_child("LabelStorage"));
  FDatasources.SaveToXML(node);
}

const TPropertyTable& TzelDBConnection::Published() const {
  static constexpr TPropertyTable kTable{"TzelDBConnection", {}};
  return kTable;
}

}  // namespace orv
