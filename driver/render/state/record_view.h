// The only way to the bytes of a record that a label program has sent: no offset or length in it
// can lead outside its buffer.
#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string_view>
#include <type_traits>

namespace thermdrv {

// What every access outside the buffer throws. The escape is then refused.
class ShortRecord : public std::out_of_range {
 public:
  ShortRecord() : std::out_of_range("the record is shorter than its contents") {}
};

class RecordView {
 public:
  // No record at all.
  RecordView() = default;
  explicit RecordView(std::span<uint8_t> bytes) : FBytes(bytes) {}

  bool IsPresent() const { return FBytes.data() != nullptr; }
  // The real size, whatever the record says.
  size_t Size() const { return FBytes.size(); }
  bool Holds(int64_t offset, int64_t count) const {
    return offset >= 0 && count >= 0 && offset + count <= static_cast<int64_t>(Size());
  }

  std::span<uint8_t> Span(int64_t offset, int64_t count) const {
    if (!Holds(offset, count)) throw ShortRecord();
    return FBytes.subspan(offset, count);
  }
  RecordView Part(int64_t offset, int64_t count) const { return RecordView(Span(offset, count)); }
  std::string_view Bytes(int64_t offset, int64_t count) const {
    return {reinterpret_cast<const char*>(Span(offset, count).data()), static_cast<size_t>(count)};
  }

  // Numbers and packed structures.
  template <typename T>
  T Get(int64_t offset) const {
    T value;
    std::memcpy(static_cast<void*>(&value), Span(offset, sizeof value).data(), sizeof value);
    return value;
  }
  template <typename T>
  void Put(int64_t offset, const std::type_identity_t<T>& value) const {
    std::memcpy(Span(offset, sizeof value).data(), &value, sizeof value);
  }

  int16_t Short(int64_t offset) const { return Get<int16_t>(offset); }
  uint16_t Word(int64_t offset) const { return Get<uint16_t>(offset); }
  int32_t Long(int64_t offset) const { return Get<int32_t>(offset); }
  // The length that most records claim in their first word.
  int16_t RecordLength() const { return Short(0); }

  // Keeps the low 16 bits.
  void PutWord(int64_t offset, int64_t value) const {
    Put<uint16_t>(offset, static_cast<uint16_t>(value));
  }
  void PutLong(int64_t offset, int32_t value) const { Put<int32_t>(offset, value); }
  void PutBytes(int64_t offset, std::string_view bytes) const {
    bytes.copy(reinterpret_cast<char*>(Span(offset, bytes.size()).data()), bytes.size());
  }

  // Ends at the NUL, or with the field when it has none.
  std::string_view Text(int64_t offset, int64_t fieldSize) const {
    const std::string_view field = Bytes(offset, fieldSize);
    return field.substr(0, field.find('\0'));
  }
  // Cuts the text to the field, with its NUL, and clears the rest.
  void PutText(int64_t offset, int64_t fieldSize, std::string_view text) const {
    Clear(offset, fieldSize);
    PutBytes(offset, text.substr(0, fieldSize - 1));
  }
  void Clear(int64_t offset, int64_t count) const {
    for (uint8_t& byte : Span(offset, count)) byte = 0;
  }

 private:
  std::span<uint8_t> FBytes;
};

}  // namespace thermdrv
