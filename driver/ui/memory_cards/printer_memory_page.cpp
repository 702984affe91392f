#include "driver/ui/memory_cards/printer_memory_page.h"

#include <utility>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/ui/memory_cards/card_details_dialog.h"
#include "driver/ui/memory_cards/card_files.h"
#include "driver/ui/memory_cards/card_organizer_dialog.h"
#include "driver/ui/memory_cards/font_downloader.h"

namespace thermui {
namespace {

constexpr int kSlots[] = {0, 1, 2, 3};
constexpr int kOrganizer = 200;
constexpr int kDefaultProduction = 201;
constexpr int kDownloader = 202;
constexpr int kDownloaderEnded = 1005;

// The control numbers of the first slot; those of the other slots follow.
enum SlotControl {
  kTypeList = 210,
  kCardList = 220,
  kCardLabel = 230,
  kSizeEdit = 240,
  kSizeLabel = 250,
  kCaption = 260,
  kDetails = 270,
  kRange = 280,
  kDescription = 290,
};

constexpr int32_t kExpansion = kModuleSlot;
constexpr int32_t kProduction = kMemorySlot;

struct SlotType {
  int32_t Flag;
  int Name;  // resource strings
  int Description;
};
constexpr SlotType kSlotTypes[] = {{0, 160, 176}, {1, 161, 177},  {2, 162, 178},  {4, 163, 179},
                                   {8, 164, 180}, {16, 165, 181}, {32, 353, 355}, {64, 354, 356}};

int TypeParam(int slot) {
  return "MCSlotType1"_param + slot;
}

int SizeParam(int slot) {
  return "MCSlotSize1"_param + slot;
}

}  // namespace

void PrinterMemoryPage::Init() {
  Window& window = Controls();
  window.SetChecked(kDefaultProduction, Param("DefaultProduction"_param) != 0);
  window.Show(kDefaultProduction, Capability("AutoProduction"_param) != 0);
  window.Show(kDownloader, HasFontDownloader(Data()));
  window.Show(kOrganizer, false);
  for (const int slot : kSlots) InitSlot(slot);
  UseDefaultProduction();
  FHasAskedAboutProduction = false;
}

void PrinterMemoryPage::InitSlot(int slot) const {
  Window& window = Controls();
  const bool takesCards = Slot(slot).Flags & kCardSlot;
  if (takesCards) window.Show(kOrganizer, true);
  ShowControls(window, {kCardList + slot, kCardLabel + slot, kDetails + slot}, takesCards);
  if (!Exists(slot)) {
    EnableControls(window, {kTypeList + slot, kCardList + slot, kDetails + slot, kSizeEdit + slot},
                   false);
    ShowControls(window, {kSizeEdit + slot, kSizeLabel + slot, kRange + slot}, false);
    for (const int text : {kCaption, kDescription})
      window.SetText(text + slot, Translate("<Not available>"));
    return;
  }
  window.SetText(kCaption + slot, TranslateModelText(base::TextOf(Slot(slot).Name)));
  window.SetText(kRange + slot, u"0.." + Decimal(Slot(slot).Size / 1024) + u" KB");
  FillSlotTypes(slot);
  FillCardList(slot);
  UpdateSlot(slot);
}

void PrinterMemoryPage::FillSlotTypes(int slot) const {
  Controls().ClearItems(kTypeList + slot);
  for (const SlotType& type : kSlotTypes)
    if (type.Flag == 0 || Slot(slot).Flags & type.Flag)
      Controls().AddItem(kTypeList + slot, LoadResString(type.Name), type.Flag);
  Controls().Select(kTypeList + slot, 0);
  SelectItemData(Controls(), kTypeList + slot, Param(TypeParam(slot)));
}

void PrinterMemoryPage::FillCardList(int slot) const {
  Controls().ClearItems(kCardList + slot);
  Controls().AddItem(kCardList + slot, Translate(" <none>"));
  for (const std::string& name : ListCardNames(Data()))
    Controls().AddItem(kCardList + slot, base::ToUtf16(name));
}

int32_t PrinterMemoryPage::ChosenType(int slot) const {
  return SelectedItemData(Controls(), kTypeList + slot);
}

std::string PrinterMemoryPage::ChosenCard(int slot) const {
  return Controls().Selection(kCardList + slot) < 1
             ? ""
             : base::ToUtf8(Controls().Text(kCardList + slot));
}

int PrinterMemoryPage::CountSlotsOf(int32_t types) const {
  return static_cast<int>(
      std::ranges::count_if(kSlots, [&](int slot) { return (ChosenType(slot) & types) != 0; }));
}

void PrinterMemoryPage::UpdateSlot(int slot) const {
  Window& window = Controls();
  const int32_t chosen = ChosenType(slot);
  for (const SlotType& type : kSlotTypes)
    if (type.Flag == chosen) window.SetText(kDescription + slot, LoadResString(type.Description));
  const int list = kCardList + slot;
  const std::u16string stored = base::ToUtf16(base::TextOf(DevMode().Private.CardImages[slot]));
  window.Enable(list, chosen == kCardSlot);
  window.Select(list, 0);
  for (int i = 1; chosen == kCardSlot && i < window.ItemCount(list); ++i)
    if (window.ItemText(list, i) == stored) window.Select(list, i);
  ShowSlotSize(slot);
}

void PrinterMemoryPage::ShowSlotSize(int slot) const {
  Window& window = Controls();
  const int32_t type = ChosenType(slot);
  const std::string card = ChosenCard(slot);
  window.Enable(kSizeEdit + slot, type != kCardSlot);
  window.Enable(kDetails + slot, !card.empty());
  SetDlgItemInt(window, kSizeEdit + slot,
                card.empty() ? Param(SizeParam(slot))
                             : static_cast<int32_t>(CardKilobytes(ResolveCardImage(Data(), card))));
  const bool isFixedExpansion = slot == 0 && Slot(slot).Flags & kOverlay;
  ShowControls(
      window, {kSizeEdit + slot, kSizeLabel + slot, kRange + slot},
      type == kCardSlot || type == kProduction || (type == kExpansion && !isFixedExpansion));
}

void PrinterMemoryPage::UseDefaultProduction() const {
  const bool isDefault = Controls().IsChecked(kDefaultProduction);
  for (const int slot : {0, 1}) Controls().Enable(kTypeList + slot, Exists(slot) && !isDefault);
  SetParam("DefaultProduction"_param, isDefault);
}

void PrinterMemoryPage::OnCommand(int control, Notification) {
  if (control == kOrganizer) RunOrganizer();
  if (control == kDefaultProduction) UseDefaultProduction();
  if (control == kDownloader) RunDownloader();
  if (control == kDownloaderEnded) ConnectAssignedCards();
  for (const int slot : kSlots) {
    if (control == kCardList + slot) OnCardChosen(slot);
    if (control == kDetails + slot)
      CardDetailsDialog(Data(), ChosenCard(slot)).ShowModal(Controls());
    if (control != kTypeList + slot) continue;
    UpdateSlot(slot);
    WarnOfConflicts();
    Data().Send(kOptionsPage, kClampHeight);
    FHasAskedAboutProduction = false;
  }
}

void PrinterMemoryPage::OnCardChosen(int slot) const {
  ShowSlotSize(slot);
  const std::string card = ChosenCard(slot);
  if (card.empty()) return;
  base::SetText(DevMode().Private.CardImages[slot], card);
  if (GetDlgItemInt(Controls(), kSizeEdit + slot) > Slot(slot).Size / 1024) Warn(183);
}

void PrinterMemoryPage::WarnOfConflicts() const {
  if (CountSlotsOf(kProduction) > 1) Warn(184);
  if (CountSlotsOf(kExpansion) > 1) Warn(185);
  if (CountSlotsOf(kExpansion) > 0 && CountSlotsOf(kOverlay) > 0) Warn(186);
}

void PrinterMemoryPage::Warn(int text) const {
  Controls().ShowMessage(LoadResString(text), Translate("Driver"), MessageIcon::Warning);
}

void PrinterMemoryPage::RunOrganizer() const {
  CardOrganizerDialog(Data()).ShowModal(Controls());
  for (const int slot : kSlots) {
    if (!Exists(slot)) continue;
    FillCardList(slot);
    UpdateSlot(slot);
  }
}

void PrinterMemoryPage::RunDownloader() const {
  const auto ended = StartFontDownloader(Data());
  if (!ended) return;
  Controls().SendWhen(kDownloaderEnded, [ended] {
    return ended->wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  });
}

void PrinterMemoryPage::ConnectAssignedCards() const {
  const std::array<std::string, 4> cards = TakeAssignedCards(Data());
  auto next = cards.begin();
  for (const int slot : kSlots) {
    if (!(Slot(slot).Flags & kCardSlot)) continue;
    const std::string& card = *next++;
    if (card.empty()) continue;
    base::SetText(DevMode().Private.CardImages[slot], card);
    SetParam(TypeParam(slot), kCardSlot);
    InitSlot(slot);
  }
}

// The user is asked once for each change of a slot's type.
bool PrinterMemoryPage::MayLackProduction() {
  const bool couldHaveOne = std::ranges::any_of(
      kSlots, [&](int slot) { return Exists(slot) && Slot(slot).Flags & kProduction; });
  if (!couldHaveOne || CountSlotsOf(kProduction) > 0 ||
      std::exchange(FHasAskedAboutProduction, true))
    return true;
  return Controls().AskYesNo(
      Translate("Production card not defined. Graphics elements will not be printed. Proceed?"),
      Translate("Driver"));
}

void PrinterMemoryPage::Apply() {
  if (!MayLackProduction()) {
    // The sheet's OK applies the page once more, which would store what the user has just refused.
    for (const int slot : kSlots) InitSlot(slot);
    return;
  }
  for (const int slot : kSlots) {
    const std::string card = ChosenCard(slot);
    base::SetText(DevMode().Private.CardImages[slot], card);
    if (!Exists(slot)) continue;
    SetParam(TypeParam(slot), ChosenType(slot));
    if (card.empty())
      SetParam(SizeParam(slot),
               std::min(GetDlgItemUnsigned(Controls(), kSizeEdit + slot), Slot(slot).Size / 1024));
  }
  Data().Send(kOptionsPage, kClampHeight);
}

}  // namespace thermui
