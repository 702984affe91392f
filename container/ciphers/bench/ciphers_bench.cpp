// Measures the container's cipher over pages of the usual size, with Nettle's AES-256 as the
// yardstick. Set NETTLE_FAT_OVERRIDE=none to make Nettle use tables too instead of the processor's
// AES instructions.
#include <benchmark/benchmark.h>
#include <nettle/aes.h>

#include <vector>

#include "container/ciphers/check_values.h"
#include "container/ciphers/container_cipher.h"

namespace {

constexpr size_t kPage = 4064;
constexpr size_t kPages = 3000;  // 12 MB

const std::array<uint8_t, 33> kKey = {1, 2, 3};

void Count(benchmark::State& state) {
  state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * kPage * kPages));
}

template <typename F>
void EveryPage(benchmark::State& state, F code) {
  std::vector<uint8_t> pages(kPage * kPages, 'x');
  for (auto _ : state)
    for (size_t i = 0; i < kPages; ++i) code(std::span(pages).subspan(i * kPage, kPage));
  Count(state);
}

void Encode(benchmark::State& state) {
  const orv::ContainerCipher cipher(kKey);
  EveryPage(state, [&](std::span<uint8_t> page) { cipher.Encode(page); });
}

void Decode(benchmark::State& state) {
  const orv::ContainerCipher cipher(kKey);
  EveryPage(state, [&](std::span<uint8_t> page) { cipher.Decode(page); });
}

void KeySetup(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(orv::ContainerCipher(kKey));
}

void CheckValue(benchmark::State& state) {
  const auto type = static_cast<uint8_t>(state.range(0));
  EveryPage(state,
            [&](std::span<uint8_t> page) { benchmark::DoNotOptimize(orv::CountCRC(page, type)); });
}

void NettleEncrypt(benchmark::State& state) {
  aes256_ctx context;
  aes256_set_encrypt_key(&context, kKey.data());
  EveryPage(state, [&](std::span<uint8_t> page) {
    aes256_encrypt(&context, kPage, page.data(), page.data());
  });
}

void NettleDecrypt(benchmark::State& state) {
  aes256_ctx context;
  aes256_set_decrypt_key(&context, kKey.data());
  EveryPage(state, [&](std::span<uint8_t> page) {
    aes256_decrypt(&context, kPage, page.data(), page.data());
  });
}

BENCHMARK(NettleEncrypt)->Unit(benchmark::kMillisecond);
BENCHMARK(Encode)->Unit(benchmark::kMillisecond);
BENCHMARK(NettleDecrypt)->Unit(benchmark::kMillisecond);
BENCHMARK(Decode)->Unit(benchmark::kMillisecond);
BENCHMARK(CheckValue)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(KeySetup);

}  // namespace

BENCHMARK_MAIN();
