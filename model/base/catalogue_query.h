// Reads rows and pictures from the catalogues of devices and media. A catalogue is named by
// its connection of Qt Sql. All of these throw EzelException with the database's own words.
#pragma once

#include <QSqlRecord>
#include <optional>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TPicture;

// `id` is the statement's only parameter.
ZELOBJECTSDB_EXPORT std::vector<QSqlRecord> ReadCatalogueRows(const QString& databaseName,
                                                              const QString& sql,
                                                              std::optional<int64_t> id = {});
// The first of them, empty without one.
ZELOBJECTSDB_EXPORT QSqlRecord ReadCatalogueRow(const QString& databaseName, const QString& sql,
                                                std::optional<int64_t> id = {});

// False, and the picture stays, without a row or when the field is null. Throws EInvalidGraphic for
// bytes that are no picture.
ZELOBJECTSDB_EXPORT bool GetCataloguePicture(const QString& databaseName, const QString& sql,
                                             const QString& fieldName, int64_t id,
                                             TPicture& picture);

// The content tells the format, so one reader serves all three.
inline constexpr auto& GetJPEGPicture = GetCataloguePicture;
inline constexpr auto& GetPNGPicture = GetCataloguePicture;
inline constexpr auto& GetIcon = GetCataloguePicture;

}  // namespace orv
