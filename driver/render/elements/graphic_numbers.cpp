#include "driver/render/elements/graphic_numbers.h"

#include <algorithm>

#include "driver/render/context/job_kinds.h"
#include "driver/render/context/printer_info.h"
#include "driver/render/elements/model_escapes.h"
#include "platform/registry.h"

namespace thermdrv {
namespace {

using platform::RegistryValue;

std::optional<uint32_t> ReadNumber(std::u16string_view key, std::u16string_view name) {
  const auto value = platform::ReadRegistry(key, name);
  return value ? value->AsDword() : std::nullopt;
}

// Returns the next number of a counter that continues from job to job. So the graphics of earlier
// jobs remain until the numbers start again.
int32_t NextLastingNumber(const DriverPdev& pdev) {
  constexpr uint32_t kUsualHighest = 1000;
  const auto driver = ReadDriverInfo(pdev.Printer);
  if (!driver) return 0;
  const std::u16string key =
      platform::kCurrentUser + (u"Software\\Kovena\\Tamblor\\" + driver->Name);
  const uint32_t highest = ReadNumber(key, u"GraphMax").value_or(kUsualHighest);
  const uint32_t number = ReadNumber(key, u"GraphNum").value_or(0);
  const platform::NamedRegistryValue values[] = {
      {u"GraphMax", RegistryValue::Dword(highest)},
      {u"GraphNum", RegistryValue::Dword(number + 1 > highest ? 1 : number + 1)}};
  const bool stored = platform::WriteRegistry(key, values) == platform::ERROR_SUCCESS;
  return stored ? static_cast<int32_t>(number) : 0;
}

PageGraphicKey CurrentKey(const DriverPdev& pdev) {
  return {pdev.ElementId, pdev.ElementFont, pdev.ElementAux1};
}

PageGraphic& FindOrRegister(DriverPdev& pdev) {
  PageGraphic* const found = FindPageGraphic(pdev);
  return found ? *found : RegisterPageGraphic(pdev);
}

int32_t GraphicModule(const PrinterModel& model) {
  const auto& slots = model.MemoryCards;
  const auto found = std::ranges::find_if(
      slots, [](const MemoryCardSlot& slot) { return slot.Flags & kMemorySlot; });
  return found == slots.end() ? 0 : static_cast<int32_t>(found - slots.begin());
}

}  // namespace

int32_t NextGraphicNumber(DriverPdev& pdev) {
  const int32_t onPage = pdev.GraphicCount++;
  const bool graphicsOutliveJobs = pdev.Family() == 237;
  return graphicsOutliveJobs ? NextLastingNumber(pdev) : onPage;
}

PageGraphic* FindPageGraphic(DriverPdev& pdev) {
  const auto found = pdev.PageGraphics.find(CurrentKey(pdev));
  return found == pdev.PageGraphics.end() ? nullptr : &found->second;
}

PageGraphic& RegisterPageGraphic(DriverPdev& pdev) {
  const auto [entry, isNew] =
      pdev.PageGraphics.try_emplace(CurrentKey(pdev), PageGraphic{.Area = pdev.ElementRect});
  const bool keepsNumber = pdev.Param("UseSameID"_param) && IsPrivateMode(pdev);
  if (isNew || !keepsNumber) entry->second.Number = NextGraphicNumber(pdev);
  return entry->second;
}

PageGraphic& FindPageGraphicByKey(DriverPdev& pdev, int32_t key) {
  pdev.ElementId = key;
  pdev.ElementFont = pdev.ElementAux1 = 0;
  return FindOrRegister(pdev);
}

void StorePageGraphicName(DriverPdev& pdev, int32_t number, const Rect& area,
                          std::optional<std::string_view> name) {
  constexpr size_t kLongestName = 40;
  PageGraphic& entry = FindOrRegister(pdev);
  entry = {.Number = number, .Area = area};
  if (name && name->size() <= kLongestName) entry.Name = *name;
}

void DeleteDownloadedGraphics(DriverPdev& pdev, int32_t count) {
  ResetObjectParams(pdev);
  if (!pdev.Param("DeleteGr"_param)) return;
  for (int32_t number = 0; number < count; ++number) {
    pdev.SetParams({{"MCID"_param, GraphicModule(*pdev.Model)}, {"ID"_param, number}});
    SendModelEscape(pdev, "DlGrDelete"_slot);
  }
}

}  // namespace thermdrv
