#include "model/base/catalogue_query.h"

#include <QSqlError>
#include <QSqlQuery>

#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/pictures/picture.h"
#include "model/base/errors.h"

namespace orv {

std::vector<QSqlRecord> ReadCatalogueRows(const QString& databaseName, const QString& sql,
                                          std::optional<int64_t> id) {
  const QSqlDatabase database = QSqlDatabase::database(databaseName);
  if (!database.isOpen()) {
    throw EzelException(
        QString::asprintf(gettext("Database '%s' cannot be opened"), qUtf8Printable(databaseName)));
  }
  QSqlQuery query(database);
  query.setForwardOnly(true);
  if (!query.prepare(sql)) throw EzelException(query.lastError().text());
  if (id) query.bindValue(0, qlonglong{*id});
  if (!query.exec()) throw EzelException(query.lastError().text());
  std::vector<QSqlRecord> rows;
  while (query.next()) rows.push_back(query.record());
  return rows;
}

QSqlRecord ReadCatalogueRow(const QString& databaseName, const QString& sql,
                            std::optional<int64_t> id) {
  const std::vector<QSqlRecord> rows = ReadCatalogueRows(databaseName, sql, id);
  return rows.empty() ? QSqlRecord() : rows.front();
}

bool GetCataloguePicture(const QString& databaseName, const QString& sql, const QString& fieldName,
                         int64_t id, TPicture& picture) {
  const QSqlRecord row = ReadCatalogueRow(databaseName, sql, id);
  if (row.isNull(fieldName)) return false;
  auto graphic = std::make_unique<TRasterGraphic>();
  graphic->Load(row.value(fieldName).toByteArray());
  picture.SetGraphic(std::move(graphic));
  return true;
}

}  // namespace orv
