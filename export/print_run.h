// A single call of PrintDocument. It iterates over the document's records or labels, and translates
// each to an element.
#pragma once

#include <deque>

#include "export/label/label_translator.h"
#include "export/label/trailer.h"
#include "packages/framework/messages/host_message.h"

namespace orv {

class TDataSet;
class TzelDriverStream;

class TPrintRun {
 public:
  using TCallback = std::function<void(bool& goOn)>;

  // `stream` receives the progress and may be null.
  TPrintRun(TQLHelper& helper, TLabelTranslator& translator,
            std::deque<TQuillanExportListElem>& elements, TzelDriverStream* stream,
            TCallback callback);

  // Returns false if the user or the callback has stopped the run.
  bool Run();

 private:
  void PrintRecords(TDataSet& records);
  void PrintRange(int first, int last);
  void PrintList();
  void PrintLabel();
  void PrintWithTemplate();

  int QuantityOfRecord();
  // Prints `quantity` labels of the current record, then moves on to `nextRecord` if there is one.
  void PrintSeries(int quantity, std::optional<int> nextRecord);
  // Returns how many of the following labels a single element can contain.
  int SeriesLength(int quantity) const;
  void Step(std::optional<int> record);
  void AskToContinue();

  void Translate();
  void CloseSeriesElement(bool isLast);
  void Report(TMessageNumber message);

  TQLHelper& FHelper;
  TzelPrintQty& FQty;
  TLabelTranslator& FTranslator;
  std::deque<TQuillanExportListElem>& FElements;
  TzelDriverStream* const FStream;
  const TCallback FCallback;
  TTrailer FTrailer{FHelper};

  TQuillanExportListElem* FFirstElement = nullptr;
  // The number of labels of the last element, until its trailer is written. That waits until it is
  // known whether another element follows.
  std::optional<int> FOpenQuantity;
  int FLabelTotal = 0;
  int FProgressQty = 1;
  bool FAborted = false;
};

}  // namespace orv
