// A new catalogue file that is filled by scripts of SQL. All throws std::runtime_error.
#pragma once

#include <QSqlDatabase>
#include <QSqlQuery>
#include <filesystem>

#include "driver/modeldb/compiler/source_text.h"
#include "model/devices/compiler/pictures.h"

namespace orv::compiler {

using thermdrv::compiler::TableRow;

class TCatalogueWriter {
 public:
  explicit TCatalogueWriter(const std::filesystem::path& file);

  // A table for the scripts to read, which does not stay in the catalogue.
  void AddSource(const std::string& table, const std::vector<TableRow>& rows);
  // Each statement ends with a semicolon at the end of a line.
  void RunScript(const std::filesystem::path& script);
  // Puts the pictures in the place of their names.
  void RenderColumn(const QString& table, const QString& column, const QDir& drawings,
                    TPictureForm form);
  void Finish();

 private:
  QSqlQuery Run(const QString& statement, const QVariantList& values = {});

  QSqlDatabase FDatabase;
};

}  // namespace orv::compiler
