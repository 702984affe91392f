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

void SetClockParams(DriverPdev& pdev) {
  pdev.SetParams({{"DateTimeOffset1"_param, pdev.DateTimeOffset1},
                  {"DateTimeOffset2"_param, pdev.DateTimeOffset2},
                  {"DateTimeOffset3"_param, pdev.DateTimeOffset3}});
  AssignDateTimeSequence(pdev);
}

void SetTagFieldParams(DriverPdev& pdev) {
  pdev.SetParams({{"RFIDElementFormat"_param, pdev.RfidElementFormat},
                  {"RFIDElementStartByte"_param, pdev.RfidElementStartByte},
                  {"RFIDElementLen"_param, pdev.RfidElementLen},
                  {"RFIDFieldType"_param, pdev.RfidElementFieldType}});
}

bool SetTagJobParams(DriverPdev& pdev) {
  const RfidTagRecord& tag = pdev.RfidJobRecord;
  if (tag.RecordLength == 0) return false;
  pdev.SetParams({{"Size"_param, tag.Size},
                  {"RetryNum"_param, tag.RetryNum},
                  {"RFIDFlags"_param, tag.Flags},
                  {"TagsToStop"_param, tag.TagsToStop},
                  {"Switch15"_param, tag.Switch15}});
  return true;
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
    pdev.SetParams({{"RFIDInfo"_param, type->Flags}, {"RFIDBlockSize"_param, type->BlockSize}});
  return type != nullptr;
}

}  // namespace thermdrv
