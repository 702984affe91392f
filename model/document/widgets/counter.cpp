#include "model/document/widgets/counter.h"

#include <QFileInfo>
#include <unordered_map>

#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/widgets/counter_file.h"

namespace orv {
namespace {

// ComputeNextValue gets this number when labels are printed without a limit.
constexpr int kEndlessQuantity = 999999;

// Large enough for the sum of a counter's value and the product of two quantities.
__extension__ using TWide = __int128;

}  // namespace

const TZWDeShapeClass TzelCounter::kClass{"TzelCounter",
                                          [] { return ShapePtr(MakeShape<TzelCounter>()); }};

QString TzelCounter::CurrentValueAsString() const {
  return TzelUtils::ConvertValueToStr(FCurrentValue, FKindOfCounter);
}

void TzelCounter::SetCurrentValue(qulonglong value) {
  if (value == FCurrentValue) return;
  SetRecorded(*this, FCurrentValue, value < FMinValue ? FMinValue : std::min(value, FMaxValue),
              "Current", [this] { UpdateFile(); });
}

void TzelCounter::SetKindOfCounter(TzelNumberBase value) {
  if (value == FKindOfCounter) return;
  RecordChange(*this, "Kind", [&] {
    try {
      // Other programs may have changed the value in the file.
      if (WritesFile() && !FFilePath.isEmpty()) FCurrentValue = ReadFile();
      FKindOfCounter = value;
      UpdateFile();
    } catch (const EzelException&) {
      // The file is not written in the old number system, but perhaps in the new one.
      FKindOfCounter = value;
      TakeFileValue();
    }
  });
}

void TzelCounter::SetMinValue(qulonglong value) {
  SetRecorded(*this, FMinValue, value, "Min");
}

void TzelCounter::SetMaxValue(qulonglong value) {
  SetRecorded(*this, FMaxValue, value, "Max", [&] { StoreValue(std::min(FCurrentValue, value)); });
}

void TzelCounter::SetIncrement(int value) {
  SetRecorded(*this, FIncrement, value, "Increment");
}

void TzelCounter::SetFreq(int value) {
  SetRecorded(*this, FFreq, value, "Frequency");
}

void TzelCounter::SetResetAfterPrinting(bool value) {
  SetRecorded(*this, FResetAfterPrinting, value, "Reset");
}

void TzelCounter::SetSaveToFile(bool value) {
  SetRecorded(*this, FValueToFile, value, "ValueToFile", [this] {
    FStandaloneSave = false;
    BeginWithFile();
  });
}

void TzelCounter::SetFilePath(const QString& value) {
  SetRecorded(*this, FFilePath, value, "Path", [this] { BeginWithFile(); });
}

void TzelCounter::SetStandaloneSave(bool value) {
  SetRecorded(*this, FStandaloneSave, value, "StandaloneSave", [this] { FValueToFile = false; });
}

QString TzelCounter::GetStandaloneFilename() const {
  return FStandaloneFilename.isEmpty() ? GetQuillanName() : FStandaloneFilename;
}

void TzelCounter::SetStandaloneFilename(const QString& value) {
  SetRecorded(*this, FStandaloneFilename, value, "StandaloneFilename");
}

qulonglong TzelCounter::ReadFile() const {
  return ReadCounterFile(FFilePath, FKindOfCounter);
}

void TzelCounter::TakeFileValue() {
  if (!FValueToFile || FFilePath.isEmpty()) return;
  try {
    FCurrentValue = ReadFile();
  } catch (const EzelException&) {
    FCurrentValue = 0;
  }
}

void TzelCounter::BeginWithFile() {
  // A new file gets the counter's current value. Otherwise a counter that has already printed would
  // start again at 0.
  const bool isNewFile = FValueToFile && !FFilePath.isEmpty() && QFileInfo(FFilePath).size() == 0;
  isNewFile ? TryWritingFile() : TakeFileValue();
}

void TzelCounter::TryWritingFile() const {
  try {
    WriteCounterFile(FFilePath, CurrentValueAsString());
  } catch (const EzelException&) {
    // The next print will report that the file cannot be written.
  }
}

void TzelCounter::UpdateFile() const {
  if (WritesFile()) TryWritingFile();
}

bool TzelCounter::SharesFileInLabel() const {
  IzelDocument* const document = DocumentOf(*this);
  return document && document->WidgetList().Find<TzelCounter>([this](const TzelCounter& other) {
    return &other != this && other.FValueToFile && other.FFilePath == FFilePath;
  });
}

void TzelCounter::StoreValue(qulonglong value) {
  if (std::exchange(FCurrentValue, value) != value) UpdateFile();
}

void TzelCounter::ShowValue() {
  const TNotifyLock lock(*this);
  QString value = TzelUtils::ConvertValueToStr(FOther.value_or(FCurrentValue), FKindOfCounter);
  FPlainText.reset();
  if (!FFill.isNull()) {
    FPlainText = value;
    value =
        value.rightJustified(TzelUtils::ConvertValueToStr(FMaxValue, FKindOfCounter).size(), FFill);
  }
  TZWDeShapeBase::SetText(value);
}

void TzelCounter::FillUp(QChar fill) {
  if (std::exchange(FFill, fill) != fill) PropagateChanges();
}

void TzelCounter::ShowOther(std::optional<qulonglong> value) {
  if (std::exchange(FOther, value) != value) PropagateChanges();
}

void TzelCounter::PropagateChanges() {
  ShowValue();
  TzelLinkedWidget::PropagateChanges();
}

void TzelCounter::Update() {
  if (!FValueToFile) return;
  TakeFileValue();
  PropagateChanges();
}

uint64_t& TzelCounter::PrintedMoves() const {
  // The key is the identifier and not the object, because undoing a deletion creates a new object.
  static std::unordered_map<uint32_t, uint64_t> moves;
  return moves[ID()];
}

qulonglong TzelCounter::StartOfPrint() const {
  if (!FValueToFile) return FCurrentValue;
  CheckCounterFileWritable(FFilePath);
  return ReadFile();
}

void TzelCounter::PrepareForPrinting() {
  FSavedCurrentValue = FCurrentValue = StartOfPrint();
  if (FValueToFile) PropagateChanges();
}

qulonglong TzelCounter::ValueAfter(int64_t periods, qulonglong start) const {
  const TWide step = TWide{periods} * FIncrement;
  const TWide value = start + step;
  if (FMaxValue == 0) return value <= 0 && value < FMinValue ? value + 1 : value;
  const TWide first = step < 0 ? std::min(FMinValue, FMaxValue) : 0;
  const TWide length = FMaxValue - first + 1;
  return first + ((value - first) % length + length) % length;
}

int64_t TzelCounter::LabelsToRestart(int label) const {
  constexpr int64_t kNever = std::numeric_limits<int64_t>::max();
  if (FMaxValue == 0 || FIncrement == 0) return kNever;
  const TWide value = ValueOnLabel(label);
  const TWide room = FIncrement > 0 ? FMaxValue - value : value - std::min(FMinValue, FMaxValue);
  const int freq = std::max(FFreq, 1);
  const TWide labels = (label / freq + room / std::abs(int64_t{FIncrement}) + 1) * freq - label;
  return static_cast<int64_t>(std::min(labels, TWide{kNever}));
}

void TzelCounter::MoveFile(qulonglong value) const {
  const qulonglong before = FTakenUpTo.value_or(FCurrentValue);
  if (!WritesFile() || value == before) return;
  MoveCounterFile(FFilePath, FKindOfCounter, value, [&](qulonglong inFile) {
    return inFile == before || (inFile == value && SharesFileInLabel());
  });
}

void TzelCounter::TakeNumber(int label) {
  const qulonglong next = ValueAfter(label / std::max(FFreq, 1) + 1, FSavedCurrentValue);
  MoveFile(next);
  FTakenUpTo = next;
}

// The number is still the current one if its label was not printed, or not on as many labels as it
// should be. The next print then begins with it.
void TzelCounter::GiveNumberBack() {
  try {
    // Another counter of the label may have used the number up.
    if (!SharesFileInLabel()) MoveFile(FCurrentValue);
  } catch (const EzelException&) {
    // Another job has counted on in the meantime.
  }
  FTakenUpTo.reset();
}

void TzelCounter::ComputeNextValue(int /*increment*/, int targetQty, int remainingQty) {
  if (targetQty == kEndlessQuantity && remainingQty == 0) return;
  const int64_t periods = (int64_t{targetQty} - remainingQty) / (FFreq == 0 ? 1 : FFreq);
  const qulonglong value = ValueAfter(periods, FSavedCurrentValue);
  if (periods == 0 || value == FCurrentValue) return;
  MoveFile(value);
  FTakenUpTo.reset();
  FCurrentValue = value;
  ++PrintedMoves();
  PropagateChanges();
}

void TzelCounter::AfterPrinting() {
  GiveNumberBack();
  if (FResetAfterPrinting) {
    StoreValue(FSavedCurrentValue);
    PropagateChanges();
  }
  IzelDocument* const document = DocumentOf(*this);
  if (document && HasUnsavedValue()) document->SetIsModified(true);
}

void TzelCounter::ComputeWinfValue(const QString& value) {
  const TNotifyLock lock(*this);
  ++PrintedMoves();
  SetCurrentValue(TzelUtils::ConvertValueToInt(value, FKindOfCounter) + 1);
}

}  // namespace orv
