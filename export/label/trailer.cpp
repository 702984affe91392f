#include "export/label/trailer.h"

#include "export/label/print_options.h"
#include "model/devices/options/cutters.h"

namespace orv {

void TTrailer::WriteSingle() {
  const TzelPrintQty& qty = FHelper.Qty;
  WriteCuts(false, true);
  if (qty.AskQuantity) return Close(AskedAmount());
  if (!qty.InfinitePrint && qty.Quantity != 0)
    return Close(QString::number(qint64{qty.Quantity} * qty.Copies));
  Close(qty.OutputMode == TzelOutputMode::Print ? "999999" : "");
}

void TTrailer::WriteOneOfSeries(int quantity, bool isLast) {
  WriteCuts(true, isLast);
  if (FHelper.Qty.AskQuantity) return Close(AskedAmount());
  const bool isEmpty = FHelper.Builder().IsEmpty();
  if (!isEmpty) WriteWaitingAmount();
  FTotalTmpQty += qint64{quantity} * FHelper.Qty.Copies;
  FLastWaiting = &FHelper.ExportElem();
  if (!isEmpty || isLast) Close(QString::number(std::exchange(FTotalTmpQty, 0)));
}

void TTrailer::WriteCuts(bool isSeries, bool isLast) {
  const auto fitted = [&](TzelDeviceOptionFamily family) {
    return FHelper.Printer.Options().OptionByFamilyID(family);
  };
  if (const auto* const cutter =
          dynamic_cast<TzelOptionCutter*>(fitted(TzelDeviceOptionFamily::zeloCutter)))
    handleCutterOption(*cutter, isSeries, isLast);

  const auto* const perforator =
      dynamic_cast<TzelOptionPerforator*>(fitted(TzelDeviceOptionFamily::zeloPerforator));
  if (!perforator) return;
  if (perforator->PerforateBeforeJob() && BeginsJob(isSeries))
    Write("C sp" + LengthUnlessZero(FHelper, ",", perforator->PerforateBeforeJobOffset()));
  if (perforator->ActivatePerforator())
    Write("C p" + LengthUnlessZero(FHelper, ",", perforator->PerforatorDisp1()));
  handleCutterOption(*perforator, isSeries, isLast);
}

void TTrailer::handleCutterOption(const TzelOptionCutter& cutter, bool isSeries, bool isLast) {
  constexpr int kAfterTheJob = -1;
  if (!cutter.Enabled()) return;
  if (cutter.CutBeforeJob() && BeginsJob(isSeries))
    Write("C s" + LengthUnlessZero(FHelper, ",", cutter.CutBeforeJobOffset()));
  const bool cutsTwice = cutter.CutterDisp2() > 0;
  QString displacements = LengthUnlessZero(FHelper, ",", cutter.CutterDisp1());
  if (cutsTwice && displacements.isEmpty()) displacements = ",0";
  if (cutsTwice) displacements += LengthUnlessZero(FHelper, ",", cutter.CutterDisp2());
  if (cutter.CutterAmount() > 0)
    Write("C " + QString::number(cutter.CutterAmount()) + displacements);
  if (cutter.CutterAmount() != kAfterTheJob) return;
  // The printer treats each element as a batch, so cutting is turned off until the last one.
  if (isSeries && FHelper.CompleteQDef()) Write("C 9999");
  if (isLast) Write("C e" + displacements);
}

// Returns whether the commands for the start of a job are written. A later element of a series
// would cut off the labels before it.
bool TTrailer::BeginsJob(bool isSeries) const {
  return !isSeries || FHelper.CompleteQDef();
}

// Writes the command for labels that were postponed. They show the previous values, so it must
// precede the changes of this element.
void TTrailer::WriteWaitingAmount() {
  if (FTotalTmpQty == 0) return;
  const QString line = AmountLine(QString::number(std::exchange(FTotalTmpQty, 0)));
  // Pictures are erased before an element's text arrives, but the postponed labels still need them.
  const bool erases = !FHelper.ExportElem().PictureDelete.IsEmpty();
  (erases ? FLastWaiting->QuillanStream : FHelper.Builder()).Prepend(line);
}

QString TTrailer::AmountLine(const QString& amount) const {
  const bool noPrint = FHelper.Qty.NoPrint && !FHelper.HasReplaceTemplate();
  return CommandLine((noPrint ? "A [NO]" : "A ") + amount);
}

QString TTrailer::AskedAmount() const {
  return FHelper.Qty.RepeatLabel ? "[?,R]" : "[?]";
}

void TTrailer::Close(const QString& amount) {
  // The template itself contains the number of labels.
  if (!FHelper.CompleteQDef() || !FHelper.HasReplaceTemplate()) {
    FHelper.Builder().InsertAt(TMark::QtyPosition, AmountLine(amount));
    if (FHelper.Qty.RepeatLastFileContent) Write("Mr");
  }
  if (FHelper.CompleteQDef() && FHelper.Qty.OutputMode == TzelOutputMode::StoreInPrinter)
    Write("M s LBL");
}

void TTrailer::Write(const QString& command) {
  FHelper.Builder().InsertAt(TMark::QtyPosition, CommandLine(command));
}

}  // namespace orv
