#include "export/label/print_options.h"

#include "drawing/geometry/rounding.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/options/tear_off.h"

namespace orv {
namespace {

void AddApplicatorItems(TQLHelper& helper, QStringList& items) {
  const auto add = [&](int number, int value) {
    if (value != 0) items += QString::asprintf("A%d=%d", number, value);
  };
  if (const auto* const applicator = EnabledOption<TzelOptionApplicator>(helper)) {
    if (helper.CPUType >= 1 && helper.CPUType <= 3) {
      helper.AddMessage(N_("The applicator parameters are not supported by this CPU"));
    } else {
      add(0, applicator->StartDelaySupportAir());
      add(1, applicator->StopDelaySupportAir());
      add(2, applicator->StartDelayPrint());
      add(3, applicator->LockTime());
      add(4, applicator->BlowTime());
    }
  }
  if (const auto* const belt = EnabledOption<TzelOptionBeltApplicator>(helper)) {
    constexpr double kBeltStep = 0.05;  // in millimetres
    add(0, RoundToEven(belt->ApplyRunning() / kBeltStep));
    add(1, belt->ConveyorSpeed());
    add(2, belt->StartDelayPrint());
    add(4, RoundToEven(belt->LabelPosition() / kBeltStep));
  }
}

}  // namespace

QString LengthUnlessZero(const TQLHelper& helper, const char* prefix, double mm) {
  return mm == 0 ? QString() : prefix + helper.printFloat(static_cast<float>(mm));
}

void handlePrintOptionsH(TQLHelper& helper) {
  const TzelDirectPrinterDevice& printer = helper.Printer;
  const bool isBasicBoard = helper.CPUType == 3;
  QStringList items{helper.printFloat(static_cast<float>(printer.PrintSpeed())),
                    QString::number(printer.Temperature()),
                    printer.PrintMode() == TzelDevicePrintMode::zelpmThermalTransfer ? "T" : "D"};
  if (printer.RibbonSaver() || !isBasicBoard) items += printer.RibbonSaver() ? "R1" : "R0";
  if (!isBasicBoard) items += u'B' + helper.printFloat(static_cast<float>(printer.BackfeedSpeed()));
  helper.Builder().AppendLine("H " + items.join(u','));
}

void handlePrintOptionsO(TQLHelper& helper) {
  const TzelDirectPrinterDevice& printer = helper.Printer;
  const auto* const perforator = dynamic_cast<const TzelOptionPerforator*>(
      printer.Options().OptionByFamilyID(TzelDeviceOptionFamily::zeloPerforator));
  QStringList items;
  if (printer.TopSameAsBottom()) items += "B";
  if (perforator && perforator->PerforatingDepth() != 0)
    items += LengthUnlessZero(helper, "C", perforator->PerforatingDepth());
  if (printer.IgnorePaperEnd()) items += "E";
  if (printer.DiscardLabelPosition()) items += "F";
  if (printer.IsKSeries())
    items += u'H' + helper.printFloat(static_cast<float>(printer.HeadsOffsetY()));
  if (printer.Mirrored()) items += "M";
  if (printer.Negative()) items += "N";
  if (printer.Rotate180() && !helper.ColorPrinter) items += "R";
  if (printer.SingleBuffer()) items += "S";
  if (const auto* const tearOff = EnabledOption<TzelOptionTearOff>(helper))
    items += u'T' + LengthUnlessZero(helper, "", tearOff->TearOffOffset());
  if (printer.UniqueLabel()) items += "U";
  if (helper.CPUType != 3)
    items += printer.Backfeed() == TzelDeviceBackFeed::zelbfAlways ? "D" : "P";
  AddApplicatorItems(helper, items);
  helper.Builder().AppendLine("O " + items.join(u','));
}

}  // namespace orv
