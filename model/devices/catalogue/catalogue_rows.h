// The result of a catalogue query. It is immutable and has no cursor, so that any number of threads
// can read it.
#pragma once

#include <QVariant>
#include <span>
#include <string_view>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TCatalogueRows {
 public:
  // A single row. If the row was not found, it converts to false, and its columns are read as 0,
  // false or empty.
  class ZELOBJECTSDB_EXPORT TRow {
   public:
    explicit operator bool() const { return FValues != nullptr; }

    // The functions below throw EDataSetError for a column that the query does not return.
    int Integer(std::string_view column) const { return Value(column).toInt(); }
    double Real(std::string_view column) const { return Value(column).toDouble(); }
    bool Flag(std::string_view column) const { return Value(column).toBool(); }
    QString Text(std::string_view column) const { return Value(column).toString(); }
    template <typename E>
    E Ordinal(std::string_view column) const {
      return static_cast<E>(Integer(column));
    }

   private:
    friend class TCatalogueRows;

    TRow(const TCatalogueRows& rows, const QVariant* values) : FRows(&rows), FValues(values) {}
    const QVariant& Value(std::string_view column) const;

    const TCatalogueRows* FRows;
    const QVariant* FValues;
  };

  // Runs a statement that has one parameter, on any thread. Throws EDataSetError.
  TCatalogueRows(const QString& connection, const char* statement, int parameter);
  TCatalogueRows(const TCatalogueRows&) = delete;
  TCatalogueRows& operator=(const TCatalogueRows&) = delete;

  std::span<const TRow> All() const { return FRows; }
  TRow First() const { return FRows.empty() ? TRow(*this, nullptr) : FRows.front(); }

  // Finds the first row in which the column holds this number, flag or enumerator.
  template <typename T>
  TRow Locate(std::string_view column, T value) const {
    for (const TRow& row : FRows)
      if (row.Integer(column) == static_cast<int>(value)) return row;
    return TRow(*this, nullptr);
  }

 private:
  std::vector<std::string> FColumns;
  std::vector<QVariant> FValues;
  std::vector<TRow> FRows;
};

}  // namespace orv
