// Checked access to a record that a label program has sent. All reads and writes go through this
// view, so a wrong offset or length in the record cannot lead outside its buffer.
#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string_view>
#include <type_traits>

namespace thermdrv {

// Thrown by every access outside the record's buffer. The driver then refuses the escape.
class ShortRecord : public std::out_of_range {
 public:
  ShortRecord() : std::out_of_range("the record is shorter than its contents") {}
};

class RecordView {
 public:
  // An escape without a record; IsPresent() is false.
  RecordView() = default;
  explicit RecordView(std::span<uint8_t> bytes) : FBytes(bytes) {}

  bool IsPresent() const { return FBytes.data() != nullptr; }
  // Returns the size of the buffer, independent of the length that the record states.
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

  // Reads a number or a packed structure.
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
  // The length that most records claim in their first word; not checked against the buffer.
  int16_t RecordLength() const { return Short(0); }

  // Writes the low 16 bits of the value.
  void PutWord(int64_t offset, int64_t value) const {
    Put<uint16_t>(offset, static_cast<uint16_t>(value));
  }
  void PutLong(int64_t offset, int32_t value) const { Put<int32_t>(offset, value); }
  void PutBytes(int64_t offset, std::string_view bytes) const {
    bytes.copy(reinterpret_cast<char*>(Span(offset, bytes.size()).data()), bytes.size());
  }

  // The text in a field, up to the first NUL or the field's end.
  std::string_view Text(int64_t offset, int64_t fieldSize) const {
    const std::string_view field = Bytes(offset, fieldSize);
    return field.substr(0, field.find('\0'));
  }
  // Writes a text with its NUL, truncated to the field's size, and clears the rest of the field.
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
