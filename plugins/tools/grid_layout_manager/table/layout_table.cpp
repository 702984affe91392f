#include "plugins/tools/grid_layout_manager/table/layout_table.h"

#include <QRegularExpression>
#include <QSet>

#include "base/scope_guard.h"
#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/database/connection_string.h"
#include "model/document/database/database_data_set.h"

namespace orv::layouts {
namespace {

using namespace Qt::StringLiterals;

constexpr QMetaType kBinary = QMetaType::fromType<QByteArray>();

TRecordValues CurrentValues(TDataSet& dataSet) {
  TRecordValues values;
  for (const TField& field : dataSet.Fields()) values.push_back(field.Value());
  return values;
}

TLayouts ReadLayouts(TDatabaseConnection& connection, const QString& sqlName) {
  TDatabaseDataSet table(connection);
  table.SetSqlText(u"Select * From "_s + sqlName);
  table.Open();
  TLayouts layouts{.KeyField = table.FieldByName(u"ID"_s).Index()};
  for (; !table.Eof(); table.Next()) layouts.Records.push_back(CurrentValues(table));
  std::ranges::stable_sort(layouts.Records, [&](const TRecordValues& a, const TRecordValues& b) {
    return QVariant::compare(a[layouts.KeyField], b[layouts.KeyField]) == QPartialOrdering::Less;
  });
  for (const TField& field : table.Fields()) {
    // Qt's SQLite driver reports unknown types such as VARBINARY as text, so the values are
    // checked.
    const bool holdsBytes = std::ranges::any_of(layouts.Records, [&](const TRecordValues& values) {
      return values[field.Index()].metaType() == kBinary;
    });
    layouts.Fields.push_back({field.Name(), holdsBytes ? kBinary : field.DataType()});
  }
  return layouts;
}

// Reads a record again after it was stored, because the database may have changed its values. The
// result is empty if the record no longer exists.
TRecordValues ReadLayout(TDatabaseConnection& connection, const QString& query,
                         const QVariant& key) {
  TDatabaseDataSet layout(connection);
  layout.SetSqlText(query);
  layout.SetParameter(u"key"_s, key);
  layout.Open();
  return layout.IsEmpty() ? TRecordValues() : CurrentValues(layout);
}

void ChangeOne(TDatabaseConnection& connection, const QString& statement,
               const QVariantList& values) {
  if (connection.Execute(statement, values) == 0)
    throw EDataSetError(Tr("The record is no longer in the database"));
}

}  // namespace

bool IsSqlName(const QString& name) {
  static const QString part = uR"((?:[\p{L}_][\w$]*|\[[^\]]+\]|"(?:[^"]|"")+"|`[^`]+`))"_s;
  static const QRegularExpression dotted(
      QRegularExpression::anchoredPattern(uR"(%1(?:\.%1)*)"_s.arg(part)),
      QRegularExpression::UseUnicodePropertiesOption);
  return dotted.match(name).hasMatch();
}

void TLayoutTable::Open(const TLayoutSource& source) {
  TConnectionString link;
  link.SetValue(u"FILE NAME"_s, source.DataLinkFile);
  FConnection.SetConnectionString(TzelUtils::ExpandEnvVar(link.Text()));
  FConnection.LoginPrompt = source.LoginPrompt;
  const QString& name = source.LayoutTable;
  FSqlName = IsSqlName(name) ? name : FConnection.QuotedTable(name);
  FLayouts = FConnection.InBackground(
      [sqlName = FSqlName](auto& connection) { return ReadLayouts(connection, sqlName); });
}

void TLayoutTable::Close() {
  FConnection.Close();
  FLayouts = {};
}

int TLayoutTable::FindKey(const QVariant& key) const {
  for (int record = 0; record < std::ssize(FLayouts.Records); ++record)
    if (KeyOf(record) == key) return record;
  return -1;
}

int TLayoutTable::TakeOver(TLayouts layouts) {
  QSet<QString> known;
  for (const TRecordValues& values : FLayouts.Records)
    known += values[FLayouts.KeyField].toString();
  FLayouts = std::move(layouts);
  for (int record = static_cast<int>(FLayouts.Records.size()) - 1; record >= 0; --record)
    if (!known.contains(KeyOf(record).toString())) return record;
  return -1;
}

QString TLayoutTable::WhereKeyIs(const QString& parameter) {
  return u" WHERE %1 = %2"_s.arg(FConnection.QuotedName(FLayouts.Fields[FLayouts.KeyField].Name),
                                 parameter);
}

void TLayoutTable::RequireOwnKey(int record) const {
  const auto hasSameKey = [&](const TRecordValues& other) {
    return other[FLayouts.KeyField] == KeyOf(record);
  };
  if (KeyOf(record).isNull() || std::ranges::count_if(FLayouts.Records, hasSameKey) > 1)
    throw EDataSetError(Tr("The record cannot be changed, because its ID is empty or not unique."));
}

int TLayoutTable::Insert(const TRecordValues& values) {
  QStringList names;
  QVariantList given;
  for (size_t field = 0; field < values.size(); ++field) {
    if (values[field].isNull()) continue;
    names += FConnection.QuotedName(FLayouts.Fields[field].Name);
    given += values[field];
  }
  if (given.isEmpty()) return -1;
  const QString places = QStringList(given.size(), u"?"_s).join(u',');
  const QString insert =
      u"INSERT INTO %1 (%2) VALUES (%3)"_s.arg(FSqlName, names.join(u','), places);
  return TakeOver(
      FConnection.WriteInBackground([insert, given, sqlName = FSqlName](auto& connection) {
        connection.Execute(insert, given);
        return ReadLayouts(connection, sqlName);
      }));
}

int TLayoutTable::Update(int record, const TRecordValues& values) {
  QStringList assignments;
  QVariantList changed;
  for (size_t field = 0; field < values.size(); ++field) {
    if (values[field] == FLayouts.Records[record][field]) continue;
    assignments += FConnection.QuotedName(FLayouts.Fields[field].Name) + u" = ?"_s;
    changed += values[field];
  }
  if (changed.isEmpty()) return record;
  RequireOwnKey(record);
  const auto change = [key = KeyOf(record), changed,
                       update = u"UPDATE %1 SET %2"_s.arg(FSqlName, assignments.join(u',')) +
                                WhereKeyIs(u"?"_s)](TDatabaseConnection& connection) {
    ChangeOne(connection, update, changed + QVariantList{key});
    return key;
  };
  if (!KeepsKey(record, values)) {
    return TakeOver(FConnection.WriteInBackground([change, sqlName = FSqlName](auto& connection) {
      change(connection);
      return ReadLayouts(connection, sqlName);
    }));
  }
  const QString query = u"Select * From "_s + FSqlName + WhereKeyIs(u":key"_s);
  const TRecordValues stored = FConnection.WriteInBackground([change, query](auto& connection) {
    return ReadLayout(connection, query, change(connection));
  });
  if (stored.size() == FLayouts.Fields.size()) FLayouts.Records[record] = stored;
  return record;
}

void TLayoutTable::Delete(std::vector<int> records) {
  QVariantList keys;
  // The records are deleted from the last to the first, so that the indexes of the remaining ones
  // do not change.
  std::ranges::sort(records, std::greater());
  for (const int record : records) {
    RequireOwnKey(record);
    keys += KeyOf(record);
  }
  const auto deleted = std::make_shared<int>(0);
  const base::ScopeGuard forget([&] {
    for (int i = 0; i < *deleted; ++i)
      FLayouts.Records.erase(FLayouts.Records.begin() + records[i]);
  });
  FConnection.WriteInBackground(
      [keys, deleted,
       statement = u"DELETE FROM "_s + FSqlName + WhereKeyIs(u"?"_s)](auto& connection) {
        for (const QVariant& key : keys) {
          ChangeOne(connection, statement, {key});
          ++*deleted;
        }
      });
}

}  // namespace orv::layouts
