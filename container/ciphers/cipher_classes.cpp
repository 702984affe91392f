#include "container/ciphers/cipher_classes.h"

#include <algorithm>
#include <cstring>
#include <type_traits>

#include "container/ciphers/blocks/blowfish.h"
#include "container/ciphers/blocks/des.h"
#include "container/ciphers/blocks/rijndael.h"
#include "container/ciphers/blocks/square.h"
#include "container/ciphers/blocks/twofish.h"
#include "container/ciphers/cipher.h"
#include "container/ciphers/support/byte_utilities.h"

namespace orv {
namespace {

template <typename Block>
class Adapter final : public BlockCipher {
 public:
  void SetKey(std::span<const uint8_t> key) override { FBlock.SetKey(key); }
  void Wipe() override { explicit_bzero(static_cast<void*>(&FBlock), sizeof FBlock); }
  void Encode(uint8_t* block) const override { FBlock.Encode(block); }
  void Decode(uint8_t* block) const override { FBlock.Decode(block); }

 private:
  static_assert(std::is_trivially_copyable_v<Block>);
  Block FBlock;
};

template <typename Block>
constexpr TCipherClass MakeClass(std::string_view name, const TestVector& knownAnswer) {
  return {name, Block::kBlockSize, Block::kKeySize,
          []() -> std::unique_ptr<BlockCipher> { return std::make_unique<Adapter<Block>>(); },
          knownAnswer};
}

}  // namespace

constinit const TCipherClass TCipher_Blowfish = MakeClass<BlowfishBlock>(
    "TCipher_Blowfish", {0xD3, 0x5B, 0xD3, 0xEE, 0x1B, 0xFD, 0x69, 0xEC, 0xC6, 0x88, 0x09,
                         0xB3, 0x0D, 0x1E, 0x5A, 0xA2, 0x85, 0x60, 0x17, 0x34, 0xD0, 0x2A,
                         0xDC, 0xFF, 0x2A, 0x3D, 0x07, 0x90, 0xD1, 0x7E, 0x81, 0x43});
constinit const TCipherClass TCipher_Twofish = MakeClass<TwofishBlock>(
    "TCipher_Twofish", {0x8C, 0x02, 0xCA, 0x2F, 0x77, 0x64, 0xB8, 0x19, 0x5C, 0xAB, 0x75,
                        0xDD, 0x09, 0xE4, 0x4F, 0x7A, 0xC9, 0xF2, 0x60, 0x7B, 0xA3, 0x91,
                        0x4B, 0xA2, 0x80, 0x9D, 0x42, 0xA4, 0xC5, 0x7C, 0x43, 0x46});
constinit const TCipherClass TCipher_Square = MakeClass<SquareBlock>(
    "TCipher_Square", {0xAC, 0x19, 0x5F, 0x43, 0x06, 0x87, 0x23, 0x70, 0xAD, 0x8B, 0x34,
                       0x2B, 0x73, 0x7C, 0xFF, 0xFD, 0x08, 0x02, 0x58, 0xEE, 0x50, 0xB1,
                       0x62, 0x16, 0x9B, 0x64, 0x10, 0x10, 0xA6, 0xAF, 0xB7, 0x92});
constinit const TCipherClass TCipher_Rijndael = MakeClass<RijndaelBlock>(
    "TCipher_Rijndael", {0x2C, 0x07, 0xF3, 0x23, 0x5E, 0x57, 0x36, 0x87, 0x95, 0x00, 0x9A,
                         0x6A, 0x41, 0x64, 0x21, 0xFF, 0x88, 0xE9, 0xEB, 0x20, 0xAC, 0x6A,
                         0xC4, 0x0A, 0xD5, 0x65, 0x07, 0x58, 0x44, 0xE4, 0x5E, 0x80});
constinit const TCipherClass TCipher_1DES = MakeClass<DesBlock<1, 1>>(
    "TCipher_1DES", {0xE2, 0x1B, 0xBC, 0xED, 0x73, 0x65, 0xF8, 0x14, 0x67, 0x12, 0x5A,
                     0x81, 0x4B, 0x4B, 0x70, 0x6C, 0x85, 0x61, 0x36, 0xD9, 0x1E, 0xD0,
                     0x16, 0x05, 0xB6, 0xF0, 0xC2, 0x43, 0x38, 0x5D, 0x44, 0x44});
constinit const TCipherClass TCipher_2DES = MakeClass<DesBlock<2, 1>>(
    "TCipher_2DES", {0x18, 0x89, 0x05, 0x46, 0x81, 0x99, 0xCA, 0x3B, 0x36, 0xC5, 0x3E,
                     0xEA, 0x0C, 0xBC, 0x1B, 0xF7, 0x32, 0x48, 0x91, 0x69, 0xFB, 0xFD,
                     0x69, 0x1B, 0xFD, 0xDA, 0xB9, 0x4B, 0x4A, 0x16, 0xE2, 0x4E});
constinit const TCipherClass TCipher_3DES = MakeClass<DesBlock<3, 1>>(
    "TCipher_3DES", {0xDA, 0x8E, 0x25, 0xB8, 0x84, 0x1B, 0x1A, 0x5B, 0x21, 0x8A, 0xB7,
                     0x86, 0xFD, 0x6B, 0x18, 0x5F, 0x6E, 0xD4, 0x38, 0x1E, 0xA5, 0x6B,
                     0xD6, 0x88, 0x31, 0x43, 0x9A, 0x90, 0x07, 0x0B, 0x92, 0x83});
constinit const TCipherClass TCipher_2DDES = MakeClass<DesBlock<2, 2>>(
    "TCipher_2DDES", {0x79, 0x5C, 0x38, 0xD3, 0x70, 0x17, 0xD2, 0x56, 0xF8, 0x18, 0xF2,
                      0x1D, 0x78, 0xF2, 0xA5, 0x82, 0xAA, 0x00, 0x89, 0x18, 0x9C, 0x9F,
                      0xC5, 0x23, 0x5F, 0x72, 0x8C, 0xDD, 0x05, 0x35, 0x17, 0x63});
constinit const TCipherClass TCipher_3DDES = MakeClass<DesBlock<3, 2>>(
    "TCipher_3DDES", {0x57, 0x13, 0xA4, 0x19, 0x78, 0xFA, 0x6B, 0x2B, 0x26, 0x6F, 0xC4,
                      0x35, 0x5E, 0xB1, 0xE0, 0x7F, 0x58, 0xCE, 0xF3, 0xE9, 0x75, 0x2C,
                      0xF4, 0x44, 0x42, 0x12, 0x8C, 0x1E, 0x3E, 0x57, 0xF3, 0x3B});
constinit const TCipherClass TCipher_3TDES = MakeClass<DesBlock<3, 3>>(
    "TCipher_3TDES", {0x8B, 0x1C, 0x78, 0x79, 0xF9, 0x59, 0xCF, 0xC3, 0x56, 0x36, 0xD7,
                      0xA5, 0x84, 0x9B, 0x6F, 0xF4, 0x32, 0xF8, 0xF3, 0x44, 0x3F, 0xBC,
                      0x24, 0xAC, 0x69, 0xE9, 0xF1, 0x03, 0x68, 0x87, 0x55, 0xBA});

namespace {

ClassRegistry<TCipherClass>& Registry() {
  static ClassRegistry<TCipherClass> registry({{"Blowfish", "", &TCipher_Blowfish},
                                               {"Square", "", &TCipher_Square},
                                               {"Twofish", "", &TCipher_Twofish},
                                               {"DES Single 8byte", "", &TCipher_1DES},
                                               {"DES Double 8byte", "", &TCipher_2DES},
                                               {"DES Double 16byte", "", &TCipher_2DDES},
                                               {"DES Triple 8byte", "", &TCipher_3DES},
                                               {"DES Triple 16byte", "", &TCipher_3DDES},
                                               {"DES Triple 24byte", "", &TCipher_3TDES},
                                               {"Rijndael", "", &TCipher_Rijndael}},
                                              TCipher_Blowfish);
  return registry;
}

}  // namespace

bool RegisterCipher(const TCipherClass* cipherClass, std::string_view name,
                    std::string_view description) {
  return Registry().Register(cipherClass, name, description);
}
bool UnregisterCipher(const TCipherClass* cipherClass) {
  return Registry().Unregister(cipherClass);
}
std::vector<ClassEntry<TCipherClass>> CipherList() {
  return Registry().List();
}
const TCipherClass* GetCipherClass(std::string_view name) {
  return Registry().Find(name);
}
std::string GetCipherName(const TCipherClass& cipherClass) {
  return Registry().NameOf(cipherClass);
}
const TCipherClass& DefaultCipherClass() {
  return Registry().Default();
}
void SetDefaultCipherClass(const TCipherClass* cipherClass) {
  Registry().SetDefault(cipherClass);
}

bool TCipherClass::SelfTest() const {
  TCipher cipher(*this);
  // For ciphers with short keys the name is cut, whatever CheckCipherKeySize says.
  cipher.Init(AsBytes(ClassName.substr(0, KeySize)));
  TestVector data = GetTestVector();
  cipher.EncodeBuffer(data);
  const bool enciphers = data == KnownAnswer;
  cipher.Done();
  cipher.DecodeBuffer(data);
  return enciphers && data == GetTestVector() && InitTestIsOk();
}

}  // namespace orv
