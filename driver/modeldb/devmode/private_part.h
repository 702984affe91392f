// Reads the private part of a DEVMODE that any build of this driver wrote. Its length differs
// between builds, so fields are found from its end, where the trailer describes the layout.
#pragma once

#include <cstdint>
#include <string_view>

#include "base/little_endian.h"
#include "platform/devmode.h"

namespace thermdrv {

inline constexpr std::string_view kPrivateSignature = "PRNP";  // at its start
inline constexpr std::string_view kCreatorTag = "VESKLbl64";   // at its end

template <typename DevMode>
class PrivatePart {
 public:
  using Byte = std::conditional_t<std::is_const_v<DevMode>, const uint8_t, uint8_t>;

  explicit PrivatePart(DevMode& devMode)
      : FStart(reinterpret_cast<Byte*>(&devMode)), FEnd(devMode.dmSize + devMode.dmDriverExtra) {}

  // True when the parameters and strings that the trailer counts fit into the private part.
  bool IsWhole() const {
    return FEnd >= kPrivateStart + kTrailerSize && LeadingBlock() >= int64_t{kPrivateStart};
  }

  std::string_view CreatorTag() const { return Text(FEnd - 9, 9); }
  std::string_view Signature() const { return Text(FEnd - 19, 4); }
  uint16_t Layout() const { return Word(FEnd - 21); }
  uint16_t Mode() const { return Word(FEnd - kModeFromEnd); }
  void SetMode(uint16_t value) { SetWord(FEnd - kModeFromEnd, value); }
  uint16_t CreatorVersion() const { return Word(FEnd - 13); }
  uint16_t Flip180() const { return Word(kFlipAt); }
  void SetFlip180(uint16_t value) { SetWord(kFlipAt, value); }

  // Call ModelName and the functions below it only when IsWhole() is true.
  std::string_view ModelName() const {
    const std::string_view name = Text(FEnd - 53, 32);
    return name.substr(0, name.find('\0'));
  }
  int LeadingLength() const { return Word(FEnd - 55); }
  int StringLength() const { return Word(FEnd - 57); }
  int StringCount() const { return Word(FEnd - 59); }
  int ParamCount() const { return Word(FEnd - kTrailerSize); }

  // The model's family; -1 when the leading block is too short to contain it.
  int Family() const { return LeadingWord(662); }
  int ProtocolCode() const { return LeadingWord(664); }
  int DocumentSettings() const { return IsWhole() ? LeadingWord(666) : -1; }

  // The value of a job setting; 0 for one that this layout lacks. SetParam ignores such a setting.
  int32_t Param(int number) const {
    return HasParam(number) ? base::LoadLe<int32_t>(FStart + ParamAt(number)) : 0;
  }
  void SetParam(int number, int32_t value) {
    if (HasParam(number)) base::StoreLe<int32_t>(FStart + ParamAt(number), value);
  }

  Byte* String(int index) const { return FStart + Strings() + index * StringLength(); }
  Byte* LeadingEnd() const { return FStart + Strings(); }

  static constexpr size_t kModeFromEnd = 15;

 private:
  static constexpr size_t kPrivateStart = sizeof(platform::DEVMODEW);
  static constexpr size_t kFlipAt = 230;
  static constexpr size_t kTrailerSize = 61;
  static constexpr int kFirstParam = 300;

  uint16_t Word(size_t at) const { return base::LoadLe<uint16_t>(FStart + at); }
  void SetWord(size_t at, uint16_t value) { base::StoreLe<uint16_t>(FStart + at, value); }
  std::string_view Text(size_t at, size_t length) const {
    return {reinterpret_cast<const char*>(FStart + at), length};
  }

  int64_t Strings() const {
    return static_cast<int64_t>(FEnd - kTrailerSize) - 4 * ParamCount() -
           int64_t{StringCount()} * StringLength();
  }
  int64_t LeadingBlock() const { return Strings() - LeadingLength(); }
  int LeadingWord(int offset) const {
    return offset + 2 <= LeadingLength() ? Word(LeadingBlock() + offset) : -1;
  }
  bool HasParam(int number) const {
    return number >= kFirstParam && number < kFirstParam + ParamCount();
  }
  size_t ParamAt(int number) const {
    return FEnd - kTrailerSize - 4 * (ParamCount() - (number - kFirstParam));
  }

  Byte* FStart;
  size_t FEnd;
};

}  // namespace thermdrv
