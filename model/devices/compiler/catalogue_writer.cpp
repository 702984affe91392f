#include "model/devices/compiler/catalogue_writer.h"

#include <QSqlError>
#include <QVariant>

#include "base/safe_file.h"

namespace orv::compiler {

TCatalogueWriter::TCatalogueWriter(const std::filesystem::path& file)
    : FDatabase(QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"))) {
  FDatabase.setDatabaseName(QString::fromStdString(file));
  if (!FDatabase.open()) throw std::runtime_error(FDatabase.lastError().text().toStdString());
  Run(QStringLiteral("PRAGMA foreign_keys = ON"));
  Run(QStringLiteral("BEGIN"));
}

QSqlQuery TCatalogueWriter::Run(const QString& statement, const QVariantList& values) {
  QSqlQuery query(FDatabase);
  const bool prepared = query.prepare(statement);
  for (const QVariant& value : values) query.addBindValue(value);
  if (!prepared || !query.exec())
    throw std::runtime_error((query.lastError().databaseText() + u'\n' + statement).toStdString());
  return query;
}

void TCatalogueWriter::AddSource(const std::string& table, const std::vector<TableRow>& rows) {
  const QString name = QString::fromStdString(table);
  // All columns are NUMERIC, which stores texts as numbers if they are numbers.
  QStringList columns;
  for (const auto& [column, value] : rows.at(0))
    columns += QString::fromStdString(column + " NUMERIC");
  Run(QStringLiteral("CREATE TEMP TABLE %1 (%2)").arg(name, columns.join(u',')));

  const QString places = QStringList(columns.size(), QStringLiteral("?")).join(u',');
  for (const TableRow& row : rows) {
    QVariantList values;
    for (const auto& [column, value] : row) values += QString::fromUtf8(value.c_str());
    Run(QStringLiteral("INSERT INTO %1 VALUES (%2)").arg(name, places), values);
  }
}

void TCatalogueWriter::RunScript(const std::filesystem::path& script) {
  QStringList lines = QString::fromStdString(base::ReadWholeFile(script)).split(u'\n');
  lines.removeIf([](const QString& line) { return line.startsWith(u"--"); });
  for (const QString& statement : lines.join(u'\n').split(QStringLiteral(";\n")))
    if (!statement.trimmed().isEmpty()) Run(statement);
}

void TCatalogueWriter::RenderColumn(const QString& table, const QString& column,
                                    const QDir& drawings, TPictureForm form) {
  QStringList names;
  for (QSqlQuery named =
           Run(QStringLiteral("SELECT DISTINCT %2 FROM %1 WHERE %2 NOT NULL").arg(table, column));
       named.next();)
    names += named.value(0).toString();
  for (const QString& name : std::as_const(names))
    Run(QStringLiteral("UPDATE %1 SET %2 = ? WHERE %2 = ?").arg(table, column),
        {RenderPicture(drawings, name, form), name});
}

void TCatalogueWriter::Finish() {
  Run(QStringLiteral("COMMIT"));
  FDatabase.close();
}

}  // namespace orv::compiler
