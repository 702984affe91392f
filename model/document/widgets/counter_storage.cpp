// Copying, saving, undo and published properties of counters.
#include "drawing/shapes/shape_guards.h"
#include "model/base/stored_fields.h"
#include "model/document/widgets/counter.h"

namespace orv {
namespace {

constexpr const char* kKindNames[] = {"zelnbDecimal", "zelnbAlpha", "zelnbAlphaNumeric",
                                      "zelnbHexa"};

// Documents store the 64 bits as a signed number.
void Unsigned(xml::TWriter field, const char* name, qulonglong value) {
  field(name, static_cast<int64_t>(value));
}

void Unsigned(xml::TReader field, const char* name, qulonglong& value) {
  value = xml::ReadInt64(field.Node, name, static_cast<int64_t>(value));
}

}  // namespace

void TzelCounter::Fields(auto& self, auto field) {
  field("ValueToFile", self.FValueToFile);
  field.Optional("Path", self.FFilePath);
  field("Kind", self.FKindOfCounter, TzelNumberBase::zelnbHexa);
  field("Increment", self.FIncrement);
  Unsigned(field, "Min", self.FMinValue);
  field("Frequency", self.FFreq);
  Unsigned(field, "Max", self.FMaxValue);
  Unsigned(field, "Current", self.FCurrentValue);
  field("Reset", self.FResetAfterPrinting);
  field("StandaloneSave", self.FStandaloneSave);
  if (self.FStandaloneSave) field("StandaloneFilename", self.FStandaloneFilename);
}

void TzelCounter::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelLinkedWidget::LoadFromXML(node, keepID);
  Fields(*this, xml::TReader{node});
  if (FMaxValue == 0) FMaxValue = kDefaultMaximum;
  FSavedCurrentValue = FCurrentValue;
  ShowValue();
}

void TzelCounter::SaveToXML(pugi::xml_node node) const {
  TzelLinkedWidget::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

void TzelCounter::Assign(const TZWDeShapeBase& source) {
  const auto* const counter = dynamic_cast<const TzelCounter*>(&source);
  if (!counter) return TzelLinkedWidget::Assign(source);
  TzelVariableObject::Assign(source);
  AssignClients(*counter);
  RecordChange(*this, "Settings", [&] {
    pugi::xml_document settings;
    counter->SaveValueState(settings);
    LoadSettings(settings);
    FSavedCurrentValue = counter->FSavedCurrentValue;
  });
}

void TzelCounter::SaveValueState(pugi::xml_node node) const {
  Fields(*this, xml::TWriter{node});
  xml::Write(node, "StandaloneFilename", FStandaloneFilename);
  xml::Write(node, "PrintedMoves", PrintedMoves());
}

void TzelCounter::LoadSettings(pugi::xml_node node) {
  Fields(*this, xml::TReader{node});
  FFilePath = xml::ReadText(node, "Path");
  FStandaloneFilename = xml::ReadText(node, "StandaloneFilename");
}

void TzelCounter::RestoreValueState(pugi::xml_node node) {
  const qulonglong valueNow = FCurrentValue;
  const QString fileNow = FValueToFile ? FFilePath : QString();
  LoadSettings(node);
  const qulonglong valueThen = std::exchange(FCurrentValue, valueNow);
  const bool hasFile = FValueToFile && !FFilePath.isEmpty();
  const bool wasPrinted = xml::ReadInteger<uint64_t>(node, "PrintedMoves", 0) != PrintedMoves();
  // Undo must not restore the value if another document has continued counting in the file.
  TakeFileValue();
  if (hasFile && (FFilePath != fileNow || FCurrentValue != valueNow)) return;
  if (!wasPrinted) StoreValue(valueThen);
}

template <recorded::TName Name>
constexpr TPublishedProperty TzelCounter::UndoableWithValue() {
  return UndoableState<Name, &TzelCounter::SaveValueState, &TzelCounter::RestoreValueState>();
}

const TPublishedProperty* TzelCounter::FindUndoProperty(QStringView name) const {
  using T = TzelCounter;
  static constexpr TPublishedProperty kUndo[] = {
      UndoableWithValue<"Current">(),
      UndoableWithValue<"Max">(),
      UndoableWithValue<"ValueToFile">(),
      UndoableWithValue<"Path">(),
      UndoableWithValue<"StandaloneSave">(),
      UndoableWithValue<"Settings">(),
      Undoable<&T::GetMinValue, &T::SetMinValue>("Min"),
      Undoable<&T::KindOfCounter, &T::SetKindOfCounter>("Kind"),
      Undoable<&T::Freq, &T::SetFreq>("Frequency"),
      Undoable<&T::ResetAfterPrinting, &T::SetResetAfterPrinting>("Reset"),
      Undoable<&T::StoredStandaloneFilename, &T::SetStandaloneFilename>("StandaloneFilename")};
  return FindUndo(kUndo, name, TzelLinkedWidget::FindUndoProperty(name));
}

const TPropertyTable& TzelCounter::Published() const {
  using T = TzelCounter;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::GetMinValue, &T::SetMinValue>("MinValue", "UInt64"),
      Publish<&T::GetMaxValue, &T::SetMaxValue>("MaxValue", "UInt64"),
      Publish<&T::Increment, &T::SetIncrement>("Increment", "Integer"),
      Publish<&T::Freq, &T::SetFreq>("Freq", "Integer"),
      Publish<&T::GetCurrentValue, &T::SetCurrentValue>("CurrentValue", "UInt64"),
      Publish<&T::KindOfCounter, &T::SetKindOfCounter>("KindOfCounter", "TzelNumberBase", "",
                                                       kKindNames),
      Publish<&T::ResetAfterPrinting, &T::SetResetAfterPrinting>("ResetAfterPrinting", "Boolean",
                                                                 "", kBooleanNames),
      Publish<&T::StandaloneSave, &T::SetStandaloneSave>("StandaloneSave", "Boolean", "",
                                                         kBooleanNames),
      Publish<&T::GetStandaloneFilename, &T::SetStandaloneFilename>("StandaloneFilename", "string"),
      Publish<&T::SaveToFile, &T::SetSaveToFile>("SaveToFile", "Boolean", "", kBooleanNames),
      Publish<&T::FilePath, &T::SetFilePath>("FilePath", "string")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLinkedWidget::Published()};
  return kTable;
}

}  // namespace orv
