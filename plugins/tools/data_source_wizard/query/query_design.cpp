#include "plugins/tools/data_source_wizard/query/query_design.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>
#include <algorithm>
#include <span>

#include "model/document/values/value_text.h"

namespace orv::dbwizard {

using namespace Qt::StringLiterals;

namespace {

class TSqlWriter {
 public:
  TSqlWriter(const TQueryDesign& design, const TDialect& dialect)
      : FDesign(design), FDialect(dialect) {}

  QString Statement() const {
    QStringList fields;
    for (const TQueryField& field : FDesign.Fields) fields += Column(field);
    QStringList keys;
    for (const TSortKey& key : FDesign.Sorting)
      keys += Name(key.Field) + (key.IsDescending ? " DESC" : "");
    QString text = "SELECT " + (fields.isEmpty() ? u"*"_s : fields.join(u", ")) + From() + Where();
    if (!keys.isEmpty()) text += "\nORDER BY " + keys.join(u", ");
    return text;
  }

 private:
  QString Name(const TQueryField& field) const {
    const QString name = FDialect.QuotedName(field.Name);
    return FDesign.Tables.size() == 1 ? name : FDialect.QuotedTable(field.Table) + u'.' + name;
  }

  // Returns a column of the result. If several fields have the same name, all but the first get an
  // alias that begins with their table, because label objects find fields by their name.
  QString Column(const TQueryField& field) const {
    const auto first = std::ranges::find_if(FDesign.Fields, [&](const TQueryField& other) {
      return other.Name.compare(field.Name, Qt::CaseInsensitive) == 0;
    });
    if (*first == field) return Name(field);
    const QString alias = QString(field.Table + u'_' + field.Name).replace(u'.', u'_');
    return Name(field) + " AS " + FDialect.QuotedName(alias);
  }

  // Returns the FROM clause. Each table follows one that it is joined to, if there is one.
  QString From() const {
    QStringList waiting = FDesign.Tables;
    const QString first = FDesign.Joins.empty() ? waiting.front() : FDesign.Joins[0].Left.Table;
    waiting.removeAll(first);
    QStringList placed{first};
    QString text = "\nFROM " + FDialect.QuotedTable(first);
    while (!waiting.isEmpty()) {
      const auto joined = std::ranges::find_if(
          waiting, [&](const QString& table) { return !JoinTo(table, placed).isEmpty(); });
      const QString table = joined == waiting.end() ? waiting.front() : *joined;
      const QString join = JoinTo(table, placed);
      text += join.isEmpty() ? "\nCROSS JOIN " + FDialect.QuotedTable(table) : join;
      waiting.removeAll(table);
      placed += table;
    }
    return text;
  }

  QString JoinTo(const QString& table, const QStringList& placed) const {
    QString text;
    for (const TJoin& join : FDesign.Joins) {
      const bool isReversed = join.Left.Table == table && placed.contains(join.Right.Table);
      if (!isReversed && !(join.Right.Table == table && placed.contains(join.Left.Table))) continue;
      const int kind = isReversed && join.Kind != 0 ? 3 - join.Kind : join.Kind;
      text += text.isEmpty() ? u"\n%1 %2 ON "_s.arg(kJoinKinds[kind], FDialect.QuotedTable(table))
                             : u" AND "_s;
      text += Name(join.Left) + " = " + Name(join.Right);
    }
    return text;
  }

  QString Where() const {
    QString text;
    for (const TCondition& condition : FDesign.Conditions) {
      text += text.isEmpty() ? "\nWHERE " : condition.IsAlternative ? " OR " : " AND ";
      text += Name(condition.Field) + u' ' + kOperators[condition.Operator];
      if (condition.NeedsValue()) text += u' ' + Operand(condition);
    }
    return text;
  }

  QString Operand(const TCondition& condition) const {
    static const QRegularExpression number(uR"(\A-?[0-9]+(\.[0-9]+)?\z)"_s);
    if (condition.IsObject) return u':' + condition.Value;
    const QMetaType type = condition.IsPattern() ? QMetaType() : FDialect.TypeOf(condition.Field);
    const bool isNumeric = IsNumberType(type);
    // The number is not converted to a floating-point value, which would round long article
    // numbers.
    if (isNumeric && condition.Value.contains(number)) return condition.Value;
    const QVariant value = ValueOf(condition.Value, type);
    QString text = condition.Value;
    if (!value.isNull()) {
      if (isNumeric) return value.toString();
      if (type.id() == QMetaType::Bool && FDialect.HasTruthValues)
        return value.toBool() ? u"TRUE"_s : u"FALSE"_s;
      if (value.typeId() == QMetaType::QTime || value.typeId() == QMetaType::QDateTime)
        text = SqlText(value);
    }
    if (FDialect.BackslashEscapes) text.replace(u'\\', u"\\\\"_s);
    return u'\'' + text.replace(u'\'', u"''"_s) + u'\'';
  }

  const TQueryDesign& FDesign;
  const TDialect& FDialect;
};

QJsonArray JsonOf(const TQueryField& field) {
  return {field.Table, field.Name};
}

TQueryField FieldOf(const QJsonValue& value) {
  return {value[0].toString(), value[1].toString()};
}

int ChoiceOf(const QJsonValue& value, std::span<const char* const> choices) {
  const auto found = std::find(choices.begin(), choices.end(), value.toString());
  return found == choices.end() ? 0 : static_cast<int>(found - choices.begin());
}

}  // namespace

QString TQueryDesign::Sql(const TDialect& dialect) const {
  return Tables.isEmpty() ? QString() : TSqlWriter(*this, dialect).Statement();
}

void TQueryDesign::ReplaceOnlyTable(const QString& table) {
  Tables = {table};
  for (TQueryField& field : Fields) field.Table = table;
  for (TCondition& condition : Conditions) condition.Field.Table = table;
  for (TSortKey& key : Sorting) key.Field.Table = table;
}

QByteArray TQueryDesign::Save() const {
  QJsonArray fields, joins, conditions, sorting;
  for (const TQueryField& field : Fields) fields.append(JsonOf(field));
  for (const TJoin& join : Joins)
    joins.append(QJsonArray{JsonOf(join.Left), kJoinKinds[join.Kind], JsonOf(join.Right)});
  for (const TCondition& c : Conditions) {
    conditions.append(
        QJsonArray{c.IsAlternative, JsonOf(c.Field), kOperators[c.Operator], c.IsObject, c.Value});
  }
  for (const TSortKey& key : Sorting)
    sorting.append(QJsonArray{JsonOf(key.Field), key.IsDescending});
  return QJsonDocument(QJsonObject{{"tables", QJsonArray::fromStringList(Tables)},
                                   {"fields", fields},
                                   {"joins", joins},
                                   {"conditions", conditions},
                                   {"sorting", sorting}})
      .toJson(QJsonDocument::Compact);
}

TQueryDesign TQueryDesign::Load(const QByteArray& layout) {
  const QJsonDocument json = QJsonDocument::fromJson(layout);
  TQueryDesign design{.Tables = json["tables"].toVariant().toStringList()};
  for (const QJsonValue field : json["fields"].toArray()) design.Fields.push_back(FieldOf(field));
  for (const QJsonValue join : json["joins"].toArray())
    design.Joins.push_back({FieldOf(join[0]), ChoiceOf(join[1], kJoinKinds), FieldOf(join[2])});
  for (const QJsonValue c : json["conditions"].toArray()) {
    design.Conditions.push_back(
        {c[0].toBool(), FieldOf(c[1]), ChoiceOf(c[2], kOperators), c[3].toBool(), c[4].toString()});
  }
  for (const QJsonValue key : json["sorting"].toArray())
    design.Sorting.push_back({FieldOf(key[0]), key[1].toBool()});
  return design;
}

QString PlainNames(QString sql) {
  static const QRegularExpression delimiters(uR"([\[\]"`])"_s);
  return sql.remove(delimiters);
}

QString ComparedField(const QString& sql, const QString& parameter) {
  const QString name = uR"((?:\[[^\]]+\]|"[^"]+"|`[^`]+`|\w+))"_s;
  const QString comparison = uR"(\s*(?:[<>=]+|\bBETWEEN(?:\s+\S+\s+AND)?)\s*:)"_s;
  const QRegularExpression pattern(
      uR"((%1(?:\.%1)*)%2%3\b)"_s.arg(name, comparison, parameter),
      QRegularExpression::CaseInsensitiveOption | QRegularExpression::UseUnicodePropertiesOption);
  return PlainNames(pattern.match(sql).captured(1));
}

}  // namespace orv::dbwizard
