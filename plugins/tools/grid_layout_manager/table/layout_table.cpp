#include "plugins/tools/grid_layout_manager/table/layout_table.h"

#include <QRegularExpression>
#include <QSet>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/database/connection_string.h"
#include "model/document/database/database_data_set.h"
#include "packages/framework/waiting/background_connection.h"

namespace orv::layouts {
namespace {

using namespace Qt::StringLiterals;

constexpr QMetaType kBinary = QMetaType::fromType<QByteArray>();

TRecordValues CurrentValues(TDataSet& dataSet) {
  TRecordValues values;
  for (const TField& field : dataSet.Fields()) values.push_back(field.Value());
  return values;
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
  FConnection.SetConnectionString(link.Text());
  TBackgroundConnection(link.Text(), {}, source.LoginPrompt, TDatabaseConnection::TMode::ReadWrite)
      .OpenFor(FConnection);
  const QString& name = source.LayoutTable;
  FSqlName = IsSqlName(name) ? name : FConnection.QuotedName(name);
  Load();
}

void TLayoutTable::Close() {
  FConnection.Close();
  FFields.clear();
  FRecords.clear();
}

void TLayoutTable::Load() {
  TDatabaseDataSet layouts(FConnection);
  layouts.SetSqlText(u"Select * From "_s + FSqlName);
  layouts.Open();
  FKeyField = layouts.FieldByName(u"ID"_s).Index();
  FRecords.clear();
  for (; !layouts.Eof(); layouts.Next()) FRecords.push_back(CurrentValues(layouts));
  std::ranges::stable_sort(FRecords, [this](const TRecordValues& a, const TRecordValues& b) {
    return QVariant::compare(a[FKeyField], b[FKeyField]) == QPartialOrdering::Less;
  });

  FFields.clear();
  for (const TField& field : layouts.Fields()) {
    // SQLite's driver takes a type that it does not know, such as VARBINARY, for text.
    const bool holdsBytes = std::ranges::any_of(FRecords, [&](const TRecordValues& values) {
      return values[field.Index()].metaType() == kBinary;
    });
    FFields.push_back({field.Name(), holdsBytes ? kBinary : field.DataType()});
  }
}

int TLayoutTable::FindKey(const QVariant& key) const {
  for (int record = 0; record < std::ssize(FRecords); ++record)
    if (KeyOf(record) == key) return record;
  return -1;
}

int TLayoutTable::LoadAndFindNew() {
  QSet<QString> known;
  for (const TRecordValues& values : FRecords) known += values[FKeyField].toString();
  Load();
  for (int record = static_cast<int>(FRecords.size()) - 1; record >= 0; --record)
    if (!known.contains(KeyOf(record).toString())) return record;
  return -1;
}

// For what the database has made of the values.
void TLayoutTable::Reread(int record) {
  TDatabaseDataSet layout(FConnection);
  layout.SetSqlText(u"Select * From "_s + FSqlName + WhereKeyIs(u":key"_s));
  layout.SetParameter(u"key"_s, KeyOf(record));
  layout.Open();
  if (!layout.IsEmpty() && layout.Fields().size() == FFields.size())
    FRecords[record] = CurrentValues(layout);
}

QString TLayoutTable::WhereKeyIs(const QString& parameter) {
  return u" WHERE %1 = %2"_s.arg(FConnection.QuotedName(FFields[FKeyField].Name), parameter);
}

void TLayoutTable::Change(int record, const QString& statement, QVariantList values) {
  const auto hasSameKey = [&](const TRecordValues& other) {
    return other[FKeyField] == KeyOf(record);
  };
  if (KeyOf(record).isNull() || std::ranges::count_if(FRecords, hasSameKey) > 1)
    throw EDataSetError(Tr("The record cannot be changed, because its ID is empty or not unique."));
  values += KeyOf(record);
  if (FConnection.Execute(statement + WhereKeyIs(u"?"_s), values) == 0)
    throw EDataSetError(Tr("The record is no longer in the database"));
}

int TLayoutTable::Insert(const TRecordValues& values) {
  QStringList names;
  QVariantList given;
  for (size_t field = 0; field < values.size(); ++field) {
    if (values[field].isNull()) continue;
    names += FConnection.QuotedName(FFields[field].Name);
    given += values[field];
  }
  if (given.isEmpty()) return -1;
  const QString places = QStringList(given.size(), u"?"_s).join(u',');
  FConnection.Execute(u"INSERT INTO %1 (%2) VALUES (%3)"_s.arg(FSqlName, names.join(u','), places),
                      given);
  return LoadAndFindNew();
}

int TLayoutTable::Update(int record, const TRecordValues& values) {
  QStringList assignments;
  QVariantList changed;
  for (size_t field = 0; field < values.size(); ++field) {
    if (values[field] == FRecords[record][field]) continue;
    assignments += FConnection.QuotedName(FFields[field].Name) + u" = ?"_s;
    changed += values[field];
  }
  if (changed.isEmpty()) return record;
  Change(record, u"UPDATE %1 SET %2"_s.arg(FSqlName, assignments.join(u',')), changed);
  if (!KeepsKey(record, values)) return LoadAndFindNew();
  Reread(record);
  return record;
}

void TLayoutTable::Delete(int record) {
  Change(record, u"DELETE FROM "_s + FSqlName, {});
  FRecords.erase(FRecords.begin() + record);
}

}  // namespace orv::layouts
