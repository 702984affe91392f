#include "model/document/datasources/record_identity.h"

#include "container/datasets/client_data_set.h"

namespace orv {

TRecordIdentity::TRecordIdentity(const TDataSet& records) {
  if (!records.Active() || records.IsEmpty()) return;
  FBefore = std::make_shared<TClientDataSet>();
  TClientDataSet& all = *FBefore;
  all.CloneCursor(records);
  all.GotoBookmark(records.Bookmark());
  for (const TField& field : all.Fields()) FValues.push_back({field.Name(), field.Value()});
  for (all.First(); !all.Eof(); all.Next()) {
    if (all.Bookmark() == records.Bookmark()) continue;
    for (size_t i = 0; i < FValues.size(); ++i)
      if (FValues[i].IsOwn && all.Fields()[i].Value() == FValues[i].Value) FValues[i].IsOwn = false;
  }
}

bool TRecordIdentity::GoTo(TDataSet& records) const {
  if (FValues.empty()) return true;
  TClientDataSet all;
  all.CloneCursor(records);
  std::vector<const TField*> fields;
  for (const TValue& value : FValues) fields.push_back(all.FindField(value.Field));

  const auto own = std::ranges::count(FValues, true, &TValue::IsOwn);
  std::ptrdiff_t most = 0;
  std::vector<TRecordId> similar;  // the records that have the most values in common with this one
  for (all.First(); !all.Eof(); all.Next()) {
    size_t same = 0;
    std::ptrdiff_t sameOwn = 0;
    for (size_t i = 0; i < FValues.size(); ++i) {
      if (!fields[i] || fields[i]->Value() != FValues[i].Value) continue;
      ++same;
      if (FValues[i].IsOwn) ++sameOwn;
    }
    if (same == FValues.size()) {
      records.GotoBookmark(all.Bookmark());
      return true;
    }
    if (sameOwn > most) similar.clear();
    most = std::max(most, sameOwn);
    if (sameOwn > 0 && sameOwn == most) similar.push_back(all.Bookmark());
  }
  if (similar.size() != 1 || 2 * most < own) return false;
  all.GotoBookmark(similar.front());
  if (2 * most == own && WasAnother(fields)) return false;
  records.GotoBookmark(similar.front());
  return true;
}

bool TRecordIdentity::WasAnother(const std::vector<const TField*>& found) const {
  const auto countSame = [&](const auto& valueOf) {
    int same = 0;
    for (size_t i = 0; i < found.size(); ++i)
      if (found[i] && found[i]->Value() == valueOf(i)) ++same;
    return same;
  };
  const int same = countSame([&](size_t i) { return FValues[i].Value; });
  for (FBefore->First(); !FBefore->Eof(); FBefore->Next())
    if (countSame([&](size_t i) { return FBefore->Fields()[i].Value(); }) > same) return true;
  return false;
}

}  // namespace orv
