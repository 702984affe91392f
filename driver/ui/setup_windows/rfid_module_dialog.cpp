#include "driver/ui/setup_windows/rfid_module_dialog.h"

#include "driver/modeldb/text/numbers.h"
#include "driver/ui/exchange/exchange_client.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/setup_windows/frames.h"

namespace thermui {
namespace {

constexpr int kRetries = 185;
constexpr int kModuleOn = 167;
constexpr int kTagOffset = 191;
constexpr int32_t kLeastOffset = 260;
constexpr int32_t kMostSwitchedOffset = 2400;
constexpr char16_t kDocumentName[] = u"SENDING RFID";

}  // namespace

void RfidModuleDialog::Init() {
  if (!IsOneOf(Family(), 206, 223)) return;
  Window& window = Controls();
  SetDlgItemUnitName(window, 127, DevMode());
  ShowLength(kTagOffset, kLeastOffset);
  if (IsSwitched()) {
    for (const int list : {kRetries, 165}) FillListW(window, list, u"0|1|2|3|4|5|6|7|8|9", 0);
    FillListW(window, 164, Translate("Don't print|Print"), 0);
    FollowModuleSwitch();
  } else {
    FillListW(window, 190, u"1|2|4|8|16|32|64|128", 0);
    FillListW(window, 189, u"100|200|300|400|500", 0);
    FillListW(window, 184, u"64|96", 0);
    Check({197, 188, 186});
    SetNumber(kRetries, 0);
  }
}

void RfidModuleDialog::OnCommand(int control, Notification notification) {
  if (control == 162) Controls().End(kCancel);
  if (control == 145) IsSwitched() ? SendSwitchedSettings() : SendSettings();
  if (control == kRetries && Number(kRetries) != std::clamp(Number(kRetries), 0, 99))
    SetNumber(kRetries, std::clamp(Number(kRetries), 0, 99));
  if (control == kTagOffset && notification == Notification::FocusLost)
    ShowLength(kTagOffset, std::clamp(Length(kTagOffset), kLeastOffset,
                                      IsSwitched() ? kMostSwitchedOffset : 1600));
  if (!IsSwitched()) return;
  if (control == 160) ReadSettings();
  if (control == 161) Send(kDocumentName, Framed("RA,Rc:1"));
  FollowModuleSwitch();
}

void RfidModuleDialog::FollowModuleSwitch() const {
  Enable({kRetries, 164, 165, kTagOffset}, IsChecked(kModuleOn));
}

std::string RfidModuleDialog::Digit(int list, int first) const {
  return std::to_string(first + std::max(Selection(list), 0));
}

void RfidModuleDialog::SendSettings() const {
  const int power = CheckedRadio(Controls(), {197, 196, 195, 194, 193}, -1);
  std::string retries = GetDlgItemTextA(Controls(), kRetries);
  if (retries.size() == 1) retries.insert(0, 1, '0');
  if (retries.size() > 2) retries = "00";
  std::string command = "IPSPs:";
  if (power >= 0) command += std::to_string(power);
  command += ", Tb:" + Digit(184) + ", Mr:" + Digit(190);
  command += ", Ed:" + std::to_string(!IsChecked(186)) + ", Ec:" + retries;
  command += ", Es:" + std::to_string(IsChecked(192)) + ", Eo:" + std::to_string(!IsChecked(188));
  command += ", Pl:" + Digit(189, 1) + ", To:" + FormatDecimalPadded(Length(kTagOffset) / 10, 3);
  Send(kDocumentName, Framed(command + ';'));
}

void RfidModuleDialog::SendSwitchedSettings() const {
  const int32_t offset = std::clamp(Length(kTagOffset), kLeastOffset, kMostSwitchedOffset);
  std::string command = "RA";
  if (IsChecked(kModuleOn))
    command += "2,Bx:0,Ec:" + Digit(kRetries) + ",Ce:" + Digit(164) + ",Rt:" + Digit(165) +
               ",To:" + FormatDecimalPadded((offset + 5) / 10, 3) + ",Rs:";
  Send(kDocumentName, Framed(command + '0'));
  Controls().ShowMessage(
      Translate("Please restart the printer when changing the RFID Module setting."),
      Translate("Warning"), MessageIcon::Warning);
}

void RfidModuleDialog::ReadSettings() const {
  const WaitCursor busy(Controls());
  const ExchangeDocument document(Data().Printer);
  if (!document.Greeting()) return;
  const std::string reply =
      ExchangeWithPrinter(Data(), document, PassThrough("\001RB"), {.MinimumBytes = 1});
  if (reply.size() <= 2 || reply[0] != '\x02') return;
  const auto field = [&](std::string_view name, size_t digits) -> std::optional<int32_t> {
    const size_t start = reply.find(name);
    if (start == std::string::npos) return std::nullopt;
    return ParseDecimal(reply.substr(start + name.size(), digits));
  };
  Check({kModuleOn}, IsOneOf(reply[1], 2, '2'));
  for (const auto& [list, name] : {std::pair{kRetries, "Ec:"}, {164, "Ce:"}, {165, "Rt:"}})
    if (const auto digit = field(name, 1)) Controls().Select(list, *digit);
  if (const auto millimetres = field("To:", 3)) ShowLength(kTagOffset, *millimetres * 10);
}

}  // namespace thermui
