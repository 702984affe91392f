// Reads records and pictures from the catalogues of devices and media. A catalogue is identified by
// its connection of Qt SQL. All functions throw EzelException with the original message of the
// database.
#pragma once

#include <QSqlRecord>
#include <optional>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TPicture;

// Returns all rows of a query. `id`, when given, is bound as the statement's only parameter.
ZELOBJECTSDB_EXPORT std::vector<QSqlRecord> ReadCatalogueRows(const QString& databaseName,
                                                              const QString& sql,
                                                              std::optional<int64_t> id = {});
// Returns the first row of a query, or an empty record when there is none.
ZELOBJECTSDB_EXPORT QSqlRecord ReadCatalogueRow(const QString& databaseName, const QString& sql,
                                                std::optional<int64_t> id = {});

// Loads a picture from a field of the query's first row. Returns false and leaves `picture` as it
// is when there is no row or the field is null. Throws EInvalidGraphic for bytes that are no
// picture.
ZELOBJECTSDB_EXPORT bool GetCataloguePicture(const QString& databaseName, const QString& sql,
                                             const QString& fieldName, int64_t id,
                                             TPicture& picture);

// The format of the picture is detected, so this function also reads PNG pictures and icons.
inline constexpr auto& GetJPEGPicture = GetCataloguePicture;
inline constexpr auto& GetPNGPicture = GetCataloguePicture;
inline constexpr auto& GetIcon = GetCataloguePicture;

}  // namespace orv
