// Creates a catalogue file and fills it with SQL scripts. All functions throw std::runtime_error.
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

  // Adds a temporary table that the scripts can read. It is not a part of the final catalogue.
  void AddSource(const std::string& table, const std::vector<TableRow>& rows);
  // Runs a file of SQL statements, each of which ends with a semicolon at the end of a line.
  void RunScript(const std::filesystem::path& script);
  // Replaces the names of drawings in a column by the pictures themselves.
  void RenderColumn(const QString& table, const QString& column, const QDir& drawings,
                    TPictureForm form);
  void Finish();

 private:
  QSqlQuery Run(const QString& statement, const QVariantList& values = {});

  QSqlDatabase FDatabase;
};

}  // namespace orv::compiler
