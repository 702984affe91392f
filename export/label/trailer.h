// Writes the commands at the end of an element, which set the cutting and the number of labels.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelOptionCutter;

// Each run needs a new object. These commands are inserted before code blocks that must be at the
// very end.
class TTrailer {
 public:
  explicit TTrailer(TQLHelper& helper) : FHelper(helper) {}

  // Closes the element of a job that is one label, printed as often as the request says.
  void WriteSingle();
  // Ends an element in a series of records or labels. An element without changes remains empty. Its
  // labels are printed later with a single command, together with those of the following unchanged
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
