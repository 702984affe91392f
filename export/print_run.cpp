#include "export/print_run.h"

#include "base/scope_guard.h"
#include "model/document/database/users_filter.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {
namespace {

// The number for "no record": the current one for PrepareForPrinting, the next one for
// ComputeNextValue.
constexpr int kNoRecord = -1;

}  // namespace

TPrintRun::TPrintRun(TQLHelper& helper, TLabelTranslator& translator,
                     std::deque<TQuillanExportListElem>& elements, TzelDriverStream* stream,
                     TCallback callback)
    : FHelper(helper),
      FQty(helper.Qty),
      FTranslator(translator),
      FElements(elements),
      FStream(stream),
      FCallback(std::move(callback)) {}

bool TPrintRun::Run() {
  Report(WM_QUILLANJOBSTART);
  TzelObjectsDB& label = FHelper.Label;
  TDataSet* const records = FQty.PrintDatabase && !FQty.Preview && label.GetHasOleDBConnections()
                                ? label.GetDBConnections().GetActiveDataset()
                                : nullptr;
  FQty.MultiRecord = records != nullptr;
  if (records) {
    PrintRecords(*records);
  } else {
    if (!FQty.Preview) label.PrepareForPrinting(kNoRecord);
    FHelper.HasReplaceTemplate() ? PrintWithTemplate() : PrintLabel();
  }
  CloseSeriesElement(true);
  if (records) FQty.Quantity = FLabelTotal;
  if (FHelper.DynamicObjectAsGraphic && FQty.MultiRecord) label.AfterPrinting();
  if (FFirstElement) {
    FHelper.BeginElement(*FFirstElement);
    FTranslator.Fonts().Download();
  }
  return !FAborted;
}

void TPrintRun::PrintRecords(TDataSet& records) {
  if (FQty.RecordFrom > 0 && FQty.RecordTo > 0)
    return PrintRange(FQty.RecordFrom, std::min(FQty.RecordTo, records.RecordCount()));
  if (FQty.UseRecordQtyList && !FQty.RecordQtyList.empty()) return PrintList();

  const base::ScopeGuard unfilter([&] {
    records.SetFiltered(false);
    records.SetFilter({});
  });
  if (!FQty.Filter.isEmpty()) {
    records.SetFiltered(false);
    records.SetFilter(StoredFilter(records, FQty.Filter));
    records.SetFiltered(true);
  }
  PrintRange(1, records.RecordCount());
}

void TPrintRun::PrintRange(int first, int last) {
  if (first > last) return;
  FProgressQty = last - first + 1;
  FHelper.Label.PrepareForPrinting(first);
  for (int record = first; record <= last && !FAborted; ++record)
    PrintSeries(QuantityOfRecord(), kNoRecord);
}

void TPrintRun::PrintList() {
  const TzelRecordQtyList& list = FQty.RecordQtyList;
  FProgressQty = static_cast<int>(list.size());
  FHelper.Label.PrepareForPrinting(list.front().RecordIndex + 1);
  for (size_t i = 0; i < list.size() && !FAborted; ++i) {
    PrintSeries(list[i].Quantity,
                i + 1 < list.size() ? std::optional(list[i + 1].RecordIndex + 1) : std::nullopt);
  }
}

int TPrintRun::QuantityOfRecord() {
  if (FQty.QtyFieldName.isEmpty()) return FQty.Quantity;
  TzelDatasource& source = *FHelper.Label.GetDBConnections().GetActiveDatasource();
  return FQty.RecordQuantity = source.GetQtyValue(FQty.QtyFieldName);
}

void TPrintRun::PrintLabel() {
  Translate();
  const int length = SeriesLength(FQty.Quantity);
  const bool isSingle = !FHelper.DynamicObjectAsGraphic && length == FQty.Quantity;
  // The computer does not step through the labels when it does not know their number.
  if (isSingle || FQty.Preview || !FHelper.KnowsAmount() || FQty.Quantity <= 0)
    return FTrailer.WriteSingle();
  FQty.MultiRecord = true;
  FProgressQty = FQty.Quantity;
  FOpenQuantity = FLabelTotal = length;
  Step(std::nullopt);
  if (FQty.Quantity == length) return;
  AskToContinue();
  PrintSeries(FQty.Quantity - length, std::nullopt);
}

void TPrintRun::PrintWithTemplate() {
  Translate();
  FTrailer.WriteSingle();
  FHelper.IsReplaceTemplate = true;
  Translate();
  FHelper.ExportElem().AdditionnalLayoutInfo =
      FHelper.GetMCAccessSyntax(false, "LBL", FQty.OutputFileName);
  FTrailer.WriteSingle();
}

// Prints the labels with as few elements as possible. Several are needed if pictures change or a
// counter starts again.
void TPrintRun::PrintSeries(int quantity, std::optional<int> nextRecord) {
  if (quantity <= 0) {
    Step(nextRecord);
    FAborted = FStream && FStream->IsCancelled();
  }
  while (quantity > 0 && !FAborted) {
    CloseSeriesElement(false);
    Translate();
    FOpenQuantity = SeriesLength(quantity);
    quantity -= *FOpenQuantity;
    FLabelTotal += *FOpenQuantity;
    Step(quantity > 0 ? std::nullopt : nextRecord);
    AskToContinue();
  }
}

int TPrintRun::SeriesLength(int quantity) const {
  if (FHelper.IsStored()) return quantity;
  if (FHelper.DynamicObjectAsGraphic) return 1;
  if (FQty.Preview || !FHelper.KnowsAmount()) return quantity;
  int64_t length = quantity;
  for (const TzelCounter* const counter : FHelper.Label.WidgetList().GetCounterList()) {
    if (FHelper.SentObjects.contains(counter) && !counter->StandaloneSave())
      length = std::min(length, counter->LabelsToRestart(FLabelTotal));
  }
  return static_cast<int>(length);
}

void TPrintRun::Step(std::optional<int> record) {
  // The printer counts by itself, so the counters stay at their first value unless pictures show
  // them.
  const int labelsSoFar = FHelper.DynamicObjectAsGraphic ? FLabelTotal : 0;
  if (record) return FHelper.Label.ComputeNextValue(*record, 1, labelsSoFar, 0);
  const TDocumentLock lock(FHelper.Label);
  FHelper.Label.WidgetList().ComputeNextValue(1, labelsSoFar, 0);
}

void TPrintRun::AskToContinue() {
  bool goOn = !FStream || !FStream->IsCancelled();
  if (goOn && FCallback && FQty.PromptFrequency > 0 && FLabelTotal % FQty.PromptFrequency == 0)
    FCallback(goOn);
  FAborted = !goOn;
}

void TPrintRun::Translate() {
  TQuillanExportListElem& element = FElements.emplace_back();
  element.CompleteDefinition = !FFirstElement;
  if (!FFirstElement) FFirstElement = &element;
  FHelper.BeginElement(element);
  FHelper.FirstLabel = FLabelTotal;
  Report(WM_QUILLANJOBPROGRESS);
  const bool hasCounted = FHelper.DynamicObjectAsGraphic || FLabelTotal == 0;
  FTranslator.TranslateToPrintJob();
  if (!hasCounted && FHelper.DynamicObjectAsGraphic) {
    // This record is the first one that needs the computer's counters, which have not moved so far.
    Step(std::nullopt);
    FTranslator.TranslateToPrintJob();
  }
  if (FStream && !FQty.Preview) ++FStream->CurrentLabel;
  Report(WM_QUILLANJOBSTEP);
}

void TPrintRun::CloseSeriesElement(bool isLast) {
  if (!FOpenQuantity) return;
  FTrailer.WriteOneOfSeries(*std::exchange(FOpenQuantity, std::nullopt), isLast);
  FHelper.Builder().Finish();
}

void TPrintRun::Report(TMessageNumber message) {
  if (FQty.Preview) return;
  const int steps = message == WM_QUILLANJOBSTART ? 0 : FProgressQty;
  SendMessage(FQty.ProgressWindow, THostMessage(message, FStream, steps));
}

}  // namespace orv
