// The records that a dataset and its clones share, each walking them with a cursor of its own.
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
  // How texts compare that stand for numbers or dates (see text_order.h), else null.
  const TTextOrder* TextOrder = nullptr;
};

// One value for each field.
using TRecordValues = std::vector<QVariant>;

// Names a record for as long as its table lives. The ids ascend in the order of the records.
using TRecordId = qint64;

enum class TComparison { Equal, NotEqual, Less, LessOrEqual, Greater, GreaterOrEqual, Like };

// A condition that a field has to meet. Null and the empty text are the same.
struct TFieldCondition {
  size_t Field = 0;
  QString Text;
  Qt::CaseSensitivity Case = Qt::CaseSensitive;
  TComparison Comparison = TComparison::Equal;
  // The text order of the field, if its texts are to be compared as the numbers or dates that they
  // stand for.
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
  // The place of the record, or of the first one after it when it is gone.
  size_t IndexOf(TRecordId id) const;
  const TRecordValues* Find(TRecordId id) const;
  // The records that meet all conditions. Each field that has to be equal gets an index.
  std::vector<TRecordId> Matching(std::span<const TFieldCondition> conditions) const;

  // Adds a record that is in the database or file already. For code that fills the table.
  TRecordId Load(TRecordValues values);

  // These first change the place that the records come from, such as a database, and throw when it
  // refuses.
  TRecordId Insert(TRecordValues values);
  void Update(TRecordId id, TRecordValues values);
  void Delete(TRecordId id);

  virtual bool ReadOnly() const { return false; }
  // Grows with every change.
  uint64_t Revision() const { return FRevision; }

 protected:
  // May complete the values, as a database does with keys and defaults.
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
