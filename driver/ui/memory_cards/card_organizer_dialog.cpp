#include "driver/ui/memory_cards/card_organizer_dialog.h"

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/text/fields.h"
#include "driver/ui/frame/file_errors.h"
#include "driver/ui/memory_cards/card_details_dialog.h"
#include "driver/ui/memory_cards/card_files.h"

namespace thermui {
namespace {

constexpr int kCards = 105;
constexpr int kInstall = 107;
constexpr int kUninstall = 108;
constexpr int kUpdate = 111;
constexpr int kDetails = 112;
constexpr char kTask[] = "managing memory cards";

}  // namespace

void CardOrganizerDialog::OnCommand(int control, Notification notification) {
  const std::string card = SelectedCard();
  if (control == kInstall) return ChooseAndInstall();
  if (control == kCards) ShowSelectedCard();
  if (card.empty()) return;
  if (control == kDetails || notification == Notification::DoubleClicked)
    CardDetailsDialog(Data(), card).ShowModal(Controls());
  if (control == kUpdate) Install(ReadCardValue(ResolveCardImage(Data(), card), "ORGNAME"));
  if (control == kUninstall) Uninstall(card);
}

std::string CardOrganizerDialog::SelectedCard() const {
  return base::ToUtf8(Controls().ItemText(kCards, Controls().Selection(kCards)));
}

void CardOrganizerDialog::FillCards(std::string_view selected) const {
  Window& window = Controls();
  window.ClearItems(kCards);
  for (const std::string& name : ListCardNames(Data())) window.AddItem(kCards, base::ToUtf16(name));
  for (int i = 0; i < window.ItemCount(kCards); ++i)
    if (window.ItemText(kCards, i) == base::ToUtf16(selected)) window.Select(kCards, i);
  ShowSelectedCard();
}

void CardOrganizerDialog::ShowSelectedCard() const {
  const std::string card = SelectedCard();
  const CardStatus status = GetCardStatus(Data(), card);
  const bool hasCard = status != CardStatus::NoCard;
  const std::string source =
      hasCard ? ReadCardValue(ResolveCardImage(Data(), card), "ORGNAME") : "";
  Controls().SetText(104, hasCard ? LoadResString(static_cast<int>(status)) : u"");
  Controls().SetText(110, hasCard && source.empty() ? u"?" : base::ToUtf16(source));
  Controls().Enable(kUpdate, status == CardStatus::SourceNewer);
  EnableControls(Controls(), {kUninstall, kDetails}, hasCard);
}

void CardOrganizerDialog::ChooseAndInstall() const {
  const std::optional<std::u16string> chosen =
      Controls().ChooseFile({Translate("Memory card files (*.MMF *.mmf);;All files (*)")});
  if (!chosen) return;
  const std::string source = base::ToUtf8(*chosen);
  const std::string card = CardNameOf(source);
  const bool exists = std::ranges::any_of(ListCardNames(Data()), [&](const std::string& name) {
    return CompareNoCase(name, card) == 0 || CompareNoCase(name, card + "(0)") == 0;
  });
  if (!exists ||
      Controls().AskYesNo(Translate("Card already exists. Overwrite?"), Translate("Driver")))
    Install(source);
}

void CardOrganizerDialog::Install(const std::string& source) const {
  ShowFileError(Controls(), InstallCardImage(Data(), source), kTask);
  FillCards(CardNameOf(source));
}

void CardOrganizerDialog::Uninstall(const std::string& name) const {
  if (!Controls().AskYesNo(Translate("Are you sure?"), Translate("Warning"))) return;
  for (auto& connected : DevMode().Private.CardImages) {
    if (base::TextOf(connected) != name) continue;
    if (!Controls().AskYesNo(Translate("Card is assigned. Do you still want to delete it?"),
                             Translate("Driver")))
      return;
    base::SetText(connected, "");
  }
  ShowFileError(Controls(), DeleteCardImage(Data(), name), kTask);
  FillCards({});
}

}  // namespace thermui
