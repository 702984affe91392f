// A generator with a feedback shift register of 32 to 2032 bits, stepped by bytes.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "container/ciphers/random/random_generator.h"

namespace orv {

class TRandom_LFSR final : public TRandom {
 public:
  static std::shared_ptr<TRandom_LFSR> Create(std::string_view password = {}, int size = 0,
                                              bool randomize = false,
                                              std::shared_ptr<TProtection> protection = nullptr);

  std::string_view ClassName() const override { return "TRandom_LFSR"; }

  // Selects the largest of the 34 supported sizes that does not exceed `size`, or 128 if `size` is
  // smaller than all of them.
  void SetSize(int size) override;
  void Seed(std::span<const uint8_t> text) override;

 private:
  using TRandom::TRandom;

  void SeedRegisterFromTime(uint32_t seed) override;
  void Produce(std::span<uint8_t> buffer) override;
  std::string StoredFields() const override;
  bool ReadFields(std::string_view fields) override;
  void FinishSeed();

  int32_t FPtr = 0;   // index of the next byte in the register
  int32_t FLast = 0;  // index of the last byte
  std::array<uint16_t, 256> FTable{};
  std::array<uint8_t, 256> FRegister{};  // the bytes behind FLast only take part in seeding
};

// Returns the generator of the calling thread, which is initially in its basic state.
TRandom_LFSR& RND();

}  // namespace orv
