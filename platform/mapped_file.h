// Memory-mapped files, and named blocks of memory that programs share.
#pragma once

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <utility>

#include "orvplatform_export.h"

namespace platform {

// Memory-mapped pages of a file. The destructor unmaps them.
class ORVPLATFORM_EXPORT Mapping {
 public:
  Mapping(Mapping&& other) noexcept
      : FData(std::exchange(other.FData, nullptr)), FSize(std::exchange(other.FSize, 0)) {}
  Mapping& operator=(Mapping&& other) noexcept;
  ~Mapping();

  uint8_t* Data() const { return FData; }
  size_t Size() const { return FSize; }

 private:
  friend class MappedFile;
  friend class SharedMemory;
  static std::optional<Mapping> Map(int descriptor, bool writable);
  Mapping(uint8_t* data, size_t size) : FData(data), FSize(size) {}

  uint8_t* FData = nullptr;
  size_t FSize = 0;
};

// A file's bytes, to be read only.
class ORVPLATFORM_EXPORT MappedFile {
 public:
  // Returns nullopt and sets the last error if the file cannot be read.
  static std::optional<MappedFile> Open(const std::filesystem::path& path);

  std::string_view Bytes() const {
    return {reinterpret_cast<const char*>(FMapping.Data()), FMapping.Size()};
  }

 private:
  explicit MappedFile(Mapping mapping) : FMapping(std::move(mapping)) {}

  Mapping FMapping;
};

// A named block of memory that programs share. It exists as long as the object that created it.
class ORVPLATFORM_EXPORT SharedMemory {
 public:
  enum class Access { Read, Write };

  // Creates a block that is filled with zeros. It replaces a block of a program that is no longer
  // running. Returns nullopt and sets the last error if a running program owns a block with this
  // name.
  static std::optional<SharedMemory> Create(std::u16string_view name, size_t size);
  // Returns nullopt and sets the last error if there is no such block.
  static std::optional<SharedMemory> Open(std::u16string_view name, Access access);

  SharedMemory(SharedMemory&& other) noexcept;
  SharedMemory& operator=(SharedMemory&& other) noexcept;
  ~SharedMemory();

  uint8_t* Data() const { return FMapping.Data(); }
  size_t Size() const { return FMapping.Size(); }

 private:
  SharedMemory(Mapping mapping, int descriptor, std::filesystem::path path)
      : FMapping(std::move(mapping)), FCreated(descriptor), FPath(std::move(path)) {}

  Mapping FMapping;
  int FCreated = -1;  // locked by the creator as long as it is running
  std::filesystem::path FPath;
};

}  // namespace platform
