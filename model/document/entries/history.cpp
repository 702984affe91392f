#include "model/document/entries/history.h"

#include "base/number_text.h"
#include "common/computer/identification.h"
#include "common/text/translate.h"
#include "container/engine/label/label_file.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr int kMostRecords = 10;
constexpr double kMillisecondsADay = 86'400'000;
// "Modified" contains the number of days since this date, in local time.
const QDate kDayZero(1899, 12, 30);
constexpr double kLastDay = 2'958'465;  // the end of the year 9999

struct TNumberKey {
  const char* Name;
  int TzelHostIdentity::*Field;
};
constexpr TNumberKey kVersionKeys[] = {{"HostVerMaj", &TzelHostIdentity::HostVerMaj},
                                       {"HostVerMin", &TzelHostIdentity::HostVerMin},
                                       {"HostVerRelease", &TzelHostIdentity::HostVerRelease},
                                       {"HostVerBuild", &TzelHostIdentity::HostVerBuild}};

double DaysOf(const QDateTime& time) {
  return static_cast<double>(kDayZero.daysTo(time.date())) +
         time.time().msecsSinceStartOfDay() / kMillisecondsADay;
}

QDateTime TimeOf(double days) {
  if (!(days >= 0 && days <= kLastDay)) return {};
  const QDateTime time =
      kDayZero.startOfDay(Qt::UTC).addMSecs(std::llround(days * kMillisecondsADay));
  return {time.date(), time.time()};
}

void SetAttribute(pugi::xml_node node, const char* name, const QString& value) {
  pugi::xml_attribute attribute = node.attribute(name);
  if (!attribute) attribute = node.append_attribute(name);
  attribute.set_value(qUtf8Printable(value));
}

}  // namespace

TzelCorrections TzelHostIdentity::NeededCorrections() const {
  const bool isOld = HostVerMaj <= 1 && HostVerMin <= 0 && HostVerRelease <= 2;
  return {.Rotation = isOld && HostVerBuild < 11,
          .Rotation2 = isOld && HostVerBuild < 13,
          .Interline = isOld && HostVerBuild < 13,
          .StoredUnit = isOld && HostVerBuild < 17};
}

TzelHostIdentity TzelHostIdentity::FromRoot(pugi::xml_node root) {
  TzelHostIdentity host;
  for (const auto& [name, field] : kVersionKeys) host.*field = root.attribute(name).as_int();
  return host;
}

const QStringList& TzelHistory::GetItems(int index) const {
  if (index < 0 || index >= Count()) throw EzelOutOfRange();
  return FRecords[index];
}

void TzelHistory::Clear() {
  FRecords.clear();
  FCurrentIdx = -1;
}

void TzelHistory::CreateCurrent() {
  FRecords.prepend({});
  FCurrentIdx = 0;
}

void TzelHistory::DuplicateFromPrevious() {
  if (Count() >= 2) FRecords[0] = FRecords.at(1);
}

QString TzelHistory::Value(const char* key) const {
  const QString start = QString::fromLatin1(key) + '=';
  for (const QString& line : FRecords.value(FCurrentIdx)) {
    if (line.startsWith(start, Qt::CaseInsensitive)) return line.mid(start.size());
  }
  return {};
}

TzelHostIdentity TzelHistory::GetHost() const {
  if (FCurrentIdx < 0) return Host;
  TzelHostIdentity host{.HostLevel = Value("HostLevel").toInt(),
                        .HostVersion = Value("HostVersion"),
                        .HostOEM = Value("HostOEM")};
  for (const auto& [name, field] : kVersionKeys) host.*field = Value(name).toInt();
  return host;
}

QString TzelHistory::Shown(const QDateTime& time) const {
  if (!time.isValid()) return {};
  return ValueText(time, Owner() ? Owner()->LocaleFormatSettings() : UserFormat());
}

QString TzelHistory::GetModified() const {
  // Other programs wrote it with the decimal separator of their locale.
  const auto days = base::ParseReal(Value("Modified").replace(',', '.').toStdString());
  return days ? Shown(TimeOf(*days)) : QString();
}

QString TzelHistory::GetCreated() const {
  return FCurrentIdx < 0 ? QString() : Shown(FCreated);
}

QString TzelHistory::GetLabelSize() const {
  if (Value("LabelWidth").isEmpty()) return {};
  const QString unit = Value("LabelUnit").toInt() == 1 ? Tr("zelmuINCH") : Tr("zelmuMM");
  return u"%1 x %2 %3"_s.arg(Value("LabelWidth"), Value("LabelHeight"), unit);
}

QString TzelHistory::GetHaveDB() const {
  return Value("HaveDB") == u"1" ? Tr("Yes") : Tr("No");
}

QString TzelHistory::GetNbOfObjects() const {
  return FCurrentIdx < 0 ? u"0"_s : Value("NbOfObjects");
}

void TzelHistory::DoLoadFromXMLNode(pugi::xml_node node) {
  FCreated = QDateTime::fromString(QString::fromUtf8(node.attribute("Created").value()),
                                   Qt::ISODateWithMs);
  if (!FCreated.isValid()) FCreated = QDateTime::currentDateTime();
  QStringList record;
  for (const pugi::xml_node line : node.child("os").children("o"))
    record += QString::fromUtf8(line.text().get());
  if (record.isEmpty()) return;
  FRecords.append(record);
  FCurrentIdx = Count() - 1;
}

void TzelHistory::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  DoLoadFromXMLNode(node);
  CreateCurrent();
  if (Count() > kMostRecords) FRecords.resize(kMostRecords);
}

void TzelHistory::ProceedBeforeSave(const QStringList& labelLines) {
  if (FRecords.isEmpty()) CreateCurrent();
  const TzelIdentification computer;
  QStringList& record = FRecords.first();
  record = {u"ComputerName="_s + computer.LocalComputerName(),
            u"User="_s + computer.LocalUserName(),
            u"Modified="_s +
                QString::fromStdString(base::FormatReal(DaysOf(QDateTime::currentDateTime())))};
  record += labelLines;
  record += u"HostOEM="_s + Host.HostOEM;
  record += u"HostLevel=%1"_s.arg(Host.HostLevel);
  record += u"HostVersion="_s + Host.HostVersion;
  for (const auto& [name, field] : kVersionKeys)
    record += u"%1=%2"_s.arg(QLatin1String(name)).arg(Host.*field);
  FCurrentIdx = 0;
}

void TzelHistory::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  FillDocumentAttribInfos(node);
  for (const QStringList& record : FRecords) {
    const pugi::xml_node lines = node.append_child("os");
    for (const QString& line : record) xml::Write(lines, "o", line);
  }
}

void TzelHistory::FillDocumentAttribInfos(pugi::xml_node node) const {
  const TzelHostIdentity host = GetHost();
  SetAttribute(node, "version", u"1.0"_s);
  for (const auto& [name, field] : kVersionKeys)
    SetAttribute(node, name, QString::number(host.*field));
  SetAttribute(node, "HostLevel", QString::number(host.HostLevel));
  SetAttribute(node, "HostOEM", host.HostOEM);
  const QDateTime created = FCreated.isValid() ? FCreated : QDateTime::currentDateTime();
  SetAttribute(node, "Created", created.toString(u"yyyy-MM-dd'T'HH:mm:ss.zzz"));
}

pugi::xml_node GetPreviewInfos(TSingleFileSystem& container, pugi::xml_document& document) {
  const auto text = TzelSFS::GetPreviewInfos(container);
  return text && xml::Parse(document, *text) ? document.child("zelHistory") : pugi::xml_node();
}

}  // namespace orv
