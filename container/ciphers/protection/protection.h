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

// A set of actions, with one bit for each.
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

  // The actions that this object executes itself. It passes all actions on to the next object in
  // the chain.
  TPActions Actions() const { return FActions; }
  void SetActions(TPActions actions) { FActions = actions; }

  // Initializes the chain. Decoding begins with this object, and all other actions begin at the end
  // of the chain, so that the same chain can decode what it has encoded.
  void CodeInit(TPAction action);
  void CodeBuf(std::span<uint8_t> buffer, TPAction action);
  void CodeDone(TPAction action);

  // Runs CodeInit, CodeBuf and CodeDone over a whole buffer, in place.
  void CodeBuffer(std::span<uint8_t> buffer, TPAction action);

  // Codes the next `size` bytes of `source`, or all of it when negative. If `dest` is the same
  // stream, it is coded in place. paCalc writes nothing.
  void CodeStream(std::istream& source, std::ostream& dest, int64_t size, TPAction action);

  // If `dest` is empty, the result replaces `source`.
  void CodeFile(const std::string& source, const std::string& dest, TPAction action);

  // Encodes or decodes a string. Encoded data is text in this format.
  std::string CodeAnsiString(std::string_view source, TPAction action, int format);

 protected:
  // Override these functions for the actions of the object itself.
  virtual void InitOwn(TPAction /*action*/) {}
  virtual void CodeOwn(std::span<uint8_t> /*buffer*/, TPAction /*action*/) {}
  virtual void DoneOwn(TPAction /*action*/) {}

 private:
  std::shared_ptr<TProtection> FProtection;
  TPActions FActions = TPActions().set();
};

// Returns the part behind "_", such as "Rijndael" for "TCipher_Rijndael". A name without "_"
// remains unchanged.
std::string_view GetShortClassName(std::string_view className);
// Returns the short class name without its "T", such as "Random" for "TRandom". Stored states begin
// with this name.
std::string_view GetPlainClassName(std::string_view className);

}  // namespace orv
