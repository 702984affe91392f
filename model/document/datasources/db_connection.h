// A database from which a document reads, with its queries.
#pragma once

#include "model/document/datasources/datasource.h"
#include "model/document/datasources/label_storage.h"

namespace orv {

// Who reads the records: this program, or the printer from a database connector service.
enum class TzelKindOfDBSource { zelkofOleDB, zelkofDBConnector };
// The kind of database in the connection string. The user interface creates different connection
// strings for them.
enum class TzelKindOfConnectionProperty { zelkokpGeneric, zelkokpExcel, zelkokpAccess };

class TzelDBConnections;

class ZELOBJECTSDB_EXPORT TzelDBConnection : public TzelCollectionItem {
 public:
  using TzelCollectionItem::TzelCollectionItem;

  TzelDBConnections& Connections() const;
  TzelDataSources& Datasources() { return FDatasources; }

  const QString& ConnectionName() const { return FConnectionName; }
  void SetConnectionName(const QString& value);
  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value);
  TzelKindOfDBSource KindOfConnection() const { return FKindOfConnection; }
  void SetKindOfConnection(TzelKindOfDBSource value);
  TzelKindOfConnectionProperty ConnectionProperty = TzelKindOfConnectionProperty::zelkokpGeneric;
  // The address at which the printer finds the database connector.
  QString DBCIPAddress;
  int DBCIPPort = 1001;

  // The connection string can contain environment variables in the form "%NAME%". If it is changed
  // while connected, the connection is opened again, and the datasets remain closed.
  const QString& ConnectionString() const { return FConnectionString; }
  void SetConnectionString(const QString& value);
  const QString& User() const { return FConnection.Login.User; }
  void SetUser(const QString& value);
  // Stored as plain text: whoever has the document has the password.
  const QString& Password() const { return FConnection.Login.Password; }
  void SetPassword(const QString& value);
  bool LoginPrompt() const { return FConnection.LoginPrompt; }
  void SetLoginPrompt(bool value) { FConnection.LoginPrompt = value; }

  // The characters around names in the SQL that the user interface builds.
  QChar NameDelimiterStartChar() const { return FNameDelimiterStartChar; }
  void SetNameDelimiterStartChar(QChar value);
  QChar NameDelimiterEndChar() const { return FNameDelimiterEndChar; }
  void SetNameDelimiterEndChar(QChar value);

  // The connection for reading. To write, open another TDatabaseConnection with its string and
  // login.
  TDatabaseConnection& GetADOConnection() { return FConnection; }
  // Returns whether the database is connected. Failures set ConnectError and are reported to the
  // list's OnDBError.
  bool Connect(bool openDatasets);
  // Throws EDataSetError when it cannot be connected.
  void Open() {
    FConnectError = false;
    FConnection.Open();
  }
  void Disconnect() { FConnection.Close(); }
  bool ConnectError() const { return FConnectError; }
  // Whether the user has refused to let the label reach this database. Connect then fails without
  // another message for as long as the label is open.
  bool IsRefused() const { return FConnection.IsRefused(); }
  void ReportError(const QString& message);

  // Throws EDataSetError.
  QStringList GetTableList(bool systemTables) { return FConnection.TableNames(systemTables); }
  // Throws EDataSetError.
  QStringList GetTableFieldNames(const QString& table) { return FConnection.FieldNames(table); }

  // The first datasource that is open, null for none.
  TzelDatasource* GetActiveDatasource() const;
  TDataSet* GetActiveDataset() const;
  bool IsActive() const { return GetActiveDatasource() != nullptr; }

  // The field with the number of labels for a record.
  const QString& QtyFieldName() const { return FQtyFieldName; }
  void SetQtyFieldName(const QString& value);
  QStringList GetQtyFieldNamesCandidates() const;
  // Returns the number of labels for the current record, or -1 if there is no field for it or no
  // integer in the field.
  int GetQtyValue() const;

  TzelDBLabelStorage& LabelStorage() { return FLabelStorage; }
  bool GetLabelStorageOK() const;

  void CheckForDependencies();
  void DisableControls();
  void EnableControls();

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  QString FConnectionName;
  QString FConnectionString;
  bool FEnabled = true;
  TzelKindOfDBSource FKindOfConnection = TzelKindOfDBSource::zelkofOleDB;
  QString FQtyFieldName;
  QChar FNameDelimiterStartChar = u'[';
  QChar FNameDelimiterEndChar = u']';
  bool FConnectError = false;
  TzelDBLabelStorage FLabelStorage{this};
  // This member must be declared before the datasources, because their datasets need it until they
  // are destroyed.
  TDatabaseConnection FConnection;
  TzelDataSources FDatasources{*this};
};

}  // namespace orv
