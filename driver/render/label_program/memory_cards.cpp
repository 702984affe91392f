// The printer's memory cards, and the image files that describe their content.
#include "driver/render/label_program/memory_cards.h"

#include <algorithm>
#include <vector>

#include "base/fixed_text.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/loading/card_images.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

// Lists of slots have eight entries, which begin with the slots' names.
constexpr int kListedSlots = 8;
constexpr int kNameSize = 33;
constexpr int kPathSize = 256;
constexpr int kImageNameSize = sizeof DriverPrivatePart::CardImages[0];

// Writes the names of the slots for memory cards into a list, and returns the slots' numbers.
std::vector<int> ListCardNames(const DriverPdev& pdev, RecordView record) {
  record.Clear(2, kListedSlots * kNameSize);
  std::vector<int> slots;
  for (int slot = 0; const MemoryCardSlot& card : pdev.Model->MemoryCards) {
    if (card.Flags & kCardSlot) {
      record.PutText(2 + kNameSize * slots.size(), kNameSize, base::TextOf(card.Name));
      slots.push_back(slot);
    }
    ++slot;
  }
  return slots;
}

// Writes a path, or an empty text when it is too long: a truncated path would name another file.
void PutPath(RecordView record, int64_t offset, std::string_view path) {
  record.PutText(offset, kPathSize, path.size() < kPathSize ? path : "");
}

std::string BaseName(std::string_view path) {
  path.remove_prefix(path.find_last_of(":\\/") + 1);
  return std::string(path.substr(0, path.rfind('.')));
}

std::string NewImagePath(const DriverPdev& pdev, const std::string& name) {
  if (name.empty()) return {};
  const std::string folder = GetFontDownloaderFolder();
  return folder.empty() ? MakeMmfPathBeside(pdev.Model->DataFilePath, name)
                        : folder + '\\' + name + ".MMF";
}

// Sets the image file of a slot in the record's DEVMODE. Returns false when the record has no
// DEVMODE of this driver.
bool NameImageInDevMode(RecordView record, int slot, std::string_view name) {
  constexpr int kDevModeAt = 524;
  const int64_t nameAt =
      kDevModeAt + offsetof(DriverDevMode, Private.CardImages) + kImageNameSize * slot;
  if (!record.Holds(nameAt, kImageNameSize)) return false;
  record.PutText(nameAt, kImageNameSize, name);
  const auto common = record.Get<platform::DEVMODEW>(kDevModeAt);
  return common.dmSize == kPublicSize && common.dmDriverExtra >= kPrivateSignature.size() &&
         record.Bytes(kDevModeAt + kPublicSize, kPrivateSignature.size()) == kPrivateSignature;
}

void SelectCard(DriverPdev& pdev, int32_t slot) {
  ResetObjectParams(pdev);
  pdev.SetParam("MCID"_param, slot);
}

}  // namespace

int32_t FirstMemoryCardSlot(const DriverPdev& pdev) {
  const auto& slots = pdev.Model->MemoryCards;
  const auto found = std::ranges::find_if(
      slots, [](const MemoryCardSlot& slot) { return slot.Flags == 0 || slot.Flags & kCardSlot; });
  return found == slots.end() ? 0 : static_cast<int32_t>(found - slots.begin());
}

const MemoryCardSlot* FindCardSlot(const DriverPdev& pdev, int32_t slot) {
  const auto& slots = pdev.Model->MemoryCards;
  return slot >= 0 && slot < std::ssize(slots) ? &slots[slot] : nullptr;
}

int32_t QueryMemoryCardCaps(DriverPdev& pdev, RecordView record) {
  const auto cards = std::ranges::count_if(
      pdev.Model->MemoryCards, [](const MemoryCardSlot& slot) { return slot.Flags & kCardSlot; });
  PutWords(record, 2,
           {pdev.Param("MCFontEnabled"_param) != 0, pdev.Param("MCGraphEnabled"_param),
            pdev.Param("MCFontDel"_param), pdev.Param("MCGraphDel"_param),
            pdev.Param("MCCharLower"_param), pdev.Param("MCCharUpper"_param),
            pdev.Param("MCMaxFonts"_param), pdev.Param("MCMaxGraphs"_param),
            pdev.Param("MCHasStatus"_param), cards, 1, 1 + FirstMemoryCardSlot(pdev)});
  return kEscapeDone;
}

int32_t ListMemorySlots(DriverPdev& pdev, RecordView record) {
  for (int entry = 0; const int slot : ListCardNames(pdev, record)) {
    const MemoryCardSlot& card = pdev.Model->MemoryCards[slot];
    record.PutWord(266 + 2 * entry, card.SecondNumber);
    record.PutText(282 + kNameSize * entry, kNameSize, base::TextOf(card.Protocol));
    record.PutText(546 + kNameSize * entry, kNameSize, base::TextOf(card.Protocol2));
    ++entry;
  }
  return kEscapeDone;
}

int32_t ListMemoryCardImages(DriverPdev& pdev, RecordView record) {
  const RecordView paths = record.Part(266, kListedSlots * kPathSize);
  paths.Clear(0, paths.Size());
  for (int entry = 0; const int slot : ListCardNames(pdev, record))
    PutPath(paths, kPathSize * entry++,
            GetSlotImagePath(pdev.DevMode, slot, pdev.Model->DataFilePath));
  return kEscapeDone;
}

int32_t SetMemoryCardImage(DriverPdev& pdev, RecordView record) {
  enum Target { kDeviceContext = 0, kNameTable = 1 };
  constexpr int kNameTableAt = 1360;
  const int32_t slot = SlotOf(pdev, record);
  if (!FindCardSlot(pdev, slot)) return kEscapeRefused;
  const std::string name = BaseName(record.Text(4, kPathSize)).substr(0, kImageNameSize - 1);
  const int target = record.Short(516);
  if (target == kNameTable)
    record.PutText(kNameTableAt + kImageNameSize * slot, kImageNameSize, name);
  if (target == kDeviceContext || target == kNameTable || !NameImageInDevMode(record, slot, name))
    base::SetText(pdev.DevMode.Private.CardImages[slot], name);
  PutPath(record, 260, NewImagePath(pdev, name));
  return kEscapeDone;
}

int32_t FormatMemoryCard(DriverPdev& pdev, RecordView record) {
  const int32_t slot = SlotOf(pdev, record);
  const MemoryCardSlot* const card = FindCardSlot(pdev, slot);
  if (!card) return 0;
  SelectCard(pdev, slot);
  pdev.SetPageData(base::TextOf(card->Name));
  return SendModelEscape(pdev, "MCFormat"_slot);
}

int32_t QueryMemoryCardStatus(DriverPdev& pdev, RecordView record) {
  SelectCard(pdev, SlotOf(pdev, record));
  SendModelEscape(pdev, "MCStatus"_slot);
  return kEscapeDone;
}

}  // namespace thermdrv
