#include "plugins/output/quillan_driver/label_table.h"

#include "base/text.h"
#include "common/errors.h"
#include "common/text/translate.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "plugins/output/quillan_driver/program_bytes.h"

namespace orv {
namespace {

// Returns the number of a field type for the error message.
int DataTypeNumber(QMetaType type) {
  switch (type.id()) {
    case QMetaType::QString:
      return 1;
    case QMetaType::Bool:
      return 5;
    case QMetaType::Double:
      return 6;
    case QMetaType::QDate:
      return 9;
    case QMetaType::QTime:
      return 10;
    case QMetaType::QDateTime:
      return 11;
    default:
      return 3;  // all types of whole numbers
  }
}

// Converts a program to the field's type. A text field cannot store a program with binary
// downloads, because they would be damaged.
QVariant ValueFor(QMetaType type, const QByteArray& program) {
  if (type.id() == QMetaType::QByteArray || !type.isValid()) return program;
  if (type.id() == QMetaType::QString && !program.contains('\0'))
    return QString::fromStdU16String(base::DecodeBytes(program.toStdString()));
  throw Ezel(
      QString::asprintf(gettext("%d kind of datafield not supported"), DataTypeNumber(type)));
}

TzelDBConnection& StorageConnection(TzelObjectsDB& label) {
  TzelDBConnection* const connection = label.GetDBConnections().GetActiveConnection();
  if (!connection || !connection->Enabled() || !connection->GetLabelStorageOK())
    throw Ezel(Tr("The label has no open database with a table for labels."));
  return *connection;
}

}  // namespace

void StoreInLabelTable(TzelObjectsDB& label, const QString& name, TProgramBytes& program) {
  TzelDBConnection& source = StorageConnection(label);
  const TzelDBLabelStorage& storage = source.LabelStorage();
  // Opens a second connection, because that of the document is read-only.
  TDatabaseConnection database(TDatabaseConnection::TMode::ReadWrite);
  database.SetConnectionString(source.GetADOConnection().ConnectionString());
  database.Login = source.GetADOConnection().Login;
  const QString table = database.QuotedTable(storage.TableName());
  const QString nameField = database.QuotedName(storage.NameField());
  const QString labelField = database.QuotedName(storage.LabelField());
  const QByteArray bytes = program.DatabaseValue(storage.SendFonts(), storage.SendPictures());
  database.WriteInBackground([=](TDatabaseConnection& connection) {
    TDatabaseDataSet stored(connection);
    stored.SetSqlText(
        QStringLiteral("SELECT %1 FROM %2 WHERE %3 = :name").arg(labelField, table, nameField));
    stored.SetParameter(QStringLiteral("name"), name);
    stored.Open();
    const QVariant value = ValueFor(stored.Fields()[0].DataType(), bytes);
    // The record is written with a single statement, so that it is never stored partially.
    const QString statement = stored.IsEmpty()
                                  ? QStringLiteral("INSERT INTO %1 (%2, %3) VALUES (?, ?)")
                                  : QStringLiteral("UPDATE %1 SET %2 = ? WHERE %3 = ?");
    stored.Close();
    connection.Execute(statement.arg(table, labelField, nameField), {value, name});
  });
}

}  // namespace orv
