// Repeatable pseudo-random sequences, which start from a text, and whose state can be saved as
// text. They are not secure enough for keys, which need GenerateRandomBuffer.
#pragma once

#include <cstdint>
#include <iosfwd>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "container/ciphers/protection/protection.h"

namespace orv {

class ERandom : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The simple generator: a linear congruential generator of 32 bits.
class TRandom : public TProtection {
 public:
  // A size of 0 leaves the generator in its basic state; `randomize` starts it from the clock.
  static std::shared_ptr<TRandom> Create(std::string_view password = {}, int size = 0,
                                         bool randomize = false,
                                         std::shared_ptr<TProtection> protection = nullptr);

  std::string_view ClassName() const override { return "TRandom"; }

  int32_t Count() const { return FCount; }
  void SetCount(int32_t count) { FCount = count; }
  int32_t BasicSeed() const { return FBasicSeed; }
  void SetBasicSeed(int32_t seed) { FBasicSeed = seed; }
  int32_t Size() const { return FSize; }  // of the register, in bits
  virtual void SetSize(int size);

  // Starts the sequence that belongs to a text, or the basic one for an empty text.
  virtual void Seed(std::span<const uint8_t> text);
  // Starts a sequence that depends on the clock.
  void SeedFromTime();

  void Buffer(std::span<uint8_t> buffer);
  // A random number from 0 up to and including `range`, or any value for a `range` of 0.
  int32_t Int(int32_t range);

  // The state as text, enciphered when a protection is chained. Setting throws ERandom for damaged
  // text.
  std::string State() const;
  void SetState(std::string_view text);

  void SaveToStream(std::ostream& stream) const;
  // Loads the state. If the stream contains another kind of generator, this one does not change.
  void LoadFromStream(std::istream& stream);
  void SaveToFile(const std::string& fileName) const;
  void LoadFromFile(const std::string& fileName);

 protected:
  TRandom(std::string_view password, std::shared_ptr<TProtection> protection);
  void Start(int size, bool randomize);

  virtual void SeedRegisterFromTime(uint32_t seed);
  virtual void Produce(std::span<uint8_t> buffer);
  virtual std::string StoredFields() const;
  // Restores the state from its stored fields. Returns false when they cannot be a state of this
  // generator.
  virtual bool ReadFields(std::string_view fields);

  // Encodes a changed register, or data that was derived from it, with the next object of the
  // protection chain.
  void Scramble(std::span<uint8_t> buffer) const;
  void SetRegisterSize(int bits) { FSize = bits; }

 private:
  void InitOwn(TPAction action) override;
  void CodeOwn(std::span<uint8_t> buffer, TPAction action) override;
  void DoneOwn(TPAction action) override;

  const std::string FPassword;
  uint32_t FRegister = 0;
  int32_t FCount = 0;
  int32_t FSize = -1;
  int32_t FBasicSeed;
};

}  // namespace orv
