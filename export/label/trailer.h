// The commands that close an element: where to cut, and how many labels to print.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelOptionCutter;

// Each run needs a new object. The trailer stands in front of code blocks that ask for the very
// end.
class TTrailer {
 public:
  explicit TTrailer(TQLHelper& helper) : FHelper(helper) {}

  // Closes the element of a job that is one label, printed as often as the request says.
  void WriteSingle();
  // Closes one element of a series of records or labels. An element without changes stays empty:
  // its labels are printed later, by one command together with those of the next unchanged
  // elements.
  void WriteOneOfSeries(int quantity, bool isLast);

 private:
  void WriteCuts(bool isSeries, bool isLast);
  void handleCutterOption(const TzelOptionCutter& cutter, bool isSeries, bool isLast);
  bool BeginsJob(bool isSeries) const;
  void WriteWaitingAmount();
  QString AmountLine(const QString& amount) const;
  QString AskedAmount() const;
  void Close(const QString& amount);
  void Write(const QString& command);

  TQLHelper& FHelper;
  qint64 FTotalTmpQty = 0;
  TQuillanExportListElem* FLastWaiting = nullptr;
};

}  // namespace orv
