// Measures how long it takes to turn a band of 104 x 150 mm at 600 dpi into commands, for each
// rotation. It may take no longer than the yardstick, which compresses the band with zlib at its
// fastest level.
#include <benchmark/benchmark.h>
#include <zlib.h>

#include <random>

#include "driver/render/page/band.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace platform;

enum Content { kLabel, kHalftone };

// Draws rows of small shapes, similar to text, above a barcode.
void DrawLabel(DeviceContext& engine, SIZEL page) {
  std::minstd_rand random;
  const auto upTo = [&](int most) { return 1 + int(random() % most); };
  const int barsTop = page.cy * 3 / 4;
  for (int top = 40; top + 90 < barsTop; top += 120)
    for (int left = 40, end = page.cx / 2 + upTo(page.cx / 2 - 90); left < end; left += 50)
      for (int stroke = 0; stroke < 4; ++stroke) {
        const int x = left + upTo(25), y = top + upTo(40);
        engine.FillRect({x, y, x + upTo(20), y + upTo(40)}, {});
      }
  for (int x = 100; x < page.cx - 100; x += 24 + 6 * upTo(3))
    engine.FillRect({x, barsTop, x + 6 * upTo(4), page.cy - 100}, {});
}

// Draws patches of all greys, so that no row is blank.
void DrawHalftone(DeviceContext& engine, SIZEL page) {
  std::minstd_rand random;
  for (int y = 0; y < page.cy; y += 30)
    for (int x = 0; x < page.cx; x += 30)
      engine.FillRect({x, y, x + 30, y + 30}, {COLORREF(random() % 256 * 0x010101)});
}

// Benchmark arguments: the content, the page's rotation, and the format (1 for IMG, 0 for PCX).
struct DrawnBand {
  explicit DrawnBand(const benchmark::State& state) {
    Device.StartPage({{"PageWidth"_param, 1040},
                      {"PageHeight"_param, 1500},
                      {"Orientation"_param, int(state.range(1))},
                      {"NativeGr"_param, int(state.range(2))}});
    Device.Set({{"SubstLines"_param, 0}});
    (state.range(0) == kLabel ? DrawLabel : DrawHalftone)(Device.Engine(),
                                                          Device.Band()->sizlBitmap);
    Device.EndDocument();
  }

  testing::TestDevice Device{"ORVT104600"};
};

void BandToCommands(benchmark::State& state) {
  DrawnBand drawn(state);
  testing::TestDevice& device = drawn.Device;
  size_t size = 0;
  device->Writer = SpoolWriter([&](std::string_view bytes) {
    size += bytes.size();
    return true;
  });
  device->Writer.StartDocument();
  device->BandRect = FullBandRect(device);
  for (auto _ : state) {
    size = 0;
    device->FreeMem = INT32_MAX;
    device->ElementFirst = 1;
    SendBandGraphic(device, *device.Band());
    size += device.TakeQueued().size();
  }
  state.counters["bytes"] = double(size);
}

void BandByZlib(benchmark::State& state) {
  DrawnBand drawn(state);
  const SURFOBJ& band = *drawn.Device.Band();
  std::vector<Bytef> packed(compressBound(band.cjBits));
  uLongf size = 0;
  for (auto _ : state) {
    size = packed.size();
    compress2(packed.data(), &size, band.pvBits, band.cjBits, Z_BEST_SPEED);
  }
  state.counters["bytes"] = double(size);
}

BENCHMARK(BandToCommands)
    ->ArgNames({"halftone", "turns", "img"})
    ->ArgsProduct({{kLabel, kHalftone}, {0, 1, 2, 3}, {0, 1}})
    ->Unit(benchmark::kMillisecond);
BENCHMARK(BandByZlib)
    ->ArgNames({"halftone", "turns", "img"})
    ->ArgsProduct({{kLabel, kHalftone}, {0, 1}, {0}})
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace thermdrv
