// The common base of ciphers, hashes and random generators: coders that can be chained, so that
// data passes through several of them in a fixed order.
#pragma once

#include <bitset>
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

namespace orv {

enum class TPAction : uint8_t { paEncode, paDecode, paScramble, paCalc, paWipe };

// One bit for each action.
using TPActions = std::bitset<5>;

class EProtection : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class TProtection {
 public:
  explicit TProtection(std::shared_ptr<TProtection> protection = nullptr);
  TProtection(const TProtection&) = delete;
  TProtection& operator=(const TProtection&) = delete;
  virtual ~TProtection() = default;

  virtual std::string_view ClassName() const { return "TProtection"; }
  uint16_t Identity() const;

  // The next link of the chain. Throws EProtection when the chain would lead back to this object.
  const std::shared_ptr<TProtection>& Protection() const { return FProtection; }
  void SetProtection(std::shared_ptr<TProtection> protection);

  // The actions that this object applies itself; it hands on all of them.
  TPActions Actions() const { return FActions; }
  void SetActions(TPActions actions) { FActions = actions; }

  // Decoding starts at this object, everything else at the end of the chain, so that the same chain
  // decodes what it has encoded.
  void CodeInit(TPAction action);
  void CodeBuf(std::span<uint8_t> buffer, TPAction action);
  void CodeDone(TPAction action);

  // Runs CodeInit, CodeBuf and CodeDone over a whole buffer, in place.
  void CodeBuffer(std::span<uint8_t> buffer, TPAction action);

  // Codes the next `size` bytes of `source`, or all of it when negative. If `dest` is the same
  // stream, it is coded in place. paCalc writes nothing.
  void CodeStream(std::istream& source, std::ostream& dest, int64_t size, TPAction action);

  // An empty `dest` means the source itself.
  void CodeFile(const std::string& source, const std::string& dest, TPAction action);

  // Coded bytes are text in the encoding `format` on their way out, and on their way in for
  // paDecode.
  std::string CodeAnsiString(std::string_view source, TPAction action, int format);

 protected:
  // What the object itself does for an action.
  virtual void InitOwn(TPAction /*action*/) {}
  virtual void CodeOwn(std::span<uint8_t> /*buffer*/, TPAction /*action*/) {}
  virtual void DoneOwn(TPAction /*action*/) {}

 private:
  std::shared_ptr<TProtection> FProtection;
  TPActions FActions = TPActions().set();
};

// "TCipher_Rijndael" gives "Rijndael"; a name without "_" stays whole.
std::string_view GetShortClassName(std::string_view className);
// The short class name, also without its "T": "TRandom" gives "Random". Stored states begin with
// it.
std::string_view GetPlainClassName(std::string_view className);

}  // namespace orv
