#include "driver/render/elements/element_params.h"

#include <algorithm>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

int32_t AssignDateTimeSequence(DriverPdev& pdev) {
  const bool moved = pdev.DateTimeOffset1 || pdev.DateTimeOffset2 || pdev.DateTimeOffset3;
  Variable* const clock =
      moved && pdev.ElementFont >= 0 ? pdev.Variables.Find(pdev.ElementFont) : nullptr;
  if (clock && clock->DateTimeSequence < 0)
    clock->DateTimeSequence =
        std::ranges::max_element(pdev.Variables, {}, &Variable::DateTimeSequence)
            ->DateTimeSequence +
        1;
  const int32_t sequence = clock ? clock->DateTimeSequence : -1;
  pdev.SetParam("DateTimeOffsetNum"_param, sequence);
  return sequence;
}

const RfidTagType* FindRfidTagType(const DriverPdev& pdev, int32_t tagType) {
  const auto& types = pdev.Model->RfidTagTypes;
  const auto found =
      std::ranges::find_if(types, [&](const RfidTagType& type) { return type.Id == tagType; });
  return found == types.end() ? nullptr : &*found;
}

bool SelectRfidTag(DriverPdev& pdev, int32_t tagType) {
  const RfidTagType* const type = FindRfidTagType(pdev, tagType);
  if (type)
    pdev.SetParams({{"RFIDInfo"_param, int32_t{type->Flags}},
                    {"RFIDBlockSize"_param, int32_t{type->BlockSize}}});
  return type != nullptr;
}

}  // namespace thermdrv
