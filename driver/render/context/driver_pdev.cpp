#include "driver/render/context/driver_pdev.h"

#include "base/fixed_text.h"
#include "driver/modeldb/text/fields.h"

namespace thermdrv {

DriverPdev::DriverPdev(std::unique_ptr<PrinterModel> model, SpoolWriter::Sink sink)
    : Printer(model->Printer), Writer(std::move(sink)) {
  Model = std::move(model);
  ResetObjectParams(*this);
}

void DriverPdev::SetPageData(std::string_view data) {
  PageData = FPageData.assign(data);
}

void ResetObjectParams(DriverPdev& pdev) {
  pdev.ObjectParams.fill(kParamNotSet);
  pdev.PageData = {};
}

const DeviceFont* GetModelFont(const DeviceState& device, int32_t number) {
  const std::vector<DeviceFont>& fonts = device.Model->Fonts;
  // The number is checked, because a label program can set NumFonts to anything.
  const bool known = number >= 1 && number <= device.Model->Capabilities["NumFonts"_param] &&
                     number <= std::ssize(fonts);
  return known ? &fonts[number - 1] : nullptr;
}

int32_t FindModelFontByName(const DeviceState& device, std::string_view name) {
  if (name.empty()) return 0;
  for (int32_t number = 1; const DeviceFont* font = GetModelFont(device, number); ++number)
    if (CompareNoCase(base::TextOf(font->Family), name) == 0) return number;
  return 0;
}

}  // namespace thermdrv
