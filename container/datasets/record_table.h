// The records that a dataset shares with its clones. Each of them has its own cursor.
#pragma once

#include <QMetaType>
#include <QVariant>
#include <map>
#include <span>
#include <unordered_map>

#include "zelcore02_export.h"

namespace orv {

struct TTextOrder;

struct TFieldDef {
  QString Name;
  QMetaType Type;
  // How to compare texts that contain numbers or dates (see text_order.h), or else null.
  const TTextOrder* TextOrder = nullptr;
};

// The values of a record, one for each field.
using TRecordValues = std::vector<QVariant>;

// Identifies a record for as long as its table lives. The ids ascend in the order of the records.
using TRecordId = qint64;

enum class TComparison { Equal, NotEqual, Less, LessOrEqual, Greater, GreaterOrEqual, Like };

// A condition for the value of a field. Null is equal to an empty text.
struct TFieldCondition {
  size_t Field = 0;
  QString Text;
  Qt::CaseSensitivity Case = Qt::CaseSensitive;
  TComparison Comparison = TComparison::Equal;
  // The text order of the field, by which "<" and the like compare numbers or dates in texts. Two
  // ways to write a value are not equal, because 10.1 and 10.10 may be two articles.
  const TTextOrder* TextOrder = nullptr;

  bool Holds(const TRecordValues& record) const;
};

class ZELCORE02_EXPORT TRecordTable {
 public:
  explicit TRecordTable(std::vector<TFieldDef> fields) : FFields(std::move(fields)) {}
  TRecordTable(const TRecordTable&) = delete;
  TRecordTable& operator=(const TRecordTable&) = delete;
  virtual ~TRecordTable() = default;

  const std::vector<TFieldDef>& Fields() const { return FFields; }

  size_t Count() const { return FRecords.size(); }
  TRecordId IdAt(size_t index) const { return FRecords[index].Id; }
  // Returns the index of the record. If the record has been deleted, returns that of the first one
  // after it.
  size_t IndexOf(TRecordId id) const;
  const TRecordValues* Find(TRecordId id) const;
  // Returns the records that meet all conditions. An index is created for each field that is
  // compared for equality.
  std::vector<TRecordId> Matching(std::span<const TFieldCondition> conditions) const;

  // Adds a record that is in the database or file already. For code that fills the table.
  TRecordId Load(TRecordValues values);

  // These functions first change the original data, such as a database, and throw an exception if
  // that fails.
  TRecordId Insert(TRecordValues values);
  void Update(TRecordId id, TRecordValues values);
  void Delete(TRecordId id);

  virtual bool ReadOnly() const { return false; }
  // Grows with every change.
  uint64_t Revision() const { return FRevision; }

 protected:
  // These functions store a change in the original data. They may complete the values, as a
  // database does with keys and defaults.
  virtual void StoreInsert(TRecordValues&) {}
  virtual void StoreUpdate(const TRecordValues& /*before*/, TRecordValues&) {}
  virtual void StoreDelete(const TRecordValues&) {}

 private:
  struct TRecord {
    TRecordId Id;
    TRecordValues Values;
  };
  struct TIndexKind {
    size_t Field;
    Qt::CaseSensitivity Case;

    auto operator<=>(const TIndexKind&) const = default;
    QString Key(const QString& text) const;
    QString Key(const TRecordValues& record) const { return Key(record[Field].toString()); }
  };
  // Maps the text of a field to the records that have it.
  using TIndex = std::unordered_map<QString, std::vector<TRecordId>>;

  const std::vector<TRecordId>& WithText(const TFieldCondition& condition) const;

  std::vector<TFieldDef> FFields;
  std::vector<TRecord> FRecords;
  TRecordId FLastId = 0;
  uint64_t FRevision = 0;
  mutable std::map<TIndexKind, TIndex> FIndexes;
};

}  // namespace orv
