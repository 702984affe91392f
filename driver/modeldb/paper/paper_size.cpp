#include "driver/modeldb/paper/paper_size.h"

#include <algorithm>
#include <optional>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/paper/label_length.h"
#include "platform/names.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

constexpr int32_t kBeyondPrintable = 200;  // default excess of media over the printable size
constexpr int kLastFormNumber = 255;

uint16_t ToWord(int64_t length) {
  return static_cast<uint16_t>(std::clamp<int64_t>(length, 0, UINT16_MAX));
}

StockRecord MakePaper(int64_t width, int64_t height) {
  StockRecord paper;
  base::SetText(paper.Name, kUserDefinedName);
  paper.ID = kUserDefinedPaper;
  paper.Width = paper.PrintWidth = ToWord(width);
  paper.Height = paper.PrintHeight = ToWord(height);
  return paper;
}

struct SpoolerForm {
  int32_t Width;  // thousandths of a millimetre
  int32_t Height;
};

// Lists the spooler's forms; paper number N is the N-th form.
std::vector<SpoolerForm> EnumSpoolerForms(platform::Handle printer) {
  uint32_t needed = 0;
  uint32_t count = 0;
  if (platform::EnumFormsW(printer, 1, nullptr, 0, &needed, &count) ||
      platform::GetLastError() != platform::ERROR_INSUFFICIENT_BUFFER)
    return {};
  std::vector<uint64_t> buffer(needed / sizeof(uint64_t) + 1);
  if (!platform::EnumFormsW(printer, 1, buffer.data(), needed, &needed, &count)) return {};
  const auto* const first = reinterpret_cast<const platform::FORM_INFO_1*>(buffer.data());
  std::vector<SpoolerForm> forms;
  for (const platform::FORM_INFO_1& form : std::span(first, count))
    forms.push_back({form.Size.cx, form.Size.cy});
  return forms;
}

// Returns the stock with the 1-based index `stock` and sets its paper number; without such a stock,
// a custom paper of the DEVMODE's size.
StockRecord MakeUserDefinedPaper(std::vector<StockRecord>& stocks, const DriverDevMode* devMode,
                                 int stock) {
  if (stock >= 1 && static_cast<size_t>(stock) <= stocks.size()) {
    stocks[stock - 1].ID = static_cast<uint16_t>(kUserDefinedPaper + stock);
    return stocks[stock - 1];
  }
  if (!devMode) return MakePaper(0, 0);
  return MakePaper(GetDevModeParam(*devMode, "PageWidth"_param),
                   GetDevModeParam(*devMode, "PageHeight"_param));
}

// Finds the 1-based index of the DEVMODE's stock; the result is no valid index when there is none.
// A stored DEVMODE can be older than the list, so a stock's name counts more than its number.
int FindStock(const std::vector<StockRecord>& stocks, const platform::DEVMODEW& devMode) {
  const int numbered = devMode.dmPaperSize - kUserDefinedPaper;
  const std::u16string_view name = base::TextOf(devMode.dmFormName);
  const bool isNamed = (devMode.dmFields & platform::DM_FORMNAME) && !name.empty() &&
                       name != base::DecodeBytes(kUserDefinedName);
  const auto hasName = [&](const StockRecord& stock) {
    constexpr size_t kLongestFormName = std::extent_v<decltype(devMode.dmFormName)> - 1;
    return platform::SameName(
        base::DecodeBytes(base::TextOf(stock.Name)).substr(0, kLongestFormName), name);
  };
  const bool exists = numbered >= 1 && static_cast<size_t>(numbered) <= stocks.size();
  if (!isNamed || (exists && hasName(stocks[numbered - 1]))) return numbered;
  const auto found = std::ranges::find_if(stocks, hasName);
  return found == stocks.end() ? 0 : static_cast<int>(found - stocks.begin()) + 1;
}

struct ChosenPaper {
  StockRecord Paper;
  PaperSource Source;
};

ChosenPaper ChoosePaper(platform::Handle printer, PrinterModel& model,
                        const DriverDevMode& devMode) {
  const int number = devMode.Public.dmPaperSize;
  const bool numbered = devMode.Public.dmFields & platform::DM_PAPERSIZE;
  PaperSource source = PaperSource::FormOrSize;
  if (numbered && number >= 1 && number <= kLastFormNumber) {
    const std::vector<SpoolerForm> forms = EnumSpoolerForms(printer);
    if (static_cast<size_t>(number) <= forms.size())
      return {MakePaper(forms[number - 1].Width / 100, forms[number - 1].Height / 100), source};
    source = PaperSource::UnknownForm;
  } else if (numbered) {
    const int stock = number > kUserDefinedPaper ? FindStock(model.Stocks, devMode.Public) : 0;
    if (stock >= 1 && static_cast<size_t>(stock) <= model.Stocks.size())
      return {MakeUserDefinedPaper(model.Stocks, &devMode, stock), PaperSource::Stock};
  }
  if (IsSigned(devMode)) return {MakeUserDefinedPaper(model.Stocks, &devMode, 0), source};
  return {MakePaper(model.Capabilities["MaxWidth"_param], model.Capabilities["MaxHeight"_param]),
          source};
}

// Adds the excess that the print head cannot reach to two opposite margins. `mode` is the model's
// HorzUAMode or VertUAMode.
void WidenMargins(DriverDevMode& devMode, int firstMargin, int secondMargin, int32_t excess,
                  int32_t mode, int32_t fixed) {
  const int32_t first = GetDevModeParam(devMode, firstMargin);
  const int32_t second = GetDevModeParam(devMode, secondMargin);
  const auto upToFixed = [&](int32_t margin) {
    return static_cast<int32_t>(std::clamp<int64_t>(int64_t{fixed} - margin, 0, excess));
  };
  int32_t toFirst = 0;
  switch (mode) {
    case 0:
      break;
    case 1:
      toFirst = upToFixed(first);
      break;
    case 2:
      toFirst = excess - upToFixed(second);
      break;
    case 3:
      toFirst = excess / 2;
      break;
    default:
      return;
  }
  const auto widen = [&](int margin, int32_t width, int32_t by) {
    SetDevModeParam(devMode, margin, static_cast<int32_t>(int64_t{width} + by));
  };
  widen(firstMargin, first, toFirst);
  widen(secondMargin, second, excess - toFirst);
}

int32_t Printable(const DriverDevMode& devMode, int32_t size, int firstMargin, int secondMargin) {
  return static_cast<int32_t>(std::clamp<int64_t>(int64_t{size} -
                                                      GetDevModeParam(devMode, firstMargin) -
                                                      GetDevModeParam(devMode, secondMargin),
                                                  INT16_MIN, UINT16_MAX));
}

int32_t FitWidth(const PrinterModel& model, DriverDevMode& devMode, int32_t width) {
  const auto& capabilities = model.Capabilities;
  int32_t printable = capabilities["MaxWidth"_param];
  int32_t widest = capabilities["MaxMediaWidth"_param];
  // The second half of this print head prints the back of the label, so half the width is left.
  if (IsPrivateMode(devMode) && capabilities["PrinterType"_param] == 850 &&
      capabilities["NumColorsSide2"_param] == 1) {
    printable /= 2;
    widest /= 2;
  }
  if (widest == 0) widest = printable + kBeyondPrintable;
  const int32_t narrowest = capabilities["MinWidth"_param];
  const int32_t fitted = width < narrowest ? narrowest : std::min(width, widest);
  const int32_t excess =
      Printable(devMode, fitted, "LeftMargin"_param, "RightMargin"_param) - printable;
  if (excess > 0)
    WidenMargins(devMode, "LeftMargin"_param, "RightMargin"_param, excess,
                 capabilities["HorzUAMode"_param], capabilities["FixedHorzUA"_param]);
  return fitted;
}

int32_t FitHeight(const PrinterModel& model, DriverDevMode& devMode, int32_t height) {
  constexpr int kFamilyWithoutReserve = 502;
  const auto& capabilities = model.Capabilities;
  const int32_t printable =
      IsSigned(devMode) ? GetMaxLabelLength(&model, &devMode) : capabilities["MaxHeight"_param];
  int32_t longest = capabilities["MaxMediaLength"_param];
  if (longest == 0) {
    const bool reserve = capabilities["AdvancedDlg"_param] != kFamilyWithoutReserve;
    longest = printable + (reserve ? kBeyondPrintable : 0);
  }
  const int32_t shortest = capabilities["MinHeight"_param];
  const int32_t fitted = height < shortest ? shortest : height > longest ? printable : height;
  const int32_t excess =
      Printable(devMode, fitted, "TopMargin"_param, "BottomMargin"_param) - printable;
  const int32_t mode = capabilities["VertUAMode"_param];
  if (excess > 0 && mode != 3)
    WidenMargins(devMode, "TopMargin"_param, "BottomMargin"_param, excess, mode,
                 capabilities["FixedVertUA"_param]);
  return fitted;
}

}  // namespace

PaperSource ResolvePaperSize(platform::Handle printer, PrinterModel* model,
                             DriverDevMode* devMode) {
  if (!model || !devMode) return PaperSource::NoModel;
  const ChosenPaper chosen = ChoosePaper(printer, *model, *devMode);
  const int32_t width = FitWidth(*model, *devMode, chosen.Paper.Width);
  const int32_t height = FitHeight(*model, *devMode, chosen.Paper.Height);
  SetDevModeParam(*devMode, "PageWidth"_param, width);
  SetDevModeParam(*devMode, "PageHeight"_param, height);

  platform::DEVMODEW& common = devMode->Public;
  base::SetText(common.dmFormName, base::DecodeBytes(base::TextOf(chosen.Paper.Name)));
  common.dmPaperSize = static_cast<int16_t>(chosen.Paper.ID);
  common.dmFields |= platform::DM_FORMNAME | platform::DM_PAPERLENGTH | platform::DM_PAPERWIDTH |
                     platform::DM_PAPERSIZE;
  return chosen.Source;
}

}  // namespace thermdrv
