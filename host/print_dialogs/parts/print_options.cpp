#include "host/print_dialogs/parts/print_options.h"

#include "common/text/translate.h"

namespace orv {

void TQuantityOptions::SettleQuantity(bool deviceCanDecide, bool hasManyRecords) {
  InfinitePrint.Allow(deviceCanDecide && !hasManyRecords && !AskQuantity.On);
  AskQuantity.Allow(deviceCanDecide && !InfinitePrint.On);
  RepeatLabel.Allow(AskQuantity.On && !hasManyRecords);
}

QString TQuantityOptions::TotalText(const QString& labels, bool forEachRecord) const {
  const auto amount = [&] {
    if (InfinitePrint.Holds()) return Tr("infinite");
    if (AskQuantity.Holds() && forEachRecord) return Tr("ask for each record");
    if (AskQuantity.Holds()) return RepeatLabel.Holds() ? Tr("ask and repeat") : Tr("ask");
    return forEachRecord ? Tr("%d for each record").replace(QLatin1String("%d"), labels) : labels;
  };
  return Tr("Total label amount:") + u' ' + amount();
}

void TPrintOptions::Settle() {
  SettleQuantity(!IsWindowsPrinter, PrintsManyRecords());
  PromptBeforeStart.Allow(!IsWindowsPrinter);
  AbortRunningJob.Enabled = !IsWindowsPrinter;
}

void TUploadOptions::Settle() {
  SettleQuantity(true, false);
  RepeatLastFileContent.Enabled =
      !InfinitePrint.On && !RepeatLabel.On && !GenerateReplaceTemplate.On;
}

}  // namespace orv
