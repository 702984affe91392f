#include "model/document/datasources/datasource.h"

#include <QScopedValueRollback>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/base/stored_fields.h"
#include "model/document/datasources/connections.h"
#include "model/document/datasources/file_state.h"
#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/parts/recorded.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"

namespace orv {
namespace {

using TControlsDisabled = THold<TDataSet, &TDataSet::DisableControls, &TDataSet::EnableControls>;

void WriteBytes(pugi::xml_node node, const char* name, const QByteArray& bytes) {
  xml::TWriter{node}.Optional(name, QString::fromLatin1(bytes.toBase64()));
}

QByteArray ReadBytes(pugi::xml_node node, const char* name) {
  return QByteArray::fromBase64(node.child_value(name));
}

}  // namespace

TzelDatasource::TzelDatasource(TzelCustomCollection& collection)
    : TzelCollectionItem(collection), FDataset(DBConnection().GetADOConnection()) {
  FDatasource.SetDataSet(&FDataset);
  FDataset.BeforeOpen = [this](TDataSet&) { BeforeOpen(); };
  FDataset.AfterOpen = [this](TDataSet&) {
    static int64_t readings = 0;
    FReading = ++readings;
    FIsOutdated = false;
    FLostRecord = {};
  };
  FDataset.BeforeScroll = [this](TDataSet&) { BeginScroll(); };
  FDataset.AfterScroll = [this](TDataSet&) { AfterScroll(); };
  FDBParameters.OnValueChange = [this] { ParameterChanged(); };
}

void TzelDatasource::ParameterChanged() {
  if (FSQLLog || FIgnoresParameters) return;
  Requery();
  if (FDataset.Active()) return;
  FIsOutdated = true;
  FLostRecord = {};
  // This stops the print. Otherwise the next labels would show the values of the previous one.
  if (Document() && Document()->GetDBState().Contains(DBState::odbInPrinting))
    throw EDataSetError(Tr("The print was stopped, because a query of the label has failed."));
}

TzelDBConnection& TzelDatasource::DBConnection() const {
  return static_cast<TzelDBConnection&>(*Collection().Owner().Part);
}

void TzelDatasource::SetDatasourceName(const QString& value) {
  SetReported(*this, FDatasourceName, value);
}

void TzelDatasource::SetQuillanName(const QString& value) {
  SetReported(*this, FQuillanName, value);
}

void TzelDatasource::SetSummary(const QString& value) {
  SetReported(*this, FSummary, value);
}

void TzelDatasource::SetEnabled(bool value) {
  SetReported(*this, FEnabled, value);
}

void TzelDatasource::SetSQLLog(bool value) {
  SetReported(*this, FSQLLog, value);
}

void TzelDatasource::SetSQLText(const QString& value) {
  if (value == SQLText()) return;
  const bool wasOpen = FDataset.Active();
  FDataset.SetSqlText(value);
  if (wasOpen) OpenDataset();
}

TzelDataBehavior TzelDatasource::GetDataBehavior() const {
  return DBConnection().KindOfConnection() == TzelKindOfDBSource::zelkofOleDB
             ? TzelDataBehavior::zeldbOLEDatabase
             : TzelDataBehavior::zeldbSQLDatabase;
}

void TzelDatasource::EntryChanged() {
  if (FDataset.Active()) return;
  FIsOutdated = true;
  FRecNo = kNoRecord;
}

void TzelDatasource::Open() {
  if (DBConnection().Connect(false)) OpenDataset();
}

void TzelDatasource::OpenDataset() {
  if (FDataset.Active()) return;
  // A parameter may depend, through other objects, on a field of this query.
  const QScopedValueRollback ownParametersWait(FIgnoresParameters, true);
  const TControlsDisabled disabled(FDataset);
  FDataset.Open();
  GoToStoredRecord(FRecNo);
}

void TzelDatasource::GoToStoredRecord(int number) {
  const bool isStored = number > 0;
  if (isStored) FDataset.SetRecNo(std::min(number, FDataset.RecordCount()));
  if (!isStored || (FIsByPrompt && !IsFoundByPrompt())) LocateEntries();
}

void TzelDatasource::Close() {
  FDataset.Close();
  FRecNo = kNoRecord;
}

void TzelDatasource::Reopen() {
  if (FDataset.Active()) Close();
  DBConnection().Open();
  OpenDataset();
}

void TzelDatasource::Read() {
  Reopen();
  LocateEntries();
}

void TzelDatasource::ReadAgain(const TTexts& shownTexts) {
  // Throws before closing the dataset if the files no longer exist, because its records are all
  // that is left of them.
  if (FDataset.Active() && !FFiles.isEmpty())
    RequireFiles(DBConnection().GetADOConnection().ConnectionString(), SQLText());
  const TControlsDisabled oneUpdate(FDataset);
  TCurrentRecord shown = CurrentRecord(shownTexts);
  base::ScopeGuard keep([&] { FLostRecord = shown; });
  Reopen();
  keep.Dismiss();
  if (LocateEntries(shown.LeftEntries)) return;
  // A query for one article, such as one for its prices, returns the wanted record first.
  const bool isFirst = shown.Count == 1 && FDBParameters.Count() > 0;
  const int count = FDataset.RecordCount();
  if ((isFirst || !shown.Identity.GoTo(FDataset)) && count > 0)
    FDataset.SetRecNo(std::min(shown.Place, count));
  // If there was one record and still is, it is the right one, whatever has changed.
  const bool hadOthers = shown.Count > 0 && std::max(shown.Count, count) > 1;
  if (!shown.IsDoubtful && !hadOthers) return;
  shown.IsDoubtful = true;
  FLostRecord = std::move(shown);
  FDoubtful = {FReading, FDataset.Bookmark()};
}

TzelDatasource::TCurrentRecord TzelDatasource::CurrentRecord(const TTexts& texts) const {
  const bool wasNeverRead = FReading == 0 && !FIsOutdated;
  if (!wasNeverRead && (FDataset.IsEmpty() || IsDoubtful())) return FLostRecord;
  TCurrentRecord shown{.Texts = texts};
  if (wasNeverRead) {
    shown.Place = shown.Count = std::max(FRecNo, 1);
  } else {
    shown.Identity = TRecordIdentity(FDataset);
    shown.Place = FDataset.RecNo();
    shown.Count = FDataset.RecordCount();
  }
  const bool wasLeft = wasNeverRead && FRecNo > 0 && !FIsByPrompt;
  for (TzelPrompt* const prompt : LookupPrompts()) {
    const auto found = prompt->GetLookupDataLink().Find(prompt->GetText());
    if (wasLeft || (found && found != FDataset.Bookmark()))
      shown.LeftEntries.emplace_back(prompt->ID(), prompt->GetText());
  }
  return shown;
}

bool TzelDatasource::IsDoubtful() const {
  return FDataset.Active() ? FDoubtful == std::pair(FReading, FDataset.Bookmark())
                           : FLostRecord.IsDoubtful;
}

void TzelDatasource::Confirm() {
  FDoubtful = {};
  FLostRecord.IsDoubtful = false;
}

bool TzelDatasource::HasChangedFile() const {
  return FDataset.Active() && !FFiles.isEmpty() &&
         FFiles != StateOfFiles(DBConnection().GetADOConnection().ConnectionString(), SQLText());
}

std::function<void()> TzelDatasource::KeepRecords() {
  return [this, records = FDataset.Shown(), reading = FReading, isOutdated = FIsOutdated,
          lostRecord = FLostRecord] {
    // The label showed the texts that were saved with it, and has lost them to other records.
    if (!records.Table && FReading != reading) return Requery();
    FDataset.ShowAgain(records);
    FReading = reading;
    FIsOutdated = isOutdated;
    FLostRecord = lostRecord;
  };
}

void TzelDatasource::Requery() {
  try {
    Close();
    if (DBConnection().Connect(false)) Read();
  } catch (const Ezel& error) {
    DBConnection().ReportError(error.Message());
  }
}

std::vector<TzelPrompt*> TzelDatasource::LookupPrompts() const {
  if (!Document()) return {};
  return Document()->WidgetList().GetList<TzelPrompt>(
      [this](TzelPrompt& prompt) { return prompt.GetLookupDataLink().zelDatasource() == this; });
}

bool TzelDatasource::IsFoundByPrompt() const {
  return std::ranges::any_of(LookupPrompts(), [this](TzelPrompt* prompt) {
    return prompt->GetLookupDataLink().Find(prompt->GetText()) == FDataset.Bookmark();
  });
}

bool TzelDatasource::LacksEntries() const {
  std::vector<TzelPrompt*> prompts = LookupPrompts();
  std::erase_if(prompts, [](TzelPrompt* prompt) { return prompt->LastValue().isEmpty(); });
  return !prompts.empty() && std::ranges::none_of(prompts, [](TzelPrompt* prompt) {
    return prompt->GetLookupDataLink().Find(prompt->GetText()).has_value();
  });
}

bool TzelDatasource::LocateEntries(const std::vector<std::pair<uint32_t, QString>>& except) {
  const QScopedValueRollback ownParametersWait(FIgnoresParameters, true);
  bool isFound = false;
  for (TzelPrompt* const prompt : LookupPrompts()) {
    const QString entry = prompt->GetText();
    if (std::ranges::find(except, std::pair(prompt->ID(), entry)) == except.end())
      isFound |= prompt->GetLookupDataLink().DoLocate(entry);
  }
  return isFound;
}

std::pair<int, bool> TzelDatasource::RecordToSave() const {
  if (FDataset.Active()) return {FDataset.RecNo(), IsFoundByPrompt() || LacksEntries()};
  if (FIsOutdated) return {kNoRecord, false};
  // The data is away, but the label still shows its record.
  if (FReading == 0) return {FRecNo, FIsByPrompt};
  if (FLostRecord.Count == 0 || FLostRecord.IsDoubtful) return {kNoRecord, false};
  return {FLostRecord.Place, FLostRecord.LeftEntries.empty()};
}

void TzelDatasource::CheckForDependencies() {
  if (FDataset.Active()) return FDBParameters.CheckForDependencies();
  // Running the query resets the record number from the file. This happens for each parameter that
  // finds its object, so the number is stored first.
  const int storedRecord = FRecNo;
  const bool wasOutdated = FIsOutdated;
  FDBParameters.CheckForDependencies();
  if (!FDataset.Active()) {
    FRecNo = storedRecord;
    FIsOutdated = wasOutdated;
  } else {
    GoToStoredRecord(storedRecord);
  }
}

int TzelDatasource::GetQtyValue(const QString& fieldName) {
  const TField* const field = FDataset.FindField(fieldName);
  const auto quantity = field ? ParseWhole(ValueText(field->Value())) : std::nullopt;
  return quantity && std::in_range<int>(*quantity) ? static_cast<int>(*quantity) : -1;
}

QString TzelDatasource::GetFaultyQty(const QString& fieldName) {
  const TField* const field = FDataset.FindField(fieldName);
  const QString text = field ? ValueText(field->Value()).trimmed() : QString();
  const auto quantity = ParseWhole(text);
  return quantity && std::in_range<int>(*quantity) ? QString() : text;
}

void TzelDatasource::BeforeOpen() {
  BindParameters();
  // Changes of the files are ignored during a print, because the data was read when it started.
  if (!Document() || !Document()->GetDBState().Contains(DBState::odbInPrinting))
    FFiles = StateOfFiles(DBConnection().GetADOConnection().ConnectionString(), SQLText());
}

void TzelDatasource::BindParameters() {
  const bool isLoading = !Document() || Document()->IsLoading();
  for (const TSqlParameter& wanted : FDataset.Parameters()) {
    TzelDBParameter* const parameter = FDBParameters.ParamByName(wanted.Name);
    const TZWDeShapeBase* const object = isLoading ? nullptr : Document()->ShapeByName(wanted.Name);
    if (!parameter) {
      if (object) FDataset.SetParameter(wanted.Name, object->GetText());
      continue;
    }
    // The link gives a counter's plain number, even while the object shows it with leading zeros.
    const bool isLinked = parameter->GetDataBehavior() == TzelDataBehavior::zeldbVariable &&
                          parameter->GetDataLink()->Variable() == object;
    const QString text = isLoading             ? ValueText(parameter->DefaultValue)
                         : object && !isLinked ? object->GetText()
                                               : parameter->GetSourceText();
    FDataset.SetParameter(wanted.Name, parameter->Bound(text));
  }
}

// All links change within one batch, so that the document is drawn once for each record.
void TzelDatasource::BeginScroll() {
  if (!Document()) return;
  Document()->BeginLockAndUpdate();
  ++FScrolls;
}

void TzelDatasource::EndScroll() {
  // Opening the dataset also ends a scroll, although none has begun.
  if (FScrolls == 0) return;
  --FScrolls;
  Document()->EndLockAndUpdate();
}

void TzelDatasource::AfterScroll() {
  const auto& handler = DBConnection().Connections().OnAfterScroll;
  try {
    if (handler && !FDataset.ControlsDisabled()) handler(FDataset);
  } catch (...) {
    EndScroll();
    throw;
  }
  EndScroll();
}

void TzelDatasource::Fields(auto& self, auto field) {
  field("Enabled", self.FEnabled);
  field("Name", self.FDatasourceName);
  field("SQLLog", self.FSQLLog);
  field.Optional("Summary", self.FSummary);
  field.Optional("Quillanname", self.FQuillanName);
}

void TzelDatasource::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
  FDataset.SetSqlText(xml::ReadText(node, "SQLText"));
  DatasourceTemplate = ReadBytes(node, "DatasourceTemplate");
  DataGridConfig = ReadBytes(node, "DataGridConfig");
  FRecNo = xml::ReadInteger(node, "RecNo", kNoRecord);
  FIsByPrompt = xml::ReadBool(node, "ByPrompt", false);
  FIsOutdated = xml::ReadBool(node, "Outdated", false);
  FDBParameters.LoadFromXML(node);
}

void TzelDatasource::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
  xml::Write(node, "SQLText", SQLText());
  WriteBytes(node, "DatasourceTemplate", DatasourceTemplate);
  WriteBytes(node, "DataGridConfig", DataGridConfig);
  const auto [record, isByPrompt] = RecordToSave();
  if (record != kNoRecord) xml::Write(node, "RecNo", record);
  const xml::TWriter field{node};
  field.Optional("ByPrompt", isByPrompt);
  field.Optional("Outdated", FIsOutdated);
  FDBParameters.SaveToXML(node);
}

const TPropertyTable& TzelDatasource::Published() const {
  static constexpr TPropertyTable kTable{"TzelDatasource", {}};
  return kTable;
}

TzelDataSources::TzelDataSources(TzelDBConnection& connection) : TzelCollection(&connection) {}

void TzelDataSources::Open(const std::function<void(const QString&)>& onError) {
  for (TzelDatasource& datasource : All()) {
    try {
      const bool hasQuery = !datasource.SQLText().trimmed().isEmpty();
      if (hasQuery && !datasource.SQLLog()) datasource.OpenDataset();
    } catch (const Ezel& error) {
      if (onError) onError(datasource.DatasourceName() + "\r\n" + error.Message());
      // A user who has stopped waiting for one query does not want to wait for the next.
      if (dynamic_cast<const ECancelled*>(&error)) return;
    }
  }
}

void TzelDataSources::Close() {
  for (TzelDatasource& datasource : All()) datasource.Dataset().Close();
}

}  // namespace orv
