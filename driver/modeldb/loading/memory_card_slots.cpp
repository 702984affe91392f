#include "driver/modeldb/loading/memory_card_slots.h"

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

template <size_t Count>
void Rename(char (&protocol)[32], const std::string_view (&names)[Count][2]) {
  for (const auto& [from, to] : names) {
    if (base::TextOf(protocol) != from) continue;
    base::SetText(protocol, to);
    return;
  }
}

void ClearProtocols(MemoryCardSlot& slot) {
  base::SetText(slot.Protocol, "");
  base::SetText(slot.Protocol2, "");
  slot.SecondNumber = 0;
}

// Some drivers know the same protocols by other names, or not at all.
void ApplyDriverBrand(MemoryCardSlot& slot) {
  if (GetInstallNumber(113) == 0) {
    const std::string_view protocol = base::TextOf(slot.Protocol);
    const bool noCard = protocol == "SATOENH";
    if (noCard || protocol == "SATOENH2" || protocol == "SATOTTF") ClearProtocols(slot);
    if (noCard) slot.Size = slot.Flags = 0;
  }
  const int32_t brand = GetInstallNumber(107);
  if (brand == 314) {
    constexpr std::string_view kNames[][2] = {
        {"EPLBF", "SEPLBF"}, {"IPLBF", "SIPLBF"}, {"IPLTTF", "SIPLTTF"}, {"UBITTF", "SDPTTF"}};
    Rename(slot.Protocol, kNames);
  }
  if (brand == 323) {
    constexpr std::string_view kNames[][2] = {
        {"EPLBF", "EPLDL"}, {"ZEBRABF", "ZEBRADL"}, {"CPCBF", "CPCDL"}};
    Rename(slot.Protocol, kNames);
    Rename(slot.Protocol2, kNames);
  }
  constexpr std::string_view kNames[][2] = {{"SATOENH2", "SATOENH"}};
  Rename(slot.Protocol, kNames);
}

}  // namespace

int32_t ParseCardSize(std::string_view kilobytes) {
  constexpr int32_t kMost = INT32_MAX / 1024;
  return std::clamp(ParseDecimal(kilobytes), -kMost, kMost) * 1024;
}

MemoryCardSlot LoadMemoryCardSlot(int index, const ModelSource& source) {
  constexpr size_t kLongestValue = 499;
  std::vector<std::string> fields = SplitQuotedFields(
      ModelSection(source, "MemoryCards").Text(AppendNumber("MCSlot", index + 1), kLongestValue));
  fields.resize(6);

  MemoryCardSlot slot;
  base::SetText(slot.Name, fields[0]);
  slot.Size = ParseCardSize(fields[1]);
  slot.Flags = static_cast<int16_t>(ParseDecimal(fields[2]));
  slot.SecondNumber = static_cast<int16_t>(ParseDecimal(fields[3]));
  base::SetText(slot.Protocol, fields[4]);
  base::SetText(slot.Protocol2, fields[5]);
  ApplyDriverBrand(slot);
  return slot;
}

}  // namespace thermdrv
