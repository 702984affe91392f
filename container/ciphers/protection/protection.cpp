#include "container/ciphers/protection/protection.h"

#include "base/crc.h"
#include "base/scope_guard.h"
#include "container/ciphers/protection/chunks.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/text/string_format.h"

namespace orv {

TProtection::TProtection(std::shared_ptr<TProtection> protection)
    : FProtection(std::move(protection)) {}

uint16_t TProtection::Identity() const {
  constexpr uint16_t kIdentityBase = 0x1234;
  const std::string_view name = ClassName();
  return static_cast<uint16_t>(~base::Crc16(kIdentityBase, name.data(), name.size()));
}

void TProtection::SetProtection(std::shared_ptr<TProtection> protection) {
  for (const TProtection* link = protection.get(); link; link = link->FProtection.get())
    if (link == this)
      throw EProtection("Circular Protection detected, Protection Object is invalid.");
  FProtection = std::move(protection);
}

void TProtection::CodeInit(TPAction action) {
  InitOwn(action);
  if (FProtection) FProtection->CodeInit(action);
}

void TProtection::CodeDone(TPAction action) {
  if (FProtection) FProtection->CodeDone(action);
  DoneOwn(action);
}

void TProtection::CodeBuf(std::span<uint8_t> buffer, TPAction action) {
  const bool decode = action == TPAction::paDecode;
  if (FProtection && !decode) FProtection->CodeBuf(buffer, action);
  if (FActions.test(static_cast<size_t>(action))) CodeOwn(buffer, action);
  if (FProtection && decode) FProtection->CodeBuf(buffer, action);
}

void TProtection::CodeBuffer(std::span<uint8_t> buffer, TPAction action) {
  CodeInit(action);
  const base::ScopeGuard done([&] { CodeDone(action); });
  CodeBuf(buffer, action);
}

void TProtection::CodeStream(std::istream& source, std::ostream& dest, int64_t size,
                             TPAction action) {
  CodeInit(action);
  const base::ScopeGuard done([&] { CodeDone(action); });
  StreamChunks(this, source, action == TPAction::paCalc ? nullptr : &dest, size,
               [&](std::span<uint8_t> chunk) { CodeBuf(chunk, action); });
}

void TProtection::CodeFile(const std::string& source, const std::string& dest, TPAction action) {
  CodeInit(action);
  const base::ScopeGuard done([&] { CodeDone(action); });
  FileChunks(this, source, dest, action != TPAction::paCalc,
             [&](std::span<uint8_t> chunk) { CodeBuf(chunk, action); });
}

std::string TProtection::CodeAnsiString(std::string_view source, TPAction action, int format) {
  if (source.empty()) return {};
  const bool decode = action == TPAction::paDecode;
  std::string bytes = decode ? FormatToStr(source, format) : std::string(source);
  CodeBuffer(AsWritableBytes(bytes), action);
  return decode ? bytes : StrToFormat(bytes, format);
}

std::string_view GetShortClassName(std::string_view className) {
  return className.substr(className.find('_') + 1);
}

std::string_view GetPlainClassName(std::string_view className) {
  return GetShortClassName(className.substr(className.starts_with('T')));
}

}  // namespace orv
