#include "driver/ui/setup_windows/register_panel.h"

#include <chrono>
#include <ctime>

#include "driver/modeldb/text/numbers.h"
#include "driver/ui/exchange/printer_readouts.h"
#include "driver/ui/printer/spooler_info.h"

namespace thermui {
namespace {

constexpr int kSend = 178;
constexpr int kRead = 311;
constexpr int kDate = 449;
constexpr int kTime = 452;
constexpr int kErrorMessage = 459;
constexpr int kErrorDetail = 461;

constexpr std::pair<const char*, int> kRegisters[] = {
    {"R17", 402},   {"R04", 405},   {"R00", 408}, {"R20", 411},   {"R08", 414}, {"R15", 417},
    {"R02", 419},   {"R79", 421},   {"R56", 423}, {"R7403", 425}, {"R46", 427}, {"R28", 431},
    {"R22", 465},   {"R7501", 429}, {"R27", 433}, {"R25", 467},   {"R21", 455}, {"ZRP", 457},
    {"R03", kDate}, {"R18", kTime}, {"R78", 463}};

bool IsUnreachable(const std::optional<std::string>& greeting) {
  constexpr std::string_view kFailed = "VLMFailed";
  if (!greeting) return true;
  const size_t start = greeting->find(kFailed);
  return start != std::string::npos &&
         ParseDecimal(greeting->substr(start + kFailed.size())) == platform::ERROR_OPEN_FAILED;
}

void ShowErrorLine(Window& window, int control, std::optional<std::string_view> text) {
  window.Enable(control, text.has_value());
  SetDlgItemTextA(window, control, text.value_or(""));
}

// The printer's list contains a number, a message and a detail for each error. The message and the
// detail each end with a vertical tab.
void ShowErrorTexts(Window& window, int32_t error, std::string_view list) {
  constexpr size_t kHead = 3, kTail = 6;
  if (list.size() < kTail) return;
  const std::string number = FormatDecimalPadded(error, 3);
  const size_t start = list.find(number, kHead);
  if (start == std::string_view::npos) return;
  std::string_view texts = list.substr(start + number.size());
  texts.remove_suffix(std::min(kTail, texts.size()));
  const std::string_view message = texts.substr(0, texts.find('\v'));
  texts.remove_prefix(std::min(message.size() + 1, texts.size()));
  ShowErrorLine(window, kErrorMessage, ('[' + number + "] ").append(message));
  ShowErrorLine(window, kErrorDetail, texts.substr(0, texts.find('\v')));
}

void ShowErrorState(Window& window, const ExchangeDocument& document) {
  const std::optional<std::string> state = QueryPassThroughValue(document, "R99");
  if (const int32_t error = ParseDecimal(state.value_or("")); error > 0)
    return ShowErrorTexts(window, error, QueryPassThroughValue(document, "R881000").value_or(""));
  ShowErrorLine(window, kErrorDetail, std::nullopt);
  window.Enable(kErrorMessage, state.has_value());
  window.SetText(kErrorMessage, state ? Translate("No error") : u"");
}

void ReadRegisters(const SetupWindow& panel) {
  Window& window = panel.Controls();
  const ExchangeDocument document(panel.Data().Printer);
  if (IsUnreachable(document.Greeting()))
    window.ShowMessage(Translate("Printer could not be reached."), Translate("Warning"),
                       MessageIcon::Warning);
  const WaitCursor busy(window);
  for (const auto& [name, control] : kRegisters)
    ShowPassThroughValue(window, document, name, control);
  ShowErrorState(window, document);
  window.Enable(kSend, window.IsEnabled(402));
}

void SendRegisters(const SetupWindow& panel) {
  const Window& window = panel.Controls();
  const auto send = [&](const char16_t* name, const std::string& command) {
    const std::string payload = '\033' + command;
    panel.Send(name, "~1" + FormatDecimalPadded(static_cast<int32_t>(payload.size()), 6) + payload);
  };
  const auto sendNumber = [&](const char16_t* name, const char* command, int edit) {
    if (const auto number = FindDlgItemInt(window, edit); number && *number >= 0)
      send(name, command + FormatDecimalPadded(*number, 3));
  };
  const auto part = [&](int edit, size_t start, size_t count) {
    const std::string text = GetDlgItemTextA(window, edit);
    return text.substr(std::min(start, text.size()), count);
  };
  send(u"AC clear errors", "X491");
  send(u"AC settings1",
       "X01" + part(kDate, 0, 2) + part(kDate, 3, 2) + part(kDate, 6, 4) + part(kDate, 2, 1));
  send(u"AC settings2", "X00" + part(kTime, 0, 2) + part(kTime, 3, 2) + part(kTime, 6, 2));
  sendNumber(u"AC settings3", "S", 402);
  sendNumber(u"AC settings4", "X07", 405);
  send(u"AC settings5", "X53" + std::to_string(window.Selection(421)));
  send(u"AC settings6", "X45" + std::to_string(window.Selection(425)));
  send(u"AC settings7", "X62" + std::to_string(window.Selection(463)));
  send(u"AC settings8", 'P' + part(408, 0, 4));
}

// The commands are sent as jobs, so the port cannot be used until the last one has been sent.
void ReadBackWhenSent(const SetupWindow& panel) {
  using Clock = std::chrono::steady_clock;
  const auto earliest = Clock::now() + std::chrono::milliseconds(500);
  panel.Disable({kSend});
  panel.Controls().SendWhen(kRead, [earliest, printer = panel.Data().Printer] {
    return Clock::now() >= earliest && !HasJobs(printer);
  });
}

void ShowNow(Window& window, int edit, const char* format) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  char text[32];
  std::strftime(text, sizeof text, format, localtime_r(&now, &local));
  SetDlgItemTextA(window, edit, text);
}

}  // namespace

void InitRegisterPanel(const SetupWindow& window) {
  window.FillList(463, 583, 0);
  window.FillList(421, 584, 0);
  window.FillList(425, 585, 0);
  ReadRegisters(window);
}

void OnRegisterPanelCommand(const SetupWindow& window, int control) {
  if (control == kSend) {
    SendRegisters(window);
    ReadBackWhenSent(window);
  }
  if (control == kRead) ReadRegisters(window);
  if (control == 450) ShowNow(window.Controls(), kDate, "%d/%m/%Y");
  if (control == 453) ShowNow(window.Controls(), kTime, "%H:%M:%S");
}

}  // namespace thermui
