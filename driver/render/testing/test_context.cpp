#include "driver/render/testing/test_context.h"

#include <stdexcept>

#include "base/text.h"
#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/render/device/units.h"
#include "platform/spooler.h"

namespace thermdrv::testing {

TestContext::TestContext(const Settings& settings, const Templates& templates) {
  Open(std::make_unique<PrinterModel>());
  Set({{"HDPI"_param, 200},
       {"VDPI"_param, 200},
       {"PageWidth"_param, 800},
       {"PageHeight"_param, 600},
       {"MaxWidth"_param, 800},
       {"Quantity"_param, 1},
       {"PassesRequired"_param, 1},
       {"HDPIRatio"_param, 1},
       {"VDPIRatio"_param, 1},
       {"MinHBlockSize"_param, 8},
       {"MinVBlockSize"_param, 1}});
  Set(settings);
  for (const auto& [slot, text] : templates) SetTemplate(slot, text);
}

TestContext::TestContext(const char* modelName, const Settings& settings) {
  const std::string dataFile = FRoot.emplace() / (std::string(modelName) + ".DAT");
  auto model = LoadPrinterModel(nullptr, base::ToUtf16(dataFile), nullptr);
  if (model) model = BuildDeviceFontTable(std::move(model));
  if (!model) throw std::runtime_error("cannot load " + dataFile);
  Open(std::move(model));
  Set(settings);
  ConvertSettingsToDots(*FPdev);
}

TestContext::~TestContext() {
  if (FRoot) platform::StopSpooler();
}

SpoolWriter::Sink TestContext::Recorder() {
  return [this](std::string_view bytes) {
    if (!FFailing) FOutput += bytes;
    return !FFailing;
  };
}

void TestContext::Adopt(DriverPdev& pdev) {
  FPdev = &pdev;
  pdev.Writer = SpoolWriter(Recorder());
}

void TestContext::Open(std::unique_ptr<PrinterModel> model) {
  FPdev = &FOwned.emplace(std::move(model), Recorder());
  InitDefaultDevMode(FPdev->DevMode, u"Labels", FPdev->Model.get());
  FPdev->Writer.StartDocument();
}

void TestContext::Set(int number, int32_t value) {
  if (kObjectCapabilities.Holds(number))
    FPdev->Model->ObjectCapabilities[number] = value;
  else
    FPdev->SetParam(number, value);
}

void TestContext::Set(const Settings& settings) {
  for (const auto& [number, value] : settings) Set(number, value);
}

void TestContext::SetTemplate(int slot, std::string text) {
  FPdev->Model->Escapes[slot] = FTemplates.emplace_back(std::move(text));
}

void TestContext::NameAllSlots() {
  for (int slot = 1; slot < kEscapeSlotCount; ++slot)
    SetTemplate(slot, std::string(GetEscapeSlotName(slot)) + ' ');
}

int TestContext::AddFont(const DeviceFont& font) {
  FPdev->Model->Fonts.push_back(font);
  const auto count = static_cast<int>(FPdev->Model->Fonts.size());
  Set("NumFonts"_param, count);
  return count;
}

void TestContext::UsePrivateMode() {
  FPdev->DevMode.Private.TrailerVersion = 3;
}

void TestContext::UseLabelProgram(int16_t mode) {
  UsePrivateMode();
  FPdev->LabelProgramJob = 1;
  FPdev->LabelProgramMode = FPdev->JobInfo.Mode = mode;
}

Variable& TestContext::AddVariable(const VariableDefinition& definition) {
  VariableList& variables = FPdev->Variables;
  variables.Declare();
  variables.Define(definition);
  return const_cast<Variable&>(variables[variables.Count() - 1]);
}

std::string TestContext::TakeQueued() {
  std::string bytes;
  for (const CommandRecord& record : std::exchange(FPdev->ElementQueue, {})) bytes += record.Bytes;
  return bytes;
}

}  // namespace thermdrv::testing
