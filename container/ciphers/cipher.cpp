#include "container/ciphers/cipher.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "base/scope_guard.h"
#include "container/ciphers/protection/chunks.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/support/cipher_exception.h"
#include "container/ciphers/text/string_format.h"

namespace orv {

TCipher::TCipher(const TCipherClass& cipherClass, std::span<const uint8_t> password,
                 std::shared_ptr<TProtection> protection)
    : TProtection(std::move(protection)),
      FClass(cipherClass),
      FBlock(cipherClass.MakeBlockCipher()),
      FHashClass(&DefaultHashClass()) {
  Protect();
  if (!password.empty()) InitKey(password);
}

void TCipher::SetHashClass(const THashClass& hashClass) {
  FHashClass = &hashClass;
  FHash.reset();
}

THash& TCipher::Hash() {
  return FHash ? *FHash : FHash.emplace(*FHashClass);
}

void TCipher::Protect() {
  FInitialized = FHasHashKey = false;
  FBlock->Wipe();
  FVector.fill(0xFF);
  FFeedback.fill(0xFF);
  FReached.fill(0);
}

void TCipher::Init(std::span<const uint8_t> key, std::span<const uint8_t> vector) {
  Protect();
  if (key.size() > KeySize()) {
    if (CheckCipherKeySize)
      RaiseCipherException(kCipherKeyTooLong,
                           "Length from Encryptionkey is invalid.\r\nKeysize for " +
                               std::string(ClassName()) + " must be to 0-" +
                               std::to_string(KeySize()) + " bytes");
    key = key.first(KeySize());
  }
  FBlock->SetKey(key);
  if (vector.empty())
    Encode(FVector.data());
  else
    std::copy_n(vector.begin(), std::min(vector.size(), BufSize()), FVector.begin());
  FFeedback = FVector;
  FInitialized = true;
}

void TCipher::InitKey(std::span<const uint8_t> text, std::span<const uint8_t> vector) {
  Hash().Init();
  Hash().Calc(text);
  Hash().Done();
  const auto digest = Hash().DigestKey();
  Init(digest.first(std::min(digest.size(), KeySize())), vector);
  // When CalcMAC is called without any data, it authenticates the key.
  if (FMode != TCipherMode::cmECB) EncodeBuffer(digest);
  Hash().Init();
  Done();
  FHasHashKey = true;
}

void TCipher::Done() {
  if (FFeedback == FVector) return;
  FReached = FFeedback;
  FFeedback = FVector;
}

void TCipher::EncodeBuffer(std::span<uint8_t> data) {
  Code(data, true);
}
void TCipher::DecodeBuffer(std::span<uint8_t> data) {
  Code(data, false);
}
std::string TCipher::EncodeString(std::string_view source) {
  return CodeString(source, true);
}
std::string TCipher::DecodeString(std::string_view source) {
  return CodeString(source, false);
}

std::string TCipher::CodeString(std::string_view source, bool encode) {
  std::string text(source);
  Code(AsWritableBytes(text), encode);
  return IsMac() ? std::string() : text;
}

void TCipher::EncodeStream(std::istream& source, std::ostream& dest, int64_t size) {
  StreamChunks(this, source, IsMac() ? nullptr : &dest, size,
               [this](std::span<uint8_t> chunk) { EncodeBuffer(chunk); });
}

void TCipher::DecodeStream(std::istream& source, std::ostream& dest, int64_t size) {
  StreamChunks(this, source, IsMac() ? nullptr : &dest, size,
               [this](std::span<uint8_t> chunk) { DecodeBuffer(chunk); });
}

void TCipher::EncodeFile(const std::string& source, const std::string& dest) {
  FileChunks(this, source, dest, !IsMac(),
             [this](std::span<uint8_t> chunk) { EncodeBuffer(chunk); });
}

void TCipher::DecodeFile(const std::string& source, const std::string& dest) {
  FileChunks(this, source, dest, !IsMac(),
             [this](std::span<uint8_t> chunk) { DecodeBuffer(chunk); });
}

std::string TCipher::CalcMAC(int format) {
  if (FMode == TCipherMode::cmOFB || FMode == TCipherMode::cmECB)
    RaiseCipherException(kCipherModeWithoutMac,
                         "Invalid Ciphermode selected to produce a MAC.\r\nPlease use Modes cmCBC, "
                         "cmCTS, cmCFB, cmCBCMAC, cmCFBMAC or cmCTSMAC for CalcMAC.");
  Done();
  const base::ScopeGuard done([this] { Done(); });
  Register reached = FReached;
  EncodeBuffer(std::span(reached).first(BufSize()));
  const std::string_view value(reinterpret_cast<const char*>(FFeedback.data()), BufSize());
  return Protection() ? Protection()->CodeAnsiString(value, TPAction::paScramble, format)
                      : StrToFormat(value, format);
}

void TCipher::InitOwn(TPAction action) {
  if (!FInitialized) RaiseNotInitialized(ClassName());
  Restart(action);
}

void TCipher::DoneOwn(TPAction action) {
  Restart(action);
}

void TCipher::Restart(TPAction action) {
  if (action == TPAction::paWipe)
    RndXORBuffer(RndTimeSeed(), std::span(FFeedback).first(BufSize()));
  else if (action != TPAction::paCalc)
    Done();
}

void TCipher::CodeOwn(std::span<uint8_t> buffer, TPAction action) {
  Code(buffer, action != TPAction::paDecode);
}

}  // namespace orv
