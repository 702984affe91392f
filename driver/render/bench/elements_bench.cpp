// Measures the time for the elements of a page; each benchmark has a comparable one as a yardstick.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdio>
#include <stdexcept>

#include "driver/render/entry/driver.h"
#include "driver/render/fonts/text_out.h"
#include "driver/render/page/page_elements.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace platform;

constexpr char kModel[] = "ORVT104L300";
constexpr std::u16string_view kText = u"Lot 4711, best before May";

// The yardstick: formats the command of TextElement with snprintf.
void TextLineBySnprintf(benchmark::State& state) {
  char line[100];
  int x = 0;
  for (auto _ : state) {
    x = (x + 7) % 9000;
    benchmark::DoNotOptimize(
        std::snprintf(line, sizeof line, "T%d.%02d,%d.%02d,%d,%d,%d.%02d;%s\r\n", x / 100, x % 100,
                      16, 93, 0, 3, 4, 23, "Lot 4711, best before May"));
  }
}
BENCHMARK(TextLineBySnprintf);

// Measures a text from the driver's entry point until its command is written.
void TextElement(benchmark::State& state) {
  constexpr size_t kTextsOfAPage = 100;
  testing::TestDevice device(kModel);
  device.StartPage();
  std::vector<GLYPHPOS> glyphs;
  for (const char16_t character : kText) glyphs.push_back({character, {0, 200}});
  const FONTOBJ font = {1, DEVICE_FONTTYPE, {0.25f, 0, 0, 0.25f}};
  const BRUSHOBJ black = {0};
  size_t written = 0;
  for (auto _ : state) {
    glyphs[0].ptl.x = (glyphs[0].ptl.x + 7) % 1000;
    DrvTextOut(device.Band(), {SO_FLAG_DEFAULT_PLACEMENT, glyphs, kText}, font, nullptr, &black,
               MixOf(R2_COPYPEN));
    if (device->ElementQueue.size() < kTextsOfAPage) continue;
    SendPageElements(device);
    device->ElementQueue.clear();
    written += device.TakeOutput().size();
  }
  state.counters["bytes"] = benchmark::Counter(written, benchmark::Counter::kAvgIterations);
}
BENCHMARK(TextElement);

// Prints a page with a grey patch as a picture, followed by texts and lines in turn.
void PrintPage(DeviceContext& engine, int elements) {
  engine.StartPage();
  engine.FillRect({10, 10, 90, 30}, {0x808080});
  for (int i = 0; i < elements; i += 2) {
    const POINTL at = {i * 7 % 900, 60 + i * 13 % 500};
    engine.DrawText({std::u16string(kText), {u"Swiss 721", 20, 20}, at});
    engine.FillRect({at.x, at.y, at.x + 200, at.y + 2}, {});
  }
  if (!engine.EndPage()) throw std::runtime_error(ErrorText(GetLastError()));
}

// Measures a page from the graphics engine to the spool file.
void PageOfElements(benchmark::State& state) {
  const InstalledPrinter printer(kModel);
  const auto engine = DeviceContext::Open(u"Labels", {}, DrvEnableDriver);
  engine->StartDoc(u"Elements");
  for (auto _ : state) PrintPage(*engine, static_cast<int>(state.range(0)));
}
BENCHMARK(PageOfElements)->Arg(1000)->Arg(10000)->Unit(benchmark::kMillisecond);

double HeapInUse() {
  const struct mallinfo2 heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd);
}

// Measures the peak of the heap at the end of a page, compared with the heap before the printer was
// opened.
void MemoryOfPages(benchmark::State& state) {
  const InstalledPrinter printer(kModel);
  DeviceContext::Open(u"Labels", {}, DrvEnableDriver)->Fonts();
  const double before = HeapInUse();
  double most = 0;
  for (auto _ : state) {
    const auto engine = DeviceContext::Open(u"Labels", {}, DrvEnableDriver);
    engine->StartDoc(u"Pages");
    for (int page = 0; page < state.range(0); ++page) {
      PrintPage(*engine, 20);
      most = std::max(most, HeapInUse() - before);
    }
  }
  state.counters["heap"] = most;
}
BENCHMARK(MemoryOfPages)->Arg(10)->Arg(10000)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace thermdrv
