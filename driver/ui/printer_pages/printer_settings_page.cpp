#include "driver/ui/printer_pages/printer_settings_page.h"

#include <algorithm>

#include "driver/ui/printer/printer_values.h"

namespace thermui {
namespace {

// The switches with three values: 0, 1 or -1 for the model's own value.
constexpr struct {
  const char* Name;
  int Default, Off, On;
} kChoices[] = {{"UseVectorFonts", 102, 103, 104},
                {"SubstituteLines", 106, 108, 107},
                {"SpoolMode", 110, 111, 112}};

constexpr struct {
  const char* Name;
  int Box;
} kBoxes[] = {{"OptimizeTextOutput", 118}, {"ForceDriverSettings", 120}};

// With a negative number, the model decides. Its absolute value is the user's last number.
constexpr char kNumZeros[] = "NumZeros";
constexpr int kDefaultZeros = 114, kOwnZeros = 115, kZeroCount = 116;
constexpr int32_t kMostZeros = 2048;

}  // namespace

void PrinterSettingsPage::Init() {
  Window& window = Controls();
  for (const auto& choice : kChoices)
    CheckRadio(window, {choice.Default, choice.Off, choice.On},
               std::clamp(ReadPrinterSwitch(Data().Printer, choice.Name).value_or(-1), -1, 1) + 1);
  for (const auto& box : kBoxes) window.SetChecked(box.Box, StoredOrModel(box.Name) != 0);
  const int32_t zeros = StoredOrModel(kNumZeros);
  window.SetText(kZeroCount, Decimal(std::abs(int64_t{zeros})));
  CheckRadio(window, {kDefaultZeros, kOwnZeros}, zeros >= 0);
  EnableControls(window, {113, kDefaultZeros, kOwnZeros, 117}, Capability("NumZeros"_param) > 0);
  EnableZeroCount();
}

void PrinterSettingsPage::Apply() {
  const Window& window = Controls();
  PrinterDataChange change;
  bool differs = false;
  const auto set = [&](const char* name, int32_t value) {
    differs = differs || ReadPrinterSwitch(Data().Printer, name) != value;
    change.SetSwitch(name, value);
  };
  for (const auto& choice : kChoices)
    set(choice.Name, CheckedRadio(window, {choice.Off, choice.On}, -1));
  for (const auto& box : kBoxes) set(box.Name, window.IsChecked(box.Box));
  if (window.IsEnabled(kOwnZeros)) {
    const int32_t zeros = std::clamp(GetDlgItemInt(window, kZeroCount), 1, kMostZeros);
    set(kNumZeros, window.IsChecked(kOwnZeros) ? zeros : -zeros);
  }
  if (differs) CheckStored(change.Store(Data().Printer));
}

void PrinterSettingsPage::OnCommand(int, Notification) {
  EnableZeroCount();
}

// These switches have the same names as the capabilities that they override.
int32_t PrinterSettingsPage::StoredOrModel(const char* name) const {
  return ReadPrinterSwitch(Data().Printer, name).value_or(Capability(GetParamIdByName(name)));
}

void PrinterSettingsPage::EnableZeroCount() {
  Controls().Enable(kZeroCount, Controls().IsEnabled(kOwnZeros) && Controls().IsChecked(kOwnZeros));
}

}  // namespace thermui
