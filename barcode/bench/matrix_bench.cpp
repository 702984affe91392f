// Symbols a second of the stacked and matrix symbologies.
#include <benchmark/benchmark.h>

#include <array>
#include <string>

#include "barcode/barq2d.h"

namespace {

std::array<uint16_t, 32768> words;
std::array<uint16_t, 32768> ys;

// Fifty characters of the kind that labels carry.
const std::u16string label = u"Lot A1234567 Pump housing 40x60mm, 2026-01-31 kg/N";

template <typename Encoder>
void Measure(const std::string& name, Encoder encode) {
  benchmark::RegisterBenchmark(name.c_str(), [encode](benchmark::State& state) {
    int64_t failures = 0;
    for (auto _ : state) failures += encode() != 0;
    if (failures > 0) state.SkipWithError("a symbol failed");
    state.SetItemsProcessed(state.iterations());
  });
}

int32_t Qr(const std::u16string& data, int model, int level) {
  return qrcode_Barcode(data.c_str(), words.data(), 1, 1, model, level);
}

}  // namespace

int main(int argc, char** argv) {
  Measure("Data Matrix, 50 characters",
          [] { return datamatx_Barcode(label.c_str(), words.data(), -1, 0, 0); });
  Measure("Data Matrix, 3000 digits", [data = std::u16string(3000, u'7')] {
    return datamatx_Barcode(data.c_str(), words.data(), -1, 0, 0);
  });
  Measure("GS1 Data Matrix", [] {
    return eandatamatx_Barcode(u"(01)04012345678901(17)260131(10)ABC123", words.data(), -1, 0, 0);
  });
  Measure("Aztec, 50 characters", [] { return aztec_Barcode(label.c_str(), words.data(), -1); });
  Measure("Aztec, 1500 characters", [data = std::u16string(1500, u'x')] {
    return aztec_Barcode(data.c_str(), words.data(), -1);
  });
  Measure("QR, 50 characters", [] { return Qr(label, 1, 2); });
  Measure("QR, version 10", [data = std::u16string(271, u'x')] { return Qr(data, 1, 1); });
  Measure("QR, version 40", [data = std::u16string(2953, u'x')] { return Qr(data, 1, 1); });
  Measure("QR, version 40, level H",
          [data = std::u16string(1273, u'x')] { return Qr(data, 1, 4); });
  Measure("QR Model 1, 50 characters", [] { return Qr(label, 0, 2); });
  Measure("PDF417, 50 characters",
          [] { return microPDF_Barcode(label.c_str(), words.data(), 2, 6, 100, 16, 2); });
  Measure("PDF417, 2700 digits", [data = std::u16string(2700, u'7')] {
    return microPDF_Barcode(data.c_str(), words.data(), 2, 6, 100, 16, 0);
  });
  Measure("MicroPDF417, 50 characters",
          [] { return microPDF_Barcode(label.c_str(), words.data(), 2, 6, 100, 25, 0); });
  Measure("Codablock F, 50 characters",
          [] { return codaBlockF_Barcode(label.c_str(), words.data(), 2, 60, 100); });
  Measure("MaxiCode, 50 characters",
          [] { return ups_Barcode(label.c_str(), words.data(), ys.data(), 4, 12); });
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
