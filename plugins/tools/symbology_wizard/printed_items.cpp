#include "plugins/tools/symbology_wizard/printed_items.h"

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "model/objects/sources/filled_counters.h"

namespace orv::bcwizard {

QString PrintedLine(TzelBCConstruction& items, TzelObjectsDB* label,
                    const std::function<QString()>& text) {
  const TZWDeShapeBase* const barcode = items.GetShape();
  if (!label || !barcode) return {};
  const TzelCustomDevice* const device = label->Devices().GetCurrentDevice();
  if (device && !dynamic_cast<const TzelDirectPrinterDevice*>(device)) return {};
  const auto isShown = [&](const TzelCounter& counter) {
    return !counter.StandaloneSave() && counter.IsClient(*barcode);
  };
  const std::vector<TzelCounter*> counters = label->WidgetList().GetList<TzelCounter>(isShown);
  if (counters.empty()) return {};

  // Neither the label nor the barcode itself must change.
  const base::ScopeGuard unmodified(
      [label, wasModified = label->IsModified()] { label->SetIsModified(wasModified); });
  const TPartNotifyLock lock(items);
  const TPartUpdate update(items);
  const QString shown = text();
  const TFilledCounters filled(*label, counters);
  const QString printed = text();
  return shown == printed ? QString()
                          : Tr(N_("Printers of the devices list write: %1")).arg(printed);
}

}  // namespace orv::bcwizard
