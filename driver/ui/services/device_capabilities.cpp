#include "driver/ui/services/device_capabilities.h"

#include <cstring>

#include "base/fixed_text.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/printer/devmode_acceptance.h"
#include "driver/ui/printer/label_limits.h"
#include "platform/names.h"

namespace thermui {
namespace {

using namespace platform;

constexpr int32_t kFailed = -1;

struct Pair {
  int32_t X, Y;
};

template <size_t kLength>
struct NameField {
  explicit NameField(std::u16string_view name) { base::SetText(Text, name); }
  char16_t Text[kLength];
};

// The result of a query and the data for the caller's buffer.
struct Answer {
  Answer(int32_t result) : Result(result) {}
  template <typename Item>
  Answer(int32_t result, const Item& item) : Result(result) {
    Append(item);
  }

  template <typename Item>
  void Append(const Item& item) {
    Output.append(reinterpret_cast<const char*>(&item), sizeof item);
  }

  int32_t Result;
  std::string Output;
};

Answer Extent(int32_t width, int32_t height) {
  const auto word = [](int32_t length) { return std::clamp<int32_t>(length, 0, INT16_MAX); };
  return {word(width) | word(height) << 16, Pair{width, height}};
}

Answer Papers(uint16_t capability, const PrinterModel& model, const DriverDevMode& devMode) {
  const StockList papers = EnumFittingStocks(model, devMode);
  Answer answer(static_cast<int32_t>(papers.size()));
  for (const StockRecord& paper : papers) {
    if (capability == DC_PAPERS)
      answer.Append(paper.ID);
    else if (capability == DC_PAPERSIZE)
      answer.Append(Pair{paper.Width, paper.Height});
    else
      answer.Append(NameField<64>(StockName(paper)));
  }
  return answer;
}

std::optional<Answer> AnswerForAnyModel(uint16_t capability) {
  constexpr uint16_t kManualBin = 4;
  switch (capability) {
    case DC_BINS:
      return Answer(1, kManualBin);
    case DC_BINNAMES:
      return Answer(1, NameField<24>(u"Manual feed"));
    case DC_FILEDEPENDENCIES:
      return Answer(0, u'\0');
    case DC_DUPLEX:
    case DC_TRUETYPE:
      return 0;
    case DC_SIZE:
      return kPublicSize;
    case DC_EXTRA:
      return kPrivateSize;
    case DC_VERSION:
      return kSpecVersion;
    case DC_DRIVER:
      return kDriverVersion;
    case DC_EMF_COMPLIANT:
      return 1;
    default:
      return std::nullopt;
  }
}

Answer AnswerForModel(uint16_t capability, const PrinterModel& model,
                      const DriverDevMode& devMode) {
  const auto& capabilities = model.Capabilities;
  switch (capability) {
    case DC_FIELDS:
      return static_cast<int32_t>(devMode.Public.dmFields);
    case DC_PAPERS:
    case DC_PAPERSIZE:
    case DC_PAPERNAMES:
    case DC_MEDIAREADY:
      return Papers(capability, model, devMode);
    case DC_MINEXTENT:
      return Extent(capabilities["MinWidth"_param], capabilities["MinHeight"_param]);
    case DC_MAXEXTENT:
      return Extent(MaxLabelWidth(model, devMode), MaxLabelLength(model, devMode));
    case DC_ENUMRESOLUTIONS:
      return {1, Pair{devMode.Public.dmPrintQuality, devMode.Public.dmYResolution}};
    case DC_ORIENTATION:
      return devMode.Private.Flip180 ? 270 : 90;
    case DC_COPIES:
      return capabilities["MaxCopies"_param];
    case DC_BINADJUST:
      return capabilities["PageOffset"_param] != 0 ? 3 : 2;
    default:
      return kFailed;
  }
}

Answer Ask(Handle printer, std::u16string_view deviceName, uint16_t capability,
           const DEVMODEW* incoming) {
  if (std::optional<Answer> answer = AnswerForAnyModel(capability)) return *answer;
  const std::unique_ptr<PrinterModel> model = LoadModelForPrinter(printer);
  const std::optional<PrinterInfo2> info = GetPrinterInfo2(printer);
  if (!model || !info) return kFailed;
  DriverDevMode devMode = PrinterDefaults(*model, deviceName, *info);
  if (incoming) {
    if (incoming->dmSpecVersion != kSpecVersion || incoming->dmSize != kPublicSize) return kFailed;
    MergeDevMode(devMode.Public, *incoming, printer, model.get());
  }
  return AnswerForModel(capability, *model, devMode);
}

}  // namespace

int32_t DrvDeviceCapabilities(Handle printer, const char16_t* deviceName, uint16_t capability,
                              void* output, uint32_t size, DEVMODEW* devMode) {
  if (devMode && AcceptDevMode(*devMode) == DevModeVerdict::Damaged) {
    SetLastError(ERROR_INVALID_DATA);
    return kFailed;
  }
  const Answer answer = Ask(printer, View(deviceName), capability, devMode);
  if (!output) return answer.Result;
  if (answer.Output.size() > size) {
    SetLastError(ERROR_INSUFFICIENT_BUFFER);
    return kFailed;
  }
  std::memcpy(output, answer.Output.data(), answer.Output.size());
  return answer.Result;
}

}  // namespace thermui
