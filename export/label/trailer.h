// The commands that close an element: where to cut, and how many labels to print.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelOptionCutter;

// For one run. The trailer goes in front of the code blocks that ask for the very end.
class TTrailer {
 public:
  explicit TTrailer(TQLHelper& helper) : FHelper(helper) {}

  // For a job that is one label, printed as often as the request says.
  void WriteSingle();
  // For one of a series of records or labels. An element in which nothing has changed stays empty:
  // its labels wait, to be printed with one command together with those of the next such elements.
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
