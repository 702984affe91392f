// The database table of layouts, with its records in memory. Its field "ID" orders the records and
// names them in statements. Failures are EDataSetError.
#pragma once

#include "container/datasets/record_table.h"
#include "model/document/database/connection.h"

namespace orv::layouts {

struct TLayoutSource {
  QString DataLinkFile;
  QString LayoutTable;
  bool LoginPrompt = false;
};

struct TLayouts {
  std::vector<TFieldDef> Fields;
  size_t KeyField = 0;
  std::vector<TRecordValues> Records;
};

// Returns whether the text consists of one or more plain or delimited names, separated by dots.
bool IsSqlName(const QString& name);

class TLayoutTable {
 public:
  // If only the table cannot be read, the connection stays open. Throws ECancelled when the user
  // stops waiting for the database.
  void Open(const TLayoutSource& source);
  void Close();
  bool Connected() const { return FConnection.Connected(); }

  // Fields and records are empty while the table is not open. Binary fields have the type
  // QByteArray.
  const std::vector<TFieldDef>& Fields() const { return FLayouts.Fields; }
  const std::vector<TRecordValues>& Records() const { return FLayouts.Records; }
  const QVariant& KeyOf(int record) const { return FLayouts.Records[record][FLayouts.KeyField]; }
  // Returns whether all records keep their indexes if the record is updated with these values.
  bool KeepsKey(int record, const TRecordValues& values) const {
    return values[FLayouts.KeyField] == KeyOf(record);
  }
  // The index of the record with this key, or -1.
  int FindKey(const QVariant& key) const;

  // Adds a record. For null values, the database uses its defaults. Returns the index of the
  // record, or -1 if that is unknown.
  int Insert(const TRecordValues& values);
  // Changes a record. Returns its new index, or -1 when that is unknown.
  int Update(int record, const TRecordValues& values);
  // Deletes the records, but stops at the first one that cannot be deleted.
  void Delete(std::vector<int> records);

 private:
  // Replaces the records by newly read ones. Returns the index of a record that did not exist
  // before, or -1.
  int TakeOver(TLayouts layouts);
  QString WhereKeyIs(const QString& parameter);
  // Throws when the record's key is empty or not unique, so that no statement could name it alone.
  void RequireOwnKey(int record) const;

  TDatabaseConnection FConnection{TDatabaseConnection::TMode::ReadWrite};
  QString FSqlName;
  TLayouts FLayouts;
};

}  // namespace orv::layouts
