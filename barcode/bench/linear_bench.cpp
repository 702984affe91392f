// Symbols a second of the linear symbologies and of DataBar.
#include <benchmark/benchmark.h>

#include <array>

#include "barcode/barq2d.h"

namespace {

std::array<std::array<uint16_t, 32768>, 4> words;
std::array<char16_t, 32768> text;

void Measure(const char* name, int32_t (*encode)()) {
  benchmark::RegisterBenchmark(name, [encode](benchmark::State& state) {
    int32_t failures = 0;
    for (auto _ : state) failures += encode();
    if (failures > 0) state.SkipWithError("a symbol failed");
    state.SetItemsProcessed(state.iterations());
  });
}

int32_t DataBar(const char16_t* data, int symbology, int mode, const char16_t* composite = u"") {
  return rss_Barcode(data, composite, words[0].data(), words[1].data(), words[2].data(),
                     words[3].data(), 1, 40, symbology, mode, 2, composite[0] != 0);
}

}  // namespace

int main(int argc, char** argv) {
  static uint16_t* const bars = words[0].data();
  static char16_t* const line = text.data();
  Measure("EAN-13", [] { return ean13_Barcode(u"400638133393", bars, line, 2, 0, 0); });
  Measure("UPC-E", [] { return upce_Barcode(u"0123456", bars, line, 2, 0, 0); });
  Measure("Code 39", [] { return a39_Barcode(u"ABC-1234567890", bars, line, 2, 5, 0, 3); });
  Measure("Code 93", [] { return code93_Barcode(u"Abc-1234567890", bars, line, 2, 0, 0); });
  Measure("Code 128", [] { return c128_Barcode(u"Abc-1234567890-xyz", bars, line, 2, 0); });
  Measure("GS1-128",
          [] { return ean128_Barcode(u"(01)04012345678901(17)260131(10)ABC123", bars, line, 2); });
  Measure("ITF-14", [] { return inter25_Barcode(u"1540014128876", bars, line, 2, 5, 1); });
  Measure("MSI", [] { return msi_Barcode(u"1234567890", bars, line, 2, 5, 0); });
  Measure("POSTNET", [] { return postnet_Barcode(u"80122190501", bars, line, 12); });
  Measure("DataBar", [] { return DataBar(u"0401234567890", 29, 0); });
  Measure("DataBar stacked omnidirectional", [] { return DataBar(u"0401234567890", 29, 10); });
  Measure("DataBar Limited", [] { return DataBar(u"0401234567890", 30, 0); });
  Measure("DataBar Expanded",
          [] { return DataBar(u"(01)98898765432106(3202)012345(15)991231", 31, 20); });
  Measure("DataBar Expanded stacked",
          [] { return DataBar(u"(01)00012345678905(10)ABC123(21)XYZ", 31, 2); });
  Measure("DataBar with CC-A", [] { return DataBar(u"0401234567890", 29, 0, u"(10)ABC123"); });
  Measure("DataBar with CC-B", [] {
    return DataBar(u"0401234567890", 29, 0, u"(10)ABCDEFGHIJ0123456789(21)abcdefghij0123456789");
  });
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
