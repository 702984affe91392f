#include "driver/render/graphics/formats/lz.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <optional>
#include <vector>

#include "base/little_endian.h"
#include "driver/render/graphics/formats/output.h"

namespace thermdrv {
namespace {

constexpr size_t kWindow = 100000;
constexpr size_t kShortestMatch = 4;
constexpr uint8_t kMoreGroups = 0x80;

struct Match {
  size_t Length = 0, Distance = 0;

  // Returns whether the reference is shorter than the bytes that it replaces.
  bool Pays() const {
    return Length >= kShortestMatch + 4 ||
           (Length >= kShortestMatch && Distance >> 7 * (Length - kShortestMatch + 1) == 0);
  }
};

// Finds the longest match in the data before a position, and the nearest if there are several.
class MatchFinder {
 public:
  explicit MatchFinder(std::string_view data) : FData(data), FLastSeen(1 << kHashBits) {}

  // Returns the match for a position. The positions of successive calls must increase.
  Match At(size_t position) {
    const size_t start = position - std::min(position, kWindow);
    if (!WasSeenSince(position, start)) return {};
    const std::string_view window = FData.substr(start, position - start);
    const std::string_view ahead = FData.substr(position);
    size_t length = kShortestMatch - 1;
    for (std::string_view rest = window; length < ahead.size(); rest.remove_prefix(1)) {
      const void* const longer = memmem(rest.data(), rest.size(), ahead.data(), length + 1);
      if (!longer) break;
      rest.remove_prefix(static_cast<const char*>(longer) - rest.data());
      length = std::ranges::mismatch(rest, ahead).in1 - rest.begin();
    }
    if (length < kShortestMatch) return {};
    return {length, window.size() - window.rfind(ahead.substr(0, length))};
  }

 private:
  static constexpr int kHashBits = 18;

  size_t& LastSeen(size_t position) {
    return FLastSeen[base::LoadLe<uint32_t>(&FData[position]) * 2654435761u >> (32 - kHashBits)];
  }

  // Returns false when the bytes at this position have not occurred since `start`, which avoids
  // most useless searches. It may return true by mistake.
  bool WasSeenSince(size_t position, size_t start) {
    if (position + kShortestMatch > FData.size()) return false;
    for (; FEntered < position; ++FEntered) LastSeen(FEntered) = FEntered + 1;
    return LastSeen(position) > start;
  }

  const std::string_view FData;
  std::vector<size_t> FLastSeen;  // by a hash of four bytes: their latest position plus one
  size_t FEntered = 0;
};

uint8_t RarestByte(Bytes data) {
  std::array<size_t, 256> counts{};
  for (const uint8_t byte : data) ++counts[byte];
  return uint8_t(std::ranges::min_element(counts) - counts.begin());
}

void PutNumber(std::string& out, size_t number, uint8_t mark = 0) {
  if (number >= kMoreGroups) PutNumber(out, number >> 7, kMoreGroups);
  Put(out, number % kMoreGroups | mark);
}

std::optional<size_t> TakeNumber(Bytes& packed) {
  constexpr size_t kMostGroups = 5;
  size_t number = 0;
  for (size_t i = 0; i < std::min(packed.size(), kMostGroups); ++i) {
    number = number << 7 | packed[i] % kMoreGroups;
    if (packed[i] >= kMoreGroups) continue;
    packed = packed.subspan(i + 1);
    return number;
  }
  return std::nullopt;
}

}  // namespace

std::string PackLzData(Bytes data) {
  const uint8_t marker = RarestByte(data);
  std::string out(1, char(marker));
  MatchFinder finder(AsText(data));
  for (size_t at = 0; at < data.size();) {
    if (const Match match = finder.At(at); match.Pays()) {
      Put(out, marker);
      PutNumber(out, match.Length);
      PutNumber(out, match.Distance);
      at += match.Length;
    } else {
      Put(out, data[at]);
      if (data[at++] == marker) Put(out, 0);
    }
  }
  return out;
}

size_t UnpackLzData(Bytes packed, std::span<uint8_t> output) {
  if (packed.empty()) return 0;
  const uint8_t marker = packed[0];
  size_t size = 0;
  for (packed = packed.subspan(1); !packed.empty() && size < output.size();) {
    const uint8_t byte = packed[0];
    packed = packed.subspan(1);
    if (byte == marker && (packed.empty() || packed[0] != 0)) {
      const std::optional<size_t> length = TakeNumber(packed), distance = TakeNumber(packed);
      if (!length || !distance || *distance == 0 || *distance > size ||
          *length > output.size() - size)
        break;
      for (const size_t end = size + *length; size < end; ++size)
        output[size] = output[size - *distance];
    } else {
      output[size++] = byte;
      if (byte == marker) packed = packed.subspan(1);
    }
  }
  return size;
}

}  // namespace thermdrv
