#include "model/document/prompts/lookup_link.h"

#include "model/base/stored_fields.h"
#include "model/document/parts/document.h"
#include "model/document/parts/recorded.h"
#include "model/document/values/value_text.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

// Finds a key that the user enters as the label shows it, which for numbers and dates differs from
// the stored value.
bool LocateShown(TDataSet& dataset, const TField& key, const QString& text,
                 const IzelDocument* document) {
  // An exact match comes first, because "a1" and "A1" may be two articles.
  if (dataset.Locate(key.Name(), text) || dataset.Locate(key.Name(), text, Qt::CaseInsensitive))
    return true;
  if (key.DataType().id() == QMetaType::QString) return false;
  const TFormatSettings& format = document ? document->LocaleFormatSettings() : UserFormat();
  if (IsNumberType(key.DataType())) {
    const auto whole = ParseWhole(text);
    const auto real = RealOf(text, format);
    return (whole && dataset.Locate(key.Name(), qlonglong{*whole})) ||
           (real && dataset.Locate(key.Name(), *real));
  }
  TClientDataSet records;
  for (records.CloneCursor(dataset); !records.Eof(); records.Next()) {
    const QString shown = ValueText(records.Fields()[key.Index()].Value(), format);
    if (shown.compare(text, Qt::CaseInsensitive) != 0) continue;
    dataset.GotoBookmark(records.Bookmark());
    return true;
  }
  return false;
}

}  // namespace

void TzelLookupDatalink::SetZelDatasource(IzelDatasource* value) {
  FWantedID.reset();
  if (std::exchange(FDatasource, value) == value) return;
  GetDataset().Close();
  SetDataSource(value ? &value->GetDatasource() : nullptr);
}

TzelDataBehavior TzelLookupDatalink::GetDataBehavior() const {
  return FCopy ? zeldbOLEDatabase : zeldbNone;
}

void TzelLookupDatalink::ClearLink() {
  SetZelDatasource(nullptr);
  FCopy.reset();
}

void TzelLookupDatalink::ActiveChanged() {
  if (FDatasource && !DataSource())
    ClearLink();
  else if (GetActive() && FindKeyField())
    FCopy->CloneCursor(*DataSet());
}

void TzelLookupDatalink::SetKeyField(const QString& value) {
  SetReported(*this, FKeyField, value);
}

void TzelLookupDatalink::SetListFields(const QString& value) {
  SetReported(*this, FListFields, value);
}

void TzelLookupDatalink::SetSorted(bool value) {
  SetReported(*this, FSorted, value);
}

TField* TzelLookupDatalink::FindKeyField() const {
  return DataSet() ? DataSet()->FindField(FKeyField) : nullptr;
}

int TzelLookupDatalink::KeyFieldIndex() const {
  const TField* const key = FindKeyField();
  return key ? static_cast<int>(key->Index()) : -1;
}

TDataSet& TzelLookupDatalink::GetDataset() {
  if (!FCopy) FCopy.emplace().SetReadOnly(true);
  return *FCopy;
}

void TzelLookupDatalink::SetActive(bool value) {
  if (value == GetActive()) return;
  if (!value)
    FCopy->Close();
  else if (FindKeyField())
    FCopy->CloneCursor(*DataSet());
}

std::optional<TRecordId> TzelLookupDatalink::Find(const QString& value) const {
  const TField* const key = FindKeyField();
  if (!key) return std::nullopt;
  TClientDataSet records;
  records.CloneCursor(*DataSet());
  return LocateShown(records, records.Fields()[key->Index()], value, Document())
             ? std::optional(records.Bookmark())
             : std::nullopt;
}

bool TzelLookupDatalink::DoLocate(const QString& value) {
  const TField* const key = FindKeyField();
  if (!key) return false;
  TDataSet& dataset = *DataSet();
  TDataSet::TEvent before = std::exchange(dataset.BeforeScroll, {});
  TDataSet::TEvent after = std::exchange(dataset.AfterScroll, {});
  const base::ScopeGuard restore([&] {
    dataset.BeforeScroll = std::move(before);
    dataset.AfterScroll = std::move(after);
  });
  return LocateShown(dataset, *key, value, Document());
}

void TzelLookupDatalink::CheckForDependencies() {
  if (FWantedID && Document()) SetZelDatasource(Document()->FindDatasourceByID(*FWantedID));
}

void TzelLookupDatalink::Assign(const TzelLookupDatalink& source) {
  if (&source == this) return;
  if (source.FDatasource)
    SetZelDatasource(source.FDatasource);
  else
    ClearLink();
  FWantedID = source.FWantedID;
  FKeyField = source.FKeyField;
  FListFields = source.FListFields;
  FSorted = source.FSorted;
}

void TzelLookupDatalink::LoadFromXML(pugi::xml_node node) {
  FKeyField = xml::ReadText(node, "KField");
  FListFields = xml::ReadText(node, "LFields");
  FSorted = xml::ReadBool(node, "Sorted", false);
  const auto id = static_cast<uint32_t>(xml::ReadInt64(node, "DLSID", 0));
  const bool isLinked =
      xml::ReadOrdinal(node, "DLBehavior", zeldbNone, zeldbBarcodeWizard) == zeldbOLEDatabase;
  if (isLinked && FDatasource && FDatasource->DatasourceID() == id) return;
  ClearLink();
  if (isLinked) FWantedID = id;
  CheckForDependencies();
}

void TzelLookupDatalink::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "DLSID", FDatasource ? FDatasource->DatasourceID() : FWantedID.value_or(0));
  xml::Write(node, "DLBehavior", FWantedID ? zeldbOLEDatabase : GetDataBehavior());
  xml::Write(node, "KField", FKeyField);
  xml::Write(node, "LFields", FListFields);
  xml::TWriter{node}.Optional("Sorted", FSorted);
}

const TPropertyTable& TzelLookupDatalink::Published() const {
  using T = TzelLookupDatalink;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::KeyField, &T::SetKeyField>("KeyField", "string"),
      Publish<&T::ListFields, &T::SetListFields>("ListFields", "string"),
      Publish<&T::Sorted, &T::SetSorted>("Sorted", "Boolean", "", kBooleanNames)};
  static constexpr TPropertyTable kTable{"TzelLookupDatalink", kProperties};
  return kTable;
}

}  // namespace orv
