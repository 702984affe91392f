#include "container/datasets/data_set.h"

#include <algorithm>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "container/datasets/filter_text.h"

namespace orv {
namespace {

// Converts to a list. A single value stands for the first field.
QVariantList AsList(const QVariant& values) {
  return values.typeId() == QMetaType::QVariantList ? values.toList() : QVariantList{values};
}

}  // namespace

TDataSet::~TDataSet() {
  FDataSources.ForEach([](TDataSource& source) { source.SetDataSet(nullptr); });
}

void TDataSet::Fail(const QString& message) const {
  throw EDataSetError(FName.isEmpty() ? message : FName + ": " + message);
}

void TDataSet::Open() {
  if (Active()) return;
  Fire(BeforeOpen);
  Show(OpenTable(), 0);
  Fire(AfterOpen);
  Fire(AfterScroll);
}

void TDataSet::Show(std::shared_ptr<TRecordTable> table, TRecordId current) {
  FTable = std::move(table);
  base::ScopeGuard forget([this] { FTable.reset(); });
  TRecordView view(FTable);
  if (FFiltered) view.SetAlternatives(FilterAlternatives(FFilter));
  forget.Dismiss();
  FView = std::move(view);
  FFields.clear();
  for (size_t i = 0; i < FTable->Fields().size(); ++i) FFields.emplace_back(*this, i);
  FCurrent = current;
  FBof = current == 0;
  FEof = false;
  FState = TDataSetState::Browse;
  for (const TDataEvent event : kActivationEvents) Notify(event);
}

void TDataSet::ShowAgain(const TShown& shown) {
  if (shown.Table == FTable) return GotoBookmark(shown.Current);
  Close();
  if (!shown.Table) return;
  Show(shown.Table, shown.Current);
  Fire(AfterScroll);
}

void TDataSet::Close() {
  if (!Active()) return;
  FState = TDataSetState::Inactive;
  FFields.clear();
  FEdited.clear();
  FView.reset();
  FTable.reset();
  for (const TDataEvent event : kActivationEvents) Notify(event);
}

// Returns std::nullopt if there is no such field, which is always the case while the dataset is
// closed.
std::optional<size_t> TDataSet::FindFieldIndex(const QString& name) const {
  if (!FTable) return std::nullopt;
  const std::vector<TFieldDef>& fields = FTable->Fields();
  const auto field = std::ranges::find_if(fields, [&](const TFieldDef& candidate) {
    return candidate.Name.compare(name, Qt::CaseInsensitive) == 0;
  });
  if (field == fields.end()) return std::nullopt;
  return field - fields.begin();
}

std::vector<size_t> TDataSet::FieldIndexes(const QString& names) const {
  std::vector<size_t> indexes;
  for (const QString& name : names.split(';')) {
    const auto index = FindFieldIndex(name);
    if (!index) Fail(Tr("Field '%1' not found").arg(name));
    indexes.push_back(*index);
  }
  return indexes;
}

TField* TDataSet::FindField(const QString& name) {
  const auto index = FindFieldIndex(name);
  return index && Active() ? &FFields[*index] : nullptr;
}

TField& TDataSet::FieldByName(const QString& name) {
  return FFields[FieldIndexes(name).front()];
}

QVariant TDataSet::FieldValues(const QString& names) const {
  const std::vector<size_t> indexes = FieldIndexes(names);
  const TRecordValues* const record = Values();
  QVariantList values;
  for (const size_t index : indexes) values.append(record ? (*record)[index] : QVariant());
  return values.size() == 1 ? values.front() : QVariant(values);
}

void TDataSet::SetFieldValues(const QString& names, const QVariant& values) {
  const std::vector<size_t> indexes = FieldIndexes(names);
  const QVariantList list = AsList(values);
  for (size_t i = 0; i < indexes.size(); ++i) SetValue(indexes[i], list.value(i));
}

int TDataSet::RecordCount() const {
  return FView ? static_cast<int>(FView->Count()) : 0;
}

// When the current record was deleted or hidden, the next one takes its place.
size_t TDataSet::Row() const {
  return std::min(FView->RowOf(FCurrent), FView->Count() - 1);
}

int TDataSet::RecNo() const {
  return IsEmpty() ? 0 : static_cast<int>(Row()) + 1;
}

void TDataSet::SetRecNo(int value) {
  MoveBy(value - RecNo());
}

TRecordId TDataSet::Bookmark() const {
  return IsEmpty() ? 0 : FView->IdAt(Row());
}

bool TDataSet::BookmarkValid(TRecordId bookmark) const {
  return FView && FView->Contains(bookmark);
}

void TDataSet::GotoBookmark(TRecordId bookmark) {
  CheckBrowseMode();
  if (BookmarkValid(bookmark)) MoveTo(bookmark);
}

void TDataSet::MoveTo(TRecordId record, bool bof, bool eof) {
  const bool moves = record != Bookmark();
  if (moves) Fire(BeforeScroll);
  FCurrent = record;
  FBof = bof;
  FEof = eof;
  if (!moves) return;
  try {
    Notify(TDataEvent::DataSetScrolled);
  } catch (...) {
    // AfterScroll must follow every BeforeScroll, even when a control throws an exception.
    Fire(AfterScroll);
    throw;
  }
  Fire(AfterScroll);
}

void TDataSet::First() {
  CheckBrowseMode();
  if (!IsEmpty()) MoveTo(FView->IdAt(0), true);
}

void TDataSet::Last() {
  CheckBrowseMode();
  if (!IsEmpty()) MoveTo(FView->IdAt(FView->Count() - 1), false, true);
}

void TDataSet::MoveBy(int distance) {
  CheckBrowseMode();
  if (IsEmpty() || distance == 0) return;
  const qint64 last = RecordCount() - 1;
  const qint64 row = static_cast<qint64>(Row()) + distance;
  const bool bof = row < 0;
  const bool eof = row > last;
  MoveTo(FView->IdAt(std::clamp<qint64>(row, 0, last)), bof, eof);
}

std::optional<TRecordId> TDataSet::FindRecord(const QString& names, const QVariant& values,
                                              Qt::CaseSensitivity caseSensitivity) const {
  const std::vector<size_t> indexes = FieldIndexes(names);
  const QVariantList list = AsList(values);
  std::vector<TFieldCondition> conditions;
  for (size_t i = 0; i < indexes.size(); ++i)
    conditions.push_back({indexes[i], list.value(i).toString(), caseSensitivity});
  for (const TRecordId record : FTable->Matching(conditions))
    if (FView->Contains(record)) return record;
  return std::nullopt;
}

bool TDataSet::Locate(const QString& names, const QVariant& values,
                      Qt::CaseSensitivity caseSensitivity) {
  CheckBrowseMode();
  const auto record = FindRecord(names, values, caseSensitivity);
  if (record) MoveTo(*record);
  return record.has_value();
}

std::optional<QVariant> TDataSet::Lookup(const QString& names, const QVariant& values,
                                         const QString& resultNames) const {
  const auto record = FindRecord(names, values, Qt::CaseSensitive);
  if (!record) return std::nullopt;
  QVariantList results;
  for (const size_t index : FieldIndexes(resultNames))
    results.append((*FTable->Find(*record))[index]);
  return results.size() == 1 ? results.front() : QVariant(results);
}

TRecordView::TAlternatives TDataSet::FilterAlternatives(const QString& filter) const {
  TRecordView::TAlternatives alternatives;
  for (const std::vector<TFilterTerm>& terms : ParseFilter(filter)) {
    std::vector<TFieldCondition>& conditions = alternatives.emplace_back();
    for (const TFilterTerm& term : terms) {
      const size_t field = FieldIndexes(term.FieldName).front();
      const TFieldDef& definition = FTable->Fields()[field];
      QVariant value = term.Value;
      // 2.50 must find 2.5, so numbers are compared by their value.
      const bool isReal = definition.Type == QMetaType::fromType<double>();
      const QString text =
          isReal && value.convert(QMetaType::fromType<double>()) ? value.toString() : term.Value;
      conditions.push_back({field, text, Qt::CaseSensitive, term.Comparison, definition.TextOrder});
    }
  }
  return alternatives;
}

void TDataSet::SetFilter(const QString& value) {
  if (value != FFilter) ApplyFilter(value, FFiltered);
}

void TDataSet::SetFiltered(bool value) {
  if (value != FFiltered) ApplyFilter(FFilter, value);
}

void TDataSet::ApplyFilter(const QString& filter, bool filtered) {
  const bool changesRecords = Active() && (filtered || FFiltered);
  if (changesRecords) {
    CheckBrowseMode();
    auto alternatives = filtered ? FilterAlternatives(filter) : TRecordView::TAlternatives();
    FCurrent = Bookmark();
    FView->SetAlternatives(std::move(alternatives));
    FBof = FEof = false;
  }
  FFilter = filter;
  FFiltered = filtered;
  if (changesRecords) Notify(TDataEvent::DataSetChanged);
}

void TDataSet::SetState(TDataSetState value) {
  FState = value;
  Notify(TDataEvent::StateChanged);
}

void TDataSet::Notify(TDataEvent event, TField* field) {
  if (ControlsDisabled() && event != TDataEvent::LayoutChanged) {
    FMissed.Include(event);
    return;
  }
  FDataSources.ForEach([&](TDataSource& source) { source.DataEvent(event, field); });
}

void TDataSet::EnableControls() {
  if (FDisableCount == 0 || --FDisableCount > 0) return;
  const TSet<TDataEvent> missed = std::exchange(FMissed, {});
  if (missed.Contains(TDataEvent::StateChanged)) Notify(TDataEvent::StateChanged);
  // The missed events are sorted by their effect. The strongest one makes controls read everything
  // again, so the others can be left out.
  if (missed.Contains(TDataEvent::ActiveChanged))
    Notify(TDataEvent::ActiveChanged);
  else if (!(missed * TSet{TDataEvent::DataSetChanged, TDataEvent::RecordChanged}).IsEmpty())
    Notify(TDataEvent::DataSetChanged);
  else if (missed.Contains(TDataEvent::DataSetScrolled))
    Notify(TDataEvent::DataSetScrolled);
}

}  // namespace orv
