// Measures the driver's windows. Each benchmark has a comparable one beside it as a yardstick.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QDialog>

#include "base/safe_file.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/resources/interface/sheet.h"
#include "driver/ui/job_pages/options_page.h"
#include "driver/ui/settings_files/import_settings.h"
#include "driver/ui/sheets/ui_context.h"
#include "driver/ui/testing/test_printer.h"
#include "platform/driver_ui.h"

extern "C" int RunSheet(const thermui::Sheet* sheet);

namespace thermui::testing {
namespace {

using namespace platform;

void LoadModel(benchmark::State& state) {
  const TestPrinter printer;
  const std::u16string dataFile = GetDriverInfo(printer.Handle())->DataFile;
  for (auto _ : state)
    benchmark::DoNotOptimize(LoadPrinterModel(printer.Handle(), dataFile, nullptr));
}
BENCHMARK(LoadModel);

void SilentMerge(benchmark::State& state) {
  TestPrinter printer;
  DEVMODEW* const devMode = &printer.DevMode.Public;
  for (auto _ : state)
    DocumentPropertiesW(nullptr, printer.Handle(), devMode, sizeof printer.DevMode, devMode,
                        DM_IN_BUFFER | DM_OUT_BUFFER);
}
BENCHMARK(SilentMerge);

void PaperQuery(benchmark::State& state) {
  const TestPrinter printer;
  char16_t names[20][64];
  for (auto _ : state) DeviceCapabilitiesW(printer.Handle(), DC_PAPERNAMES, names, sizeof names);
}
BENCHMARK(PaperQuery);

// Lets a window paint itself, and closes it.
void PaintNextWindow() {
  QMetaObject::invokeMethod(
      qApp,
      [] {
        auto* const dialog = static_cast<QDialog*>(QApplication::activeModalWidget());
        dialog->grab();
        dialog->done(kCancel);
      },
      Qt::QueuedConnection);
}

// Measures from the first widget to the first painted picture, without the window that owns the
// dialog.
void OptionsDialog(benchmark::State& state) {
  const TestPrinter printer;
  const auto data = CreateUiContext(printer.Handle(), nullptr, false);
  const Sheet owner{
      .Pages = {{kOptionsPage, [&] { return std::make_unique<OptionsPage>(*data); }}}};
  Drive([&] { RunSheet(&owner); }, {[&](WindowDriver&) {
          for (auto _ : state) {
            PaintNextWindow();
            OptionsPage(*data).ShowModal(*data->WindowOf(kOptionsPage));
          }
        }});
}
BENCHMARK(OptionsDialog);

// Includes loading the model and the settings.
void DocumentSheet(benchmark::State& state) {
  const TestPrinter printer;
  for (auto _ : state) {
    PaintNextWindow();
    DocumentPropertiesW(nullptr, printer.Handle(), nullptr, 0, nullptr, DM_IN_PROMPT);
  }
}
BENCHMARK(DocumentSheet);

void SingleRegistryWrite(benchmark::State& state) {
  const TestPrinter printer;
  SaveDeviceSettings(*CreateUiContext(printer.Handle(), nullptr, false));
  uint32_t value = 0;
  for (auto _ : state)
    SetPrinterDataW(printer.Handle(), u"Count", REG_DWORD, &++value, sizeof value);
}
BENCHMARK(SingleRegistryWrite);

void DeviceSheetOk(benchmark::State& state) {
  const TestPrinter printer;
  const auto data = CreateUiContext(printer.Handle(), nullptr, false);
  for (auto _ : state) SaveDeviceSettings(*data);
}
BENCHMARK(DeviceSheetOk);

void ImportStocks(benchmark::State& state) {
  const TestPrinter printer;
  const auto data = CreateUiContext(printer.Handle(), nullptr, false);
  std::string text = "[FileInfo]\nType=Driver Configuration File\n";
  for (int i = 0; i < state.range(0); ++i)
    text += "[PAPER" + std::to_string(i) + "]\nName=S" + std::to_string(i) +
            "\nWidth=500\nHeight=300\n";
  base::WriteFileSafely(printer.Root() / "stocks.drs", text);
  for (auto _ : state) ImportDriverSettings(*data, printer.Root() / "stocks.drs");
}
BENCHMARK(ImportStocks)->Arg(200)->Arg(2000);

}  // namespace
}  // namespace thermui::testing

int main(int count, char** arguments) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QApplication application(count, arguments);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
