#include "monitors/language/port_record.h"

#include <algorithm>

#include "monitors/language/handler_factory.h"

namespace vlm {
namespace {

constexpr uint32_t kMagic = 'K' << 24 | 'O' << 16 | 'V' << 8 | 'N';
constexpr size_t kMostHandlers = 128;

}  // namespace

MonitorPortRecord::MonitorPortRecord(std::unique_ptr<CSystem> system, std::u16string portName,
                                     std::u16string printerName)
    : FMagic(kMagic), FPort{std::move(portName), std::move(system), std::move(printerName)} {}

MonitorPortRecord::~MonitorPortRecord() {
  FMagic = 0;
}

MonitorPortRecord* MonitorPortRecord::Of(platform::Handle handle) {
  auto* const record = static_cast<MonitorPortRecord*>(handle);
  return record && record->FMagic == kMagic ? record : nullptr;
}

TPortHandlerClass* MonitorPortRecord::FindOrCreateHandler(TwoWayProtocolCode code,
                                                          Purpose purpose) {
  const std::lock_guard guard(FPort.RequestLock);
  const auto find = [&](auto codeOf) {
    const auto slot = std::ranges::find(FSlots, code, codeOf);
    return slot == FSlots.end() ? nullptr : slot->Handler.get();
  };
  // The last job may have named another protocol than the printer's settings. Requests are then
  // sent to that job's handler. The next job uses the settings again.
  if (purpose == Purpose::Request)
    if (auto* const named = find([](const Slot& slot) { return slot.Handler->EffectiveCode(); }))
      return named;
  if (auto* const made = find(&Slot::Code)) return made;
  if (FSlots.size() >= kMostHandlers) return nullptr;
  return FSlots.emplace_back(code, CreateHandler(FPort, code)).Handler.get();
}

}  // namespace vlm
