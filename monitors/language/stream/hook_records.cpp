#include "monitors/language/stream/hook_records.h"

#include <cstring>

#include "base/little_endian.h"

namespace vlm {
namespace {

constexpr size_t kLongestHeader = 1724;

}  // namespace

uint16_t JobHeaderRecord::Word(size_t at) const {
  return at + 2 <= FPayload.size() ? base::LoadLe<uint16_t>(FPayload.data() + at) : 0;
}

std::string JobHeaderRecord::Text(size_t at, size_t longest) const {
  if (at >= FPayload.size()) return {};
  const std::string_view text = FPayload.substr(at, longest);
  return std::string(text.substr(0, text.find('\0')));
}

std::u16string JobHeaderRecord::LogFolder() const {
  constexpr size_t kFolderAt = 672, kFolderEnd = 1714;
  std::u16string folder;
  if (FPayload.size() != kLongestHeader) return folder;
  for (size_t at = kFolderAt; at < kFolderEnd && Word(at) != 0; at += 2) folder += Word(at);
  return folder;
}

std::array<uint16_t, 2> JobHeaderRecord::Options() const {
  if (FPayload.size() != kLongestHeader) return {};
  return {Word(1714), Word(1716)};
}

LabelRecordData LabelRecordData::Read(std::string_view payload, uint16_t version) {
  char record[26] = {};
  const size_t size = version == 2 ? 10 : version == 3 ? sizeof record : 0;
  payload.copy(record, size);
  LabelRecordData data{base::LoadLe<int32_t>(record), base::LoadLe<int32_t>(record + 4),
                       base::LoadLe<int16_t>(record + 8)};
  std::memcpy(data.DataTypes.data(), record + 10, sizeof data.DataTypes);
  return data;
}

}  // namespace vlm
