// Supports just enough of the ZIP format to exchange compressed blocks with 7-Zip.
#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <vector>

#include "base/crc.h"
#include "base/little_endian.h"
#include "base/safe_file.h"

namespace orv {

class ZipFile {
 public:
  // Adds a file. `stored` is the content `plain` compressed with method 98 (PPMd).
  void Add(const std::string& name, std::span<const uint8_t> stored,
           std::span<const uint8_t> plain) {
    std::string entry;
    Put<uint16_t>(entry, {63, 0, 98, 0, 0x21});  // version, flags, method, time, date
    Put<uint32_t>(
        entry, {~base::Crc32(~0u, plain.data(), plain.size()), static_cast<uint32_t>(stored.size()),
                static_cast<uint32_t>(plain.size())});
    Put<uint16_t>(entry, {static_cast<uint16_t>(name.size()), 0});

    Put<uint32_t>(FDirectory, {0x02014B50});
    Put<uint16_t>(FDirectory, {63});
    FDirectory += entry;
    Put<uint16_t>(FDirectory, {0, 0, 0});
    Put<uint32_t>(FDirectory, {0, static_cast<uint32_t>(FEntries.size())});
    FDirectory += name;

    Put<uint32_t>(FEntries, {kEntryMark});
    FEntries += entry + name;
    FEntries.append(stored.begin(), stored.end());
    ++FCount;
  }

  void Write(const std::filesystem::path& path) const {
    std::string end;
    Put<uint32_t>(end, {0x06054B50});
    Put<uint16_t>(end, {0, 0, FCount, FCount});
    Put<uint32_t>(
        end, {static_cast<uint32_t>(FDirectory.size()), static_cast<uint32_t>(FEntries.size())});
    Put<uint16_t>(end, {0});
    base::WriteFileSafely(path, FEntries + FDirectory + end);
  }

  // Returns the compressed bytes of the archive's first file, or an empty vector if the method is
  // not 98.
  static std::vector<uint8_t> ReadFirst(const std::filesystem::path& path) {
    const std::string file = base::ReadWholeFile(path);
    if (file.size() < 30 || base::LoadLe<uint32_t>(&file[0]) != kEntryMark ||
        base::LoadLe<uint16_t>(&file[8]) != 98)
      return {};
    const size_t start = 30 + base::LoadLe<uint16_t>(&file[26]) + base::LoadLe<uint16_t>(&file[28]);
    const std::string stored = file.substr(start, base::LoadLe<uint32_t>(&file[18]));
    return {stored.begin(), stored.end()};
  }

 private:
  static constexpr uint32_t kEntryMark = 0x04034B50;

  template <typename T>
  static void Put(std::string& to, std::initializer_list<T> numbers) {
    for (const T number : numbers) {
      to.resize(to.size() + sizeof number);
      base::StoreLe<T>(&to[to.size() - sizeof number], number);
    }
  }

  std::string FEntries;
  std::string FDirectory;
  uint16_t FCount = 0;
};

}  // namespace orv
