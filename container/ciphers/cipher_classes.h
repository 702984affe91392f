// The classes of block ciphers, which are registered by name, and from which a TCipher is created.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "container/ciphers/classes/class_registry.h"
#include "container/ciphers/classes/self_test.h"

namespace orv {

// Enciphers and deciphers single blocks in place.
class BlockCipher {
 public:
  virtual ~BlockCipher() = default;
  virtual void SetKey(std::span<const uint8_t> key) = 0;
  virtual void Wipe() = 0;
  virtual void Encode(uint8_t* block) const = 0;
  virtual void Decode(uint8_t* block) const = 0;
};

struct TCipherClass {
  std::string_view ClassName;
  size_t BufSize;  // length of a block
  size_t KeySize;  // maximum size for the algorithm
  std::unique_ptr<BlockCipher> (*MakeBlockCipher)();
  TestVector KnownAnswer;  // for GetTestVector, with the class name as key

  bool SelfTest() const;
};

extern const TCipherClass TCipher_Blowfish;
extern const TCipherClass TCipher_Twofish;
extern const TCipherClass TCipher_Square;
extern const TCipherClass TCipher_Rijndael;
extern const TCipherClass TCipher_1DES;
extern const TCipherClass TCipher_2DES;
extern const TCipherClass TCipher_3DES;
extern const TCipherClass TCipher_2DDES;
extern const TCipherClass TCipher_3DDES;
extern const TCipherClass TCipher_3TDES;

// Registers a cipher class. This is thread-safe. If the name is empty, the part of the class name
// behind "_" is used. If the class is already registered, it gets the new name and description.
bool RegisterCipher(const TCipherClass* cipherClass, std::string_view name,
                    std::string_view description);
bool UnregisterCipher(const TCipherClass* cipherClass);
std::vector<ClassEntry<TCipherClass>> CipherList();

// Finds a cipher by its registered name, its class name or the part of the latter behind "_". The
// search is case-insensitive. Returns null if there is none.
const TCipherClass* GetCipherClass(std::string_view name);
std::string GetCipherName(const TCipherClass& cipherClass);

// The default is Blowfish. SetDefaultCipherClass changes it, and restores Blowfish for null.
const TCipherClass& DefaultCipherClass();
void SetDefaultCipherClass(const TCipherClass* cipherClass);

}  // namespace orv
