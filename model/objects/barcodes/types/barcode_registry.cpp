#include "model/objects/barcodes/types/barcode_registry.h"

#include <algorithm>
#include <ranges>
#include <set>
#include <vector>

#include "common/text/translate.h"
#include "drawing/shapes/registry/shape_registry.h"

namespace orv::TzelRegisterBarcode {
namespace {

using TRecord = TRegisterBarcodeInfosRec;

std::vector<TRecord> records;
// Classes that were not in the shape registry before they were registered here.
std::set<const TZWDeShapeClass*> introduced;

template <typename Value>
TRecord* Find(auto&& range, Value TRecord::*field, const std::type_identity_t<Value>& value) {
  const auto found = std::ranges::find(range, value, field);
  return found == range.end() ? nullptr : &*found;
}

TRecord* LastOf(const TZWDeShapeClass* shapeClass) {
  return Find(records | std::views::reverse, &TRecord::BCShapeClass, shapeClass);
}

std::vector<TRecord> InCategory(TzelBarcodeCategory category) {
  std::vector<TRecord> found;
  std::ranges::copy_if(records, std::back_inserter(found),
                       [=](const TRecord& record) { return record.BCCategory == category; });
  return found;
}

}  // namespace

bool RegisterBarcode(TzelBarcodeCategory category, const TZWDeShapeClass* shapeClass,
                     const QString& displayName, TzelBarcodeType type, const QString& helpText) {
  const auto isBefore = [](const QString& a, const QString& b) {
    return a.compare(b, Qt::CaseInsensitive) < 0;
  };
  const auto same =
      std::ranges::equal_range(records, displayName, isBefore, &TRecord::BarcodeDispName);
  if (!same.empty() || !shapeClass) return true;
  records.insert(same.begin(), {category, shapeClass, displayName, helpText, type});
  if (!TZWDeRegister::FindShape(QString::fromLatin1(shapeClass->Name))) {
    TZWDeRegister::RegisterShape(*shapeClass, N_("Barcode"));
    introduced.insert(shapeClass);
  }
  return true;
}

void UnRegisterBarcode(const TZWDeShapeClass* shapeClass) {
  const auto found = std::ranges::find(records, shapeClass, &TRecord::BCShapeClass);
  if (found == records.end()) return;
  records.erase(found);
  if (!LastOf(shapeClass) && introduced.erase(shapeClass) > 0)
    TZWDeRegister::UnRegisterShape(*shapeClass);
}

bool RegisterBarcodeHelpText(const TZWDeShapeClass* shapeClass, const QString& helpText) {
  TRecord* const record = LastOf(shapeClass);
  if (record) record->BarcodeHelpText = helpText;
  return record != nullptr;
}

void ClearBarcodeList() {
  records.clear();
  introduced.clear();
}

std::span<const TRecord> GetEnumerator() {
  return records;
}

const TZWDeShapeClass* FindBarcodeClass(const QString& displayName) {
  const TRecord* const record = Find(records, &TRecord::BarcodeDispName, displayName);
  return record ? record->BCShapeClass : nullptr;
}

const TZWDeShapeClass* FindBarcodeClass(TzelBarcodeType type) {
  const TRecord* const record = Find(records, &TRecord::BarcodeType, type);
  return record ? record->BCShapeClass : nullptr;
}

QString FindBarcodeName(const TZWDeShapeClass* shapeClass) {
  const TRecord* const record = Find(records, &TRecord::BCShapeClass, shapeClass);
  return record ? record->BarcodeDispName : QString();
}

TzelBarcodeCategory GetBarcodeCategory(const TZWDeShapeClass* shapeClass) {
  const TRecord* const record = LastOf(shapeClass);
  return record ? record->BCCategory : TzelBarcodeCategory::bcBCCat_1D;
}

QString GetBarcodeHelpText(const TZWDeShapeClass* shapeClass) {
  const TRecord* const record = LastOf(shapeClass);
  return record ? Tr(qUtf8Printable(record->BarcodeHelpText)) : QString();
}

const char* DisplayTextForBarcodeCategory(TzelBarcodeCategory category) {
  constexpr const char* kTexts[] = {N_("Linear barcodes"), N_("2D barcodes"), N_("GS1 barcodes"),
                                    N_("Composite barcodes")};
  return kTexts[static_cast<size_t>(category)];
}

const char* GetCategoryHelpText(TzelBarcodeCategory category) {
  constexpr const char* kTexts[] = {N_("@Linear barcodes HelpText"), N_("@2D barcodes HelpText"),
                                    N_("@GS1 barcodes HelpText"),
                                    N_("@Composite barcodes HelpText")};
  return kTexts[static_cast<size_t>(category)];
}

int CountInCategory(TzelBarcodeCategory category) {
  return static_cast<int>(std::ranges::count(records, category, &TRecord::BCCategory));
}

QString GetBarcodeNameByIndex(TzelBarcodeCategory category, int index) {
  const std::vector<TRecord> members = InCategory(category);
  return static_cast<size_t>(index) < members.size()
             ? members[static_cast<size_t>(index)].BarcodeDispName
             : QString();
}

int GetBarcodeIndexInCategory(TzelBarcodeCategory category, const TZWDeShapeClass* shapeClass) {
  std::vector<TRecord> members = InCategory(category);
  const TRecord* const record = Find(members, &TRecord::BCShapeClass, shapeClass);
  return record ? static_cast<int>(record - members.data()) : -1;
}

}  // namespace orv::TzelRegisterBarcode
