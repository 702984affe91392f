// The page that sets what each of the printer's memory slots is used for and which card is in it.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class PrinterMemoryPage : public Page {
 public:
  explicit PrinterMemoryPage(PageData& data) : Page(data, kPrinterMemoryPage) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification notification) override;

  const MemoryCardSlot& Slot(int slot) const { return Model().MemoryCards[slot]; }
  bool Exists(int slot) const { return Slot(slot).Size != 0; }
  int32_t ChosenType(int slot) const;
  // Returns the name of the card that is chosen for the slot, or an empty string.
  std::string ChosenCard(int slot) const;
  int CountSlotsOf(int32_t types) const;

  void InitSlot(int slot) const;
  void FillSlotTypes(int slot) const;
  void FillCardList(int slot) const;
  void UpdateSlot(int slot) const;
  void ShowSlotSize(int slot) const;
  void UseDefaultProduction() const;
  void OnCardChosen(int slot) const;
  void WarnOfConflicts() const;
  void Warn(int text) const;
  void RunOrganizer() const;
  void RunDownloader() const;
  void ConnectAssignedCards() const;
  bool MayLackProduction();

  bool FHasAskedAboutProduction = false;
};

}  // namespace thermui
