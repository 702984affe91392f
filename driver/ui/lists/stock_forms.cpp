#include "driver/ui/lists/stock_forms.h"

#include <set>

namespace thermui {
namespace {

constexpr char kFormsValue[] = "Forms";
constexpr int32_t kRegistered = 2;
constexpr uint32_t kUserForm = 0, kPrinterForm = 2;

std::u16string FormName(const StockRecord& stock) {
  return StockName(stock).substr(0, kLongestFormName);
}

void SetFormsValue(platform::Handle printer, int32_t value) {
  PrinterDataChange change;
  change.SetSwitch(kFormsValue, value);
  change.Store(printer);
}

std::set<std::u16string> UserForms(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  uint32_t needed = 0, count = 0;
  while (!platform::EnumFormsW(printer, 1, buffer.data(), static_cast<uint32_t>(buffer.size()),
                               &needed, &count)) {
    if (platform::GetLastError() != platform::ERROR_INSUFFICIENT_BUFFER) return {};
    buffer.resize(needed);
  }
  std::set<std::u16string> names;
  for (const auto& form : std::span(reinterpret_cast<platform::FORM_INFO_1*>(buffer.data()), count))
    if (form.Flags == kUserForm) names.insert(form.pName);
  return names;
}

}  // namespace

void RegisterStockForms(platform::Handle printer, const StockList& stocks) {
  if (stocks.empty() || ReadPrinterSwitch(printer, kFormsValue).value_or(0) > 0) return;
  constexpr int32_t kPerTenth = 100;  // thousandths of a millimetre
  std::vector<std::u16string> names;
  names.reserve(stocks.size());  // the forms contain pointers to the names
  std::vector<platform::FORM_INFO_1> forms;
  for (const StockRecord& stock : stocks) {
    const int32_t width = stock.Width * kPerTenth, height = stock.Height * kPerTenth;
    forms.push_back({kPrinterForm,
                     names.emplace_back(FormName(stock)).c_str(),
                     {width, height},
                     {0, 0, width, height}});
  }
  platform::AddFormsW(printer, forms);  // ignores forms without a size
  SetFormsValue(printer, kRegistered);
}

void UpgradeStockForms(platform::Handle printer, const StockList& stocks) {
  int32_t state = ReadPrinterSwitch(printer, kFormsValue).value_or(0);
  const std::set<std::u16string> userForms = UserForms(printer);
  if (state != 0 && !userForms.empty()) {
    for (const StockRecord& stock : stocks)
      if (userForms.contains(FormName(stock)))
        platform::DeleteFormW(printer, FormName(stock).c_str());
    state = 0;
  }
  SetFormsValue(printer, state);
  RegisterStockForms(printer, stocks);
}

}  // namespace thermui
