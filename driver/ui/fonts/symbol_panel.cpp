#include "driver/ui/fonts/symbol_panel.h"

#include "base/text.h"
#include "driver/modeldb/text/numbers.h"

namespace thermui {

void SymbolPanel::FillNumbers(int list, const std::vector<int32_t>& numbers, int digits) const {
  FWindow.ClearItems(list);
  for (const int32_t number : numbers)
    FWindow.AddItem(list, base::ToUtf16(FormatDecimalPadded(number, digits)), number);
  FWindow.Select(list, 0);
}

std::vector<int32_t> SymbolPanel::Range(int32_t first, int32_t last) {
  constexpr size_t kMostItems = 1000;
  std::vector<int32_t> numbers;
  for (int64_t number = first; number <= last && numbers.size() < kMostItems; ++number)
    numbers.push_back(static_cast<int32_t>(number));
  return numbers;
}

int16_t SymbolPanel::Selected(int list, int16_t none) const {
  return static_cast<int16_t>(SelectedItemData(FWindow, list, none));
}

void CheckEnabledRadio(Window& window, ControlList radios, int index) {
  const int count = static_cast<int>(radios.size());
  for (int step = 0; step < count; ++step)
    if (const int tried = (index + step) % count; window.IsEnabled(radios.begin()[tried]))
      return CheckRadio(window, radios, tried);
  CheckRadio(window, radios, index);
}

}  // namespace thermui
